/*
 * Turns a text asset into a ScenarioData, whether it comes from an archive, the built-in resources
 * or the caller. Each way ends in Finish or in an error, so a waiting caller gets a value or an
 * Error, never neither.
 */
using Vesk;

namespace Messenger;

/// <summary>Fetches chat scripts. One that has come from its archive is kept for later visits.</summary>
public static class NetworkAPI
{
    private static readonly AssetBundleLoader<TextAsset> Loader = new();

    public static Pending<ScenarioData> ObservableLoadScenarioData(string assetName, string archiveName) =>
        Read(Loader.ObservableLoad(assetName, archiveName));

    /// <summary>From the built-in resources.</summary>
    public static Pending<ScenarioData> ObservableLoadScenarioData(string path) => Read(Host.Current.BuiltIn.LoadAsync<TextAsset>(path));

    public static Pending<ScenarioData> ObservableLoadScenarioData(TextAsset? asset)
    {
        var script = new Pending<ScenarioData>();
        // This overload finishes before it returns, so its caller gets a result that is already
        // there.
        if (asset == null) script.Finish(null, new ArgumentNullException(nameof(asset)));
        else Finish(script, asset);
        return script;
    }

    private static Pending<ScenarioData> Read(Pending<TextAsset> text)
    {
        var script = new Pending<ScenarioData>();
        text.Then(_ =>
        {
            // A load can end with neither text nor error; it still needs an error here, because
            // Manager.Load tests only that.
            if (text.Value is { } asset) Finish(script, asset);
            else script.Finish(null, text.Error ?? new InvalidCastException("There is no text under that name."));
        });
        return script;
    }

    private static void Finish(Pending<ScenarioData> script, TextAsset asset)
    {
        var data = ScenarioData.FromJson(asset.Text);
        script.Finish(data, data == null ? new InvalidDataException($"{asset} is no chat.") : null);
    }
}
