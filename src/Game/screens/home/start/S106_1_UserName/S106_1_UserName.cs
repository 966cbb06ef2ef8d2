/*
 * Makes a new account in two requests, one after the other, from the name that the inherited entry
 * window submits. The registration chain runs first; its success sends the new-player request, and
 * the success of that one leads on to the nickname scene.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

/// <summary>A newcomer types their name, and the account is made under it.</summary>
public sealed class S106_1_UserName() : NameEntryScene(
    "ユーザー名を登録", "ようこそ！　あなたの名前を教えてください。", VeskDefine.USERNAME_LEN_MIN, VeskDefine.USERNAME_LEN_MAX)
{
    private bool isRegistering;

    /// <summary>Typing another name would not help with any other failure of the registration.</summary>
    protected override bool IsLostOnError => isRegistering;

    protected override void Submit(string name) => CbEventChangeUserName(name);

    private void FuncGameErrorNGWord() => Refuse(viewInput, "NGワード", "ユーザー名にNGワードを使用しないでください");

    private void CbEventChangeUserName(string name)
    {
        // Set before the chain starts, so that IsLostOnError is true while it runs;
        // CbRegisterChainSuccess clears it before the next request goes out.
        isRegistering = true;
        Dictionary<string, Action> refusals = new()
        {
            [VeskErrorCode.CodeOf(Error.ForbiddenName)] = FuncGameErrorNGWord,
            [VeskErrorCode.CodeOf(Error.NameTooShort)] = () => FuncGameErrorNameTooShort(viewInput),
        };
        ApiCaller.Instance.RegisterChain(CbRegisterChainSuccess, refusals, OnConnectionErrror, OnNotReachableError, name);
    }

    private void CbRegisterChainSuccess(ResponseLoginFinal response)
    {
        isRegistering = false;
        Send(Calls.API_NewPlayer, CbNewPlayerSuccess);
    }

    private void CbNewPlayerSuccess(ResponseNewPlayer response)
    {
        viewInput.AnimOut();
        Log.Info("change scene to character select");
        Next(VeskSceneDefine.eSCENE.S106_1_Nickname);
        UIConnectionManager.Instance.Close();
    }
}
