// What becomes of the shots: the player chooses one, learns where its file is, or hands it to a network.
public sealed partial class S801_1_1_CharaView
{
    private const string PostMessage = $"ベストショットを投稿します！ #{GameSettings.Hashtag} #{GameSettings.Title}";

    /// <summary>
    /// Each share writes to this one path, replacing the picture of the last.
    /// </summary>
    private static string PostedFile => Path.Combine(AndroidDataPath.externalFilesPath, "image.png");

    /// <summary>Nothing can be pressed until the last shot has its picture and its file.</summary>
    private IEnumerator ShowShots()
    {
        // The connection screen covers the wait. With three presses and two pictures in the album,
        // the loop goes on until the third is there and saving has ended.
        UIConnectionManager.Instance.Open();
        while (SaveRT.ShotDataNum < pictureCount || SaveRT.IsSaving) yield return null;
        UIConnectionManager.Instance.Close();
        OpenShotDialog();
    }

    /// <summary>
    /// Slots run from 0 to pictureCount - 1. They are filled by now, because ShowShots has waited
    /// for them.
    /// </summary>
    private void OpenShotDialog() => DialogManager.Instance.OpenDialog801_2_3(
        [.. Enumerable.Range(0, pictureCount).Select(slot => SaveRT.GetTexture2D(SaveRenderTexture.E_TYPE.MAIN, slot)!)],
        CbDialogBack, CbPostTex, CbTwitter, CbFaceBook);

    private bool CbDialogBack()
    {
        // uiType still names the panel from before the scene, so closing the dialog leads there.
        OpenUI();
        return true;
    }

    /// <summary>
    /// Opens a second dialog for the chosen picture, with the folder its file is in; closing that
    /// one also leads back to the panel.
    /// </summary>
    private void CbPostTex(Texture picture) => DialogManager.Instance.OpenDialog801_2_4(picture, CbDialogBack, SaveRT.FolderOf(picture));

    private void CbTwitter(Texture picture)
    {
        var site = UIWebViewDialog.AddressOf(GameSettings.PublicSite);
        StartTask(Share(picture, new(SocialNetwork.Twitter, PostedFile, PostMessage, site), OnTwitterResult));
    }

    /// <summary>
    /// Unlike the Twitter post, this one carries the picture alone, with no message or address.
    /// </summary>
    private void CbFaceBook(Texture picture) => StartTask(Share(picture, new(SocialNetwork.Facebook, PostedFile), OnFacebookResult));

    private static IEnumerator Share(Texture picture, Post post, Action<ShareResult> onResult)
    {
        UIConnectionManager.Instance.Open();
        // The file must be complete before the device is asked to share it, so this waits and then
        // checks the result.
        var file = SaveRenderTexture.SavePngSetAllPath(picture, post.ImageFile);
        while (!file.IsDone) yield return null;
        UIConnectionManager.Instance.Close();

        // Otherwise an earlier photo of that name would be sent.
        if (file.Value) Host.Current.Options.Device.Share(post, onResult);
        else onResult(ShareResult.Error);
    }

    private void OnTwitterResult(ShareResult result) => TellResult(SocialNetwork.Twitter, result);

    private void OnFacebookResult(ShareResult result) => TellResult(SocialNetwork.Facebook, result);

    private void TellResult(SocialNetwork network, ShareResult result)
    {
        Log.Info($"SNS Result : {result}");
        // Success needs no message, and a screen that is leaving must not open a dialog.
        if (result == ShareResult.Success || IsLeaving) return;
        // A missing app is told apart from one that failed to start; a file that could not be
        // written counts as the latter.
        var text = result == ShareResult.NotAvailable ? $"{network}アプリが見つかりません" : $"{network}アプリの起動に失敗しました";
        DialogManager.Instance.OpenText("エラー", text, CbSnsError);
    }

    private bool CbSnsError()
    {
        // The shots are still in the album, so the player can choose again.
        OpenShotDialog();
        return true;
    }
}
