/// <summary>Owns a model that is shown. While there is none, setters do nothing and getters give defaults.</summary>
public abstract class ViewInstance
{
    protected GameObject? _m_root;

    /// <summary>Null also when the model was destroyed behind the view's back.</summary>
    public GameObject? RootObject => _m_root == null ? null : _m_root;

    public bool IsComplete => _m_root != null;

    public bool Active
    {
        get => RootObject?.ActiveSelf ?? false;
        set => RootObject?.SetActive(value);
    }

    public Vector3 Position
    {
        get => RootObject?.LocalPosition ?? Vector3.Zero;
        set => RootObject?.LocalPosition = value;
    }

    public Vector2 Position2
    {
        set => Position = new Vector3(value, 0);
    }

    public Vector3 Euler
    {
        get => RootObject?.LocalAngles ?? Vector3.Zero;
        set => RootObject?.LocalAngles = value;
    }

    public Quaternion Rotate
    {
        get => RootObject?.LocalRotation ?? Quaternion.Identity;
        set => RootObject?.LocalRotation = value;
    }

    public Vector3 Scale
    {
        get => RootObject?.LocalScale ?? Vector3.One;
        set => RootObject?.LocalScale = value;
    }

    /// <summary>Whether the first text ends with the second.</summary>
    public static bool Right(string? str, string? check) => str != null && check != null && str.EndsWith(check, StringComparison.Ordinal);

    /// <summary>The first object whose name ends so, else the root.</summary>
    public GameObject? GetBoneTransform(string name) => RootObject?.Tree().Find(bone => Right(bone.Name, name)) ?? RootObject;

    public virtual void Release()
    {
        _m_root?.DestroyNow();
        _m_root = null;
    }

    public virtual void SetFade(bool view, float sec) { }

    public virtual void SetCustomColor(int targetID, Color color) { }

    public virtual void SetCustomColor(int targetID, Texture? texture) { }
}
