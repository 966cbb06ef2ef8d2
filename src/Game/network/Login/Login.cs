using VeskNetwork.Api;
using VeskNetwork.Manager;
using static VeskSceneDefine;

/// <summary>Logs a known installation in behind a white screen, and leads home. One that the server has forgotten is told so.</summary>
public sealed class Login : VeskSceneBase
{
    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("CbRequestSuccess");
        APIRequestComplete = true;
        S100_Home.PaymentCheck = true;
        Next(eSCENE.S100_Home);
    }

    // The overlay stays open through this scene; the next one closes it.
    protected override void RequestNetworkAPI()
    {
        ViewConnection = false;
        UIConnectionManager.Instance.Open();
        ApiCaller.Instance.LoginChain(CbRequestSuccess, CbLoginFailed, OnConnectionErrror, OnNotReachableError);
    }

    protected override void LoadEntry()
    {
        notFadeIn = true;
        SideMenuManager.Instance.Active = false;
        ImageEffectManager.Instance.Fade.Cover(Color.White);
    }

    private void CbLoginFailed()
    {
        Log.Info("on login failed action");
        UIConnectionManager.Instance.Close();
        if (!ApiCaller.HadAccount())
        {
            AskForName();
            return;
        }

        const string text = "このIDのプレイデータが見つかりません。\nバックアップがあれば、ゲームを終了して元に戻してください。\nこのまま進むと、はじめからのプレイになります。";
        DialogManager.Instance.OpenText("アカウントの確認", text, AskForName);
    }

    private bool AskForName()
    {
        APIRequestComplete = true;
        Next(eSCENE.S106_1_UserName);
        return true;
    }
}
