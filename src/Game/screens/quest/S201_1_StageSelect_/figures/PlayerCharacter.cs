namespace StageSelect;

/// <summary>The figure that walks from place to place.</summary>
public sealed class PlayerCharacter : MapFigure
{
    /// <summary>It looks down the road, and still shows its face.</summary>
    private const float Turn = -45;

    /// <summary>The point that walks, and the one that it walks to. Both stand outside the map, which moves against the figure.</summary>
    public GameObject characterPosition = null!;

    /// <inheritdoc cref="characterPosition"/>
    public GameObject toNodePosition = null!;

    public string waitMotionID = "";
    public string moveMotionID = "";
    public float moveTime = 1;
    public Ease moveEaseType = Ease.Linear;

    private Action? moveFinished;

    public bool IsMove { get; private set; }

    /// <summary>Before the manager, which scrolls the map after it.</summary>
    protected override int LateUpdateOrder => LateOrder.Characters;

    public void Init(Node node)
    {
        SetPosition(node);
        LateUpdate();
    }

    /// <inheritdoc cref="MapFigure.Build"/>
    public Pending<bool> SetModelAsync(int characterID) => Build(characterID, Turn, waitMotionID);

    public void SetPosition(Node node) => characterPosition.LocalPosition = node.GameObject.LocalPosition;

    public void Move(Node from, Node to, Action? onArrival)
    {
        SetPosition(from);
        toNodePosition.LocalPosition = to.GameObject.LocalPosition;
        (moveFinished, IsMove) = (onArrival, true);
        characterController?.SetMotion(moveMotionID, 0);
        Tween.Move(characterPosition, toNodePosition.Position, new TweenTime(moveTime, moveEaseType), MoveOnComplete);
    }

    public void MoveOnComplete()
    {
        var onArrival = moveFinished;
        (moveFinished, IsMove) = (null, false);
        LateUpdate();       // a goal hides the figure, which would then stay one frame short of it
        onArrival?.Invoke();
        characterController?.SetMotion(waitMotionID, 0);
    }

    protected override void LateUpdate() => GameObject.LocalPosition = characterPosition.LocalPosition;
}
