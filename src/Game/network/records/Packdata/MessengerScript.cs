namespace Messenger.Packdata;

/// <summary>A chat, as its script file holds it.</summary>
public sealed class ScenarioData
{
    public string name = "";
    public List<MessageData> message_list = [];
}

/// <summary>One message of a chat: a text or a stamp.</summary>
public sealed class MessageData
{
    public string speaker_id = "";
    public string? lines;
    public string stamp_id = "";
}
