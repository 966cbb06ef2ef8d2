/// <summary>Walks a figure from the entrance to its place, where it turns round, and back, where it fades.</summary>
public sealed class MoveByNavigation : Component
{
    public const string strWalkMotion = "motion_pos_00060";
    public const string strWalkMotionChara3 = "motion_pos_00420";
    public const string strStandMotion = "motion_pos_00010";

    private const float FadeSeconds = 1;
    private const float DegreesPerSecond = 200;
    private const float NearGoal = 0.4f;
    private const float NearStart = 1.5f;

    public bool bToGoal = true;

    private GameObject start = null!;
    private GameObject goal = null!;
    private float fRotateRate;
    private Quaternion startQuaternion;
    private MOVE_STATE eCurrentState;

    /// <summary>Seconds until it gives up a way that somebody blocks.</summary>
    private float patience;

    public enum MOVE_STATE { STOP, MOVE, ROTATE }

    private VeskCharacterController Figure => GetComponent<VeskCharacterController>()!;

    private NavigationAgent? Agent => GetComponent<NavigationAgent>();

    private GameObject Target => bToGoal ? goal : start;

    private float DistanceLeft => Vector3.Distance(Target.Position, GameObject.Position);

    public void SetStartTransform(GameObject point) => start = point;

    public void SetGoalTransform(GameObject point) => goal = point;

    /// <summary>
    /// On the way back this turns false as the fade begins, not when it ends.
    /// </summary>
    public bool IsMoving() => eCurrentState != MOVE_STATE.STOP;

    /// <summary>
    /// Needs both points and bToGoal set beforehand. Towards the goal the figure is put at the
    /// entrance first; on the way back it leaves from where it stands.
    /// </summary>
    public void StartMove()
    {
        GameObject.SetActive(true);
        if (bToGoal)
        {
            (GameObject.Position, GameObject.Rotation) = (start.Position, start.Rotation);
            Figure.SetFade(isShow: true, FadeSeconds);
        }

        // Allows twice the time of a straight walk at full speed: 5.2 units at 1.3 a second give 8
        // seconds. The distance is measured after the figure has been placed.
        if (Agent is { } agent) (agent.Destination, agent.Turns, patience) = (Target.Position, true, 2 * DistanceLeft / agent.Speed);
        else Log.Error($"{GameObject.Name} has no navigation agent.");
        Figure.SetMotion(Figure.characterID == 3 ? strWalkMotionChara3 : strWalkMotion, 0);
        eCurrentState = MOVE_STATE.MOVE;
    }

    protected override void Update()
    {
        if (eCurrentState == MOVE_STATE.MOVE) Move();
        else if (eCurrentState == MOVE_STATE.ROTATE) Rotate();
    }

    private void Move()
    {
        patience -= Time.Delta;
        // Running out of patience is treated like arrival, but the destination is cleared as well,
        // since the figure may still be far from it.
        if (patience <= 0) Agent?.Destination = null;
        else if (DistanceLeft >= (bToGoal ? NearGoal : NearStart)) return;

        // From here Rotate sets the rotation, so the agent must no longer turn the figure itself.
        Agent?.Turns = false;
        (eCurrentState, startQuaternion, fRotateRate) = (MOVE_STATE.ROTATE, GameObject.Rotation, 0);
    }

    private void Rotate()
    {
        if (!bToGoal)
        {
            Figure.SetFade(isShow: false, FadeSeconds);
            eCurrentState = MOVE_STATE.STOP;
        }

        // The angle between the two rotations: a dot product of 0.7071 gives 90 degrees, or 0.45
        // seconds of turning. Abs is needed as q and -q are the same rotation, and Min keeps a
        // rounding error above 1 from making Acos return NaN.
        var degrees = float.RadiansToDegrees(2 * MathF.Acos(Math.Min(MathF.Abs(Quaternion.Dot(startQuaternion, Target.Rotation)), 1)));
        // A turn of 0 degrees is done at once, which avoids dividing by zero.
        fRotateRate = degrees == 0 ? 1 : Math.Min(fRotateRate + Time.Delta * DegreesPerSecond / degrees, 1);
        GameObject.Rotation = Quaternion.Slerp(startQuaternion, Target.Rotation, fRotateRate);
        if (fRotateRate < 1) return;

        Figure.SetMotion(strStandMotion, 0);
        eCurrentState = MOVE_STATE.STOP;
    }
}
