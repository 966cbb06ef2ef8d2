/*
 * Subclasses hook in through two coroutine chains: Start leads through OnBeginOfScene to
 * BeginSceneInternal, and EndScene leads through End and OnEndOfScene to EndSceneInternal.
 */
namespace MaboLib.Scene;

/// <summary>Runs a scene's beginning once the master is ready, and its end when the library's scene manager asks for it.</summary>
public class SceneRootBase : SingletonMB<SceneRootBase>
{
    public float endSceneWait = 0.2f;

    public static T? GetInstance<T>() where T : class => GameObject.Find(MaboLibCore.SceneRootObjectName)?.GetComponent<T>();

    public virtual void EndScene(Action finalize) => StartTask(End(finalize));

    protected override void Start() => StartTask(OnBeginOfScene());

    protected virtual IEnumerator OnBeginOfScene()
    {
        // Looked up once, before the loop; only its flag is polled, once a frame.
        var master = MasterController.GetInstance<MasterManager>()!;
        while (!master.IsInitialized()) yield return null;
        StartTask(BeginSceneInternal());
    }

    protected virtual IEnumerator BeginSceneInternal()
    {
        yield return null;
    }

    protected virtual IEnumerator OnEndOfScene()
    {
        yield return EndSceneInternal();
    }

    protected virtual IEnumerator EndSceneInternal()
    {
        yield return null;
    }

    private IEnumerator End(Action finalize)
    {
        yield return Wait.Seconds(endSceneWait);
        // Waits for the whole hook, so a longer override delays the callback.
        yield return StartTask(OnEndOfScene());
        // Must come last: SceneManager's callback starts loading the next scene and destroys the
        // scene root.
        finalize();
    }
}
