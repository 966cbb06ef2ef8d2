using ZevLib;

/// <summary>Shows one accessory alone, as the dye editor does.</summary>
public sealed class ViewAccessoryInstance : ViewInstance
{
    private VeskAccessoryController? _m_controller;
    private ResourceItem? _m_resource;

    /// <summary>Counts up with each release, by which a load that ends late knows that it is no longer wanted.</summary>
    private int setupNumber;

    /// <param name="view">Null if the accessory could not be loaded.</param>
    public delegate void OnBuildCharacterEnd(ViewAccessoryInstance? view);

    public void Setup(string assetID, OnBuildCharacterEnd? func)
    {
        Release();
        var number = setupNumber;
        _m_resource = ResourceManager.Instance.Load(assetID, isBundle: true);
        _m_resource.LoadFuncEntry((item, _) => LoadCompleteFunc(item, number, func), userdata: null);
    }

    public override void Release()
    {
        setupNumber++;
        ResourceManager.Existing?.Unload(_m_resource);
        (_m_resource, _m_controller) = (null, null);
        base.Release();
    }

    public override void SetCustomColor(int targetID, Color color) => _m_controller?.SetAccessoryColor(targetID, color);

    public override void SetCustomColor(int targetID, Texture? texture) => _m_controller?.SetAccessoryColor(targetID, texture);

    private void LoadCompleteFunc(ResourceItem item, int number, OnBuildCharacterEnd? func)
    {
        if (number != setupNumber) return;
        if (item.GetResource<GameObject>() is { } model)
        {
            _m_root = LayerManager.Instance.SetGameObject(VeskDefine.Layer.CHARACTER, model, copy: true);
            _m_controller = _m_root.GetComponent<VeskAccessoryController>();
            Scale = Vector3.One;
        }

        func?.Invoke(IsComplete ? this : null);
    }
}
