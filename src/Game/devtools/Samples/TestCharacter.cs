/// <summary>Sixteen characters in a row with their hair physics, and a camera to fly along it.</summary>
public sealed class TestCharacter : WideToolScreen
{
    /// <summary>The one who stands at x 0.</summary>
    public const int characterID = 1;

    private readonly List<GameObject> row = [];
    private FlyThroughCamera? flight;

    public void OnBuildCharacterEnd(GameObject? character)
    {
        if (IsLeft || IsTerm) character?.DestroyNow();
        if (character == null) return;

        row.Add(character);
        var figure = character.GetComponent<VeskCharacterController>()!;
        character.SetLayerOfTree(VeskDefine.LAYER_3DWORLD);
        // Neighbours stand half a unit apart: ID 1 comes to x 0 and ID 16 to 7.5. The place
        // follows from the figure's own ID and not from its index in the row, so the builds may
        // end in any order.
        character.LocalPosition = new Vector3(0.5f * figure.characterID - 0.5f - (characterID - 1), -1.5f, 5);
        character.LocalAngles = new Vector3(0, 180, 0);
        character.AddComponent(new TestCharacterControl { control = figure.SpringControl });
    }

    protected override void LoadFinish()
    {
        var camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);
        (camera.GameObject.Position, camera.HalfHeight) = (new Vector3(1.25f, -0.65f, 0), 0.95f);
        // The camera belongs to LayerManager and not to this screen. Term therefore takes off only
        // this component, which would otherwise go on answering mouse and keys on later screens.
        flight = camera.GameObject.AddComponent<FlyThroughCamera>();
        for (var id = 1; id <= 16; id++)
            VeskCharacterManager.Instance.BuildCharacter(id, id, i_AccessoryIDs: null, id, OnBuildCharacterEnd, isCostumeChange: true);
    }

    protected override void Term()
    {
        flight?.DestroyNow();
        row.ForEach(character => character.DestroyNow());
    }
}
