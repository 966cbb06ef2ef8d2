/// <summary>Stands for a template: it copies that below itself when it is created, and lets its customisers change the copy.</summary>
public sealed class MetaPrefab : Component
{
    public GameObject? prefab;

    public GameObject? ghostPrefab { get; private set; }

    public GameObject? InstantiatePrefab()
    {
        if (prefab == null) return null;
        ghostPrefab = GameObject.InstantiatePrefabParentOf(prefab);
        foreach (var customizer in GameObject.GetComponents<Customizer>()) customizer.DoCustomize(ghostPrefab);
        return ghostPrefab;
    }

    protected override void OnCreated() => InstantiatePrefab();
}

/// <summary>Changes the copy that the <see cref="MetaPrefab"/> on its object has made.</summary>
public abstract class Customizer : Component
{
    public abstract void DoCustomize(GameObject target);
}
