using System.Text.Json;
using Engine;
using Messenger;

namespace ContentBuilder.Stories;

/// <summary>Packs each chat as it is written, unless a player could get stuck in it or not read it.</summary>
internal sealed class ChatRecipe : IRecipe
{
    private const string StampFolder = "content/pictures/chat/packed";
    private const int LongestMessage = 30;

    public IEnumerable<Job> Jobs(Sources sources) =>
        from path in sources.Files("content/world/chats", "*.json")
        select new Job(path, [path, StampFolder, "tools/Stories/ChatRecipe.cs"], output =>
        {
            if (MistakeIn(sources.Text(path), stamp => File.Exists(sources.FullPath($"{StampFolder}/{stamp}.svg"))) is { } mistake)
                throw new InvalidDataException($"{path}: {mistake}");
            output.Packed(new AssetFile(Path.GetFileName(path), sources.Bytes(path)));
        });

    /// <returns>The first; null if there is none.</returns>
    public static string? MistakeIn(string json, Predicate<string> hasStamp)
    {
        try
        {
            return Mistakes(Json.Read<Messenger.Packdata.ScenarioData>(json).message_list, hasStamp).FirstOrDefault();
        }
        catch (JsonException error)
        {
            return error.Message;
        }
    }

    private static IEnumerable<string> Mistakes(List<Messenger.Packdata.MessageData> entries, Predicate<string> hasStamp)
    {
        // The answers of the question that is not merged yet.
        var (answers, before) = (0, SpeakerType.None);
        foreach (var (index, entry) in entries.Index())
        {
            var speaker = Speaker.FromCode(MessageData.NumberOf(entry.speaker_id) ?? 0);
            var stamp = Message.StampName(MessageData.NumberOf(entry.stamp_id) ?? 0);
            var mistake = speaker switch
            {
                null => $"\"{entry.speaker_id}\" is no speaker",
                { Type: SpeakerType.Choice } when answers > 0 && before != SpeakerType.Choice => "the question before has no Merge",
                { Type: SpeakerType.Choice, ID: var number } when number != answers + 1 => $"answer {answers + 1} is due, not {number}",
                { Type: SpeakerType.Branch, ID: var number } when number > answers => $"there is no answer {number}",
                _ when entry.stamp_id != "" && !hasStamp(stamp) => $"there is no {stamp}",
                _ when entry.lines?.Length > LongestMessage => $"a message has at most {LongestMessage} characters",
                _ => null,
            };
            if (mistake != null) yield return $"entry {index + 1}: {mistake}";
            before = speaker?.Type ?? SpeakerType.None;
            answers = before switch { SpeakerType.Choice => answers + 1, SpeakerType.Merge => 0, _ => answers };
        }

        if (answers > 0) yield return "the last question has no Merge";
    }
}
