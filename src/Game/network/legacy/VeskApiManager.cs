/// <summary>Pretends to be a server: it answers after a second and sends nothing.</summary>
public sealed class VeskApiManager : Immortal<VeskApiManager>
{
    public delegate void CbFuncAPI(VeskMsgPackBase? reply);

    public void RequestAPI(VeskMsgPackBase request, CbFuncAPI? callback) => StartTask(Answer(request, callback));

    private static IEnumerator Answer(VeskMsgPackBase request, CbFuncAPI? callback)
    {
        yield return Wait.Seconds(1);
        callback?.Invoke(request is VeskMsgPackUserResuest ? new VeskMsgPackPlayerStatus() : null);
    }
}

/// <summary>A message of the <see cref="VeskApiManager"/>.</summary>
public class VeskMsgPackBase;

/// <summary>Asks for a player's status.</summary>
public sealed class VeskMsgPackUserResuest : VeskMsgPackBase
{
    public string userID = "";
}

/// <summary>A player's status.</summary>
public sealed class VeskMsgPackPlayerStatus : VeskMsgPackBase
{
    public int hp;
    public int atk;
    public int def;
}
