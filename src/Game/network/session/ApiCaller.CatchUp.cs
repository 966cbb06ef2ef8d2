using VeskNetwork.Api;

namespace VeskNetwork.Manager;

// Some replies grant things that they do not list. Only home's call tells of all that the player owns.
public sealed partial class ApiCaller
{
    private FrameTask? catchUp;

    /// <summary>The call by which the cache catches up. What is asked or answered meanwhile may have changed the purse that it brings.</summary>
    private ApiBase? catchUpCall;

    /// <summary>Goes on behind whatever the player does, and asks again when another call has come between.</summary>
    /// <returns>Done when the cache knows all, or the server does not answer.</returns>
    public IWaitable CatchUp() => catchUp = catchUp is { IsDone: false } running ? running : StartTask(AskForAll());

    internal void NoteCall(IApi call)
    {
        if (call != catchUpCall) catchUpCall?.isOutdated = true;
    }

    private IEnumerator AskForAll()
    {
        Exception? error;
        do
        {
            var home = Factory.API_Home;
            var answer = Ask(home);
            catchUpCall = home;
            yield return answer;
            error = answer.Error;
            if (error is not ApiException) continue;

            // Beside a running quest only the members' list is answered. It brings the purse; the quest's end brings the rest.
            var members = Factory.API_MemberList;
            var purse = Ask(members);
            catchUpCall = members;
            yield return purse;
            error = purse.Error;
        }
        while (catchUpCall.isOutdated && error is not NoAnswerException);
        catchUpCall = null;
    }
}
