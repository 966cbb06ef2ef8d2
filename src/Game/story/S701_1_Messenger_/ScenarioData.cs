using System.Globalization;
using System.Text.Json;
using VeskNetwork.Manager;

namespace Messenger;

/// <summary>A chat, ready to be played.</summary>
public sealed record ScenarioData(string Name, List<MessageData> MessageList)
{
    /// <summary>Null for a text that is no script; the log says why.</summary>
    public static ScenarioData? FromJson(string json)
    {
        try
        {
            return FromPackdata(Json.Read<Packdata.ScenarioData>(json));
        }
        catch (JsonException error)
        {
            Log.Exception(error);
            return null;
        }
    }

    public static ScenarioData? FromPackdata(Packdata.ScenarioData? script) =>
        script == null ? null : new(script.name, script.message_list.ConvertAll(MessageData.FromPackdata));
}

/// <summary>One entry of a chat. Its lines hold the player's nickname, so they are never shown as markup.</summary>
/// <param name="Lines">Null for no bubble at all.</param>
public sealed record MessageData(Speaker Speaker, string? Lines, int? StampID)
{
    private const string NameBlank = "○○○○○○";

    public static MessageData FromPackdata(Packdata.MessageData entry)
    {
        var code = NumberOf(entry.speaker_id) ?? 0;
        var speaker = Speaker.FromCode(code);
        if (speaker == null) Log.Error($"想定外の値が入りました speakerID: {code}");
        return new(speaker ?? new(SpeakerType.None), ReplaceUserName(entry.lines), NumberOf(entry.stamp_id));
    }

    public static string? ReplaceUserName(string? text) =>
        text?.Replace(NameBlank, ApiCaller.Existing?.cache.player_pack?.db_player.nickname is [_, ..] nickname ? nickname : "ニックネーム");

    public static int? NumberOf(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    public override string ToString() => $"Speaker({Speaker}), StampID: {StampID?.ToString() ?? "null"}\n{Lines}";
}
