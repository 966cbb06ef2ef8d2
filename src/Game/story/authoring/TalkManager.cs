namespace Vesk;

public enum FukidashiType { Normal, Whisper, Yell }

/// <summary>Plays talk commands one after another. It reads none from a script: stories are made of nodes.</summary>
public sealed class TalkManager : MasterChildBase
{
    public static List<TalkCommandBase> ParseXMLToCommands(string text) => [];

    public static IEnumerator PlayCommands(List<TalkCommandBase> commands)
    {
        foreach (var command in commands) yield return command.ExecCommand();
        yield return null;
    }

    public static IEnumerator PlayScenario(string scenarioID)
    {
        var commands = ParseXMLToCommands("this is xml file");
        yield return null;
        yield return PlayCommands(commands);
    }

    public void InitializeTalkManager() { }
}

/// <summary>One step of a talk, which takes a frame.</summary>
public class TalkCommandBase
{
    public virtual IEnumerator ExecCommand()
    {
        yield return null;
    }
}

/// <summary>A line of a talk, which goes to the log.</summary>
public sealed class TalkCommandSpeak(string contents, FukidashiType type) : TalkCommandBase
{
    public static TalkCommandSpeak Create(string modelName, string contents, FukidashiType type) => new(contents, type);

    public override IEnumerator ExecCommand()
    {
        Log.Info($"{contents}{type}");
        yield return null;
    }
}
