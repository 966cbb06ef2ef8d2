/*
 * Lays out the texts of stories, home and chats and counts those whose last row is left with
 * hardly a letter. Each source yields a text as an array of its rows: stories and home by way of a
 * balloon copied from a screen's template, chats by way of a message row. The sources are lazy and
 * read the nickname from shared state, so a text must be laid out while its nickname is still set.
 */
using ContentBuilder;
using ContentBuilder.Stories;
using CutSceneMaker;
using Desktop;
using Engine;
using Messenger;
using ScenarioWriter.Brelk.Components;
using Server;
using Vesk;
using VeskNetwork.Manager;

namespace Benchmarks;

/// <summary>How everything that people say is set: in stories, at home and in chats.</summary>
internal static class SpeechFigures
{
    private const int FewestLetters = 3;

    /// <summary>Texts whose last row has one or two letters below a longer row, with the shortest and the longest nickname.</summary>
    [Measures("story.alone", "story.alone.compared")]
    public static IEnumerable<Figure> Alone()
    {
        using var game = new DrawnGame(S701_1_Messenger_.SampleChat);
        // SelectMany empties all three sources before it asks for the next nickname, which keeps
        // name and rows together. The list spares a second layout, as both figures are taken from
        // it.
        var texts = Nicknames().SelectMany(_ => Stories(game.Host).Concat(Home(game.Host)).Concat(Chats(game.Host))).ToList();
        // A text of one row never matches. Only letters and digits count towards the limit, but
        // the lengths include punctuation: after a row of five characters, "だ。" has one letter and
        // is shorter, so the text counts.
        var alone = texts.Count(rows => rows is [.., var before, var last]
            && last.Count(char.IsLetterOrDigit) < FewestLetters && before.Length > last.Length);
        return [new("story.alone", alone, "texts"), new("story.alone.compared", texts.Count, "texts")];
    }

    /// <summary>Each is the player's until the next one is asked for.</summary>
    private static IEnumerable<string> Nicknames()
    {
        foreach (var name in (string[])["あ", "あいうえおか"])
        {
            ApiCaller.Instance.cache.player_pack!.db_player.nickname = ScenarioUtil.playerNicName = name;
            yield return name;
        }
    }

    private static IEnumerable<string[]> Stories(Host host)
    {
        var balloon = BalloonOf(host, S203_1_Adventure.SceneName);
        var sources = new Sources(Folders.Root);
        foreach (var path in StoryRecipe.Files(sources))
        {
            var story = StoryRecipe.Load(sources, sources.Text(path), path, host.BuiltIn);
            foreach (var line in story.GetComponentsBelow<NodeSpeak>(includeInactive: true))
            {
                // Names go in before the escaping, so that in plain content neither the line nor
                // the nickname can be taken for markup. Tagged content keeps its tags, and the
                // names are fitted to them instead.
                yield return Rows(balloon, line.showTagText
                    ? ScenarioUtil.WithNames(line.contentwithtag, inMarkup: true)
                    : TextMarkup.Escape(ScenarioUtil.WithNames(line.content)));
            }
        }
    }

    private static IEnumerable<string[]> Home(Host host)
    {
        var balloon = BalloonOf(host, "100_Home");
        return GameData.Of(Folders.GameData).Lines.Select(line => Rows(balloon, ScenarioUtil.WithNames(line.line)));
    }

    private static IEnumerable<string[]> Chats(Host host)
    {
        var (chat, faces) = (host.World.FindComponent<Manager>()!, new AssetBundleLoader<Sprite>());
        var sources = new Sources(Folders.Root);
        foreach (var path in sources.Files("content/world/chats"))
        {
            foreach (var data in ScenarioData.FromJson(sources.Text(path))!.MessageList.Where(data => data.Lines != null))
            {
                var row = data.Speaker.Type == SpeakerType.Character ? chat.characterMessageTemplate : chat.playerMessageTemplate;
                var message = row.Copy(chat.content).GetComponent<Message>()!;
                // The stamp is taken out so that the message is set up for its text.
                message.Init(data with { StampID = null }, faces);
                yield return Rows(message.text);
                // Runs when the next text is asked for. The rows are already a separate array by
                // then, and the copies do not pile up in the chat.
                message.GameObject.DestroyNow();
            }
        }
    }

    private static ScenarioWriterText BalloonOf(Host host, string template) =>
        host.BuiltIn.Load<GameObject>(template)!.Copy(LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI))
            .GetComponentBelow<ScenarioWriterText>(includeInactive: true)!;

    /// <summary>
    /// The balloon is used again for each line, so the rows are copied out before the next text
    /// replaces them.
    /// </summary>
    private static string[] Rows(ScenarioWriterText balloon, string line)
    {
        balloon.Text = line;
        return [.. balloon.Lines.Select(row => row.Characters)];
    }

    /// <summary>
    /// Works on the layout of the current host's font, which holds one text at a time: Read comes
    /// before Break, and the rows are copied before another call. Each letter gives one char, so a
    /// row's length is its number of letters.
    /// </summary>
    private static string[] Rows(Text text)
    {
        var layout = Host.Current.Font.Layout;
        layout.Read(text.Value, text.Style, text.RichText);
        layout.Break(text.FontSize, text.LetterSpacing, text.GameObject.Size.X);
        return [.. layout.Lines.Select(row => string.Concat(layout.Letters[row.Start..row.End].Select(one => (char)one.Character)))];
    }
}
