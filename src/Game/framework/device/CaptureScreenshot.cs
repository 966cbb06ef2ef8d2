/// <summary>The calls of a phone's photo album. There is none here, so they only log.</summary>
public sealed class CaptureScreenshot : Component
{
    private const string temporaryScreenshotFilename = "src.png";

    public void CaptureScreenShot() => Log.Info("Capture Screen Shot.");

    public void SaveCameraRoll(string path) => Log.Info("SaveCameraRoll().");

    public void CallbackImageToAlbum(string error) => Log.Info("CameraRoll Saved. Error : " + error);

    public void DidImageWriteToAlbum(string error) { }

    public string TemporaryScreenshotPath() => Path.Combine(AndroidDataPath.internalFilesPath, temporaryScreenshotFilename);

    public IEnumerator WaitUntilFinishedWriting(string path)
    {
        yield break;
    }
}
