namespace StageSelect;

/// <summary>A small figure that stands on the map.</summary>
public abstract class MapFigure : Component
{
    /// <summary>Turns the model towards the player, and gives it its size.</summary>
    public GameObject modelRoot = null!;

    /// <summary>Null until the model stands.</summary>
    public VeskCharacterController? characterController { get; private set; }

    /// <returns>Fails with a <see cref="NullReferenceException"/> if the model cannot be had.</returns>
    protected Pending<bool> Build(int characterID, float turn, string motion)
    {
        var built = new Pending<bool>();
        VeskCharacterManager.Instance.BuildMiniCharacter(characterID, model =>
        {
            if (IsDestroyed) model?.DestroyNow();
            else if (model == null) built.Finish(false, new NullReferenceException("assetbundle load error"));
            else Place(model);
        });
        return built;

        void Place(GameObject model)
        {
            model.SetLayerOfTree(VeskDefine.LAYER_UI);
            model.SetParent(modelRoot);
            (model.LocalPosition, model.LocalAngles, model.LocalScale) = (Vector3.Zero, new Vector3(0, turn, 0), Vector3.One);
            characterController = model.GetComponent<VeskCharacterController>();
            characterController?.SetMotion(motion, 0);
            built.Finish(true);
        }
    }
}

/// <summary>Somebody who waits beside the road.</summary>
public sealed class Character : MapFigure
{
    public Packdata.QuestCharacter Data { get; private set; } = null!;

    public void Init(Packdata.QuestCharacter data) =>
        (Data, GameObject.LocalPosition) = (data, Converter.GetNodeLocalPosition(data.position));

    /// <summary>Without a model, not even the shadow stays.</summary>
    public Pending<bool> SetModelAsync() =>
        Build(Data.character_id, turn: 0, Data.motion_id).Then(built => GameObject.SetActive(built.Error == null));
}
