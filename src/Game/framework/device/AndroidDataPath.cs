/// <summary>The game's folders. A desktop asks for no permissions: whether a folder can be written shows when a file is.</summary>
public static class AndroidDataPath
{
    public static string internalFilesPath => Host.Current.Options.DataFolder;

    public static string internalCachePath => Path.Combine(internalFilesPath, "cache");

    /// <summary>For files that are handed to other programs, such as a photo to share.</summary>
    public static string externalFilesPath => Path.Combine(internalFilesPath, "shared");

    /// <summary>Where photos are kept.</summary>
    public static string externalCachePath => Host.Current.Options.PicturesFolder ?? Path.Combine(internalFilesPath, "pictures");
}
