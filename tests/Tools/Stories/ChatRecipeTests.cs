using ContentBuilder.Stories;

namespace ContentBuilder.Tests;

public class ChatRecipeTests
{
    [TestCase("5 -11 -12 -21 5 -22 -20 -11 -20", "1", null)]
    [TestCase("5 -11 -13 -20", "", "entry 3: answer 2 is due, not 3")]
    [TestCase("-11 -21 5 -11 -20", "", "entry 4: the question before has no Merge")]
    [TestCase("-11 -12 -21 5", "", "the last question has no Merge")]
    [TestCase("-11 -22 -20", "", "entry 2: there is no answer 2")]
    [TestCase("5", "9", "entry 1: there is no stamp_09")]
    public void A_chat_in_which_a_player_could_get_stuck_is_refused(string speakers, string stamp, string? mistake)
    {
        var entries = speakers.Split(' ').Select(speaker => $$"""{"speaker_id": "{{speaker}}", "stamp_id": "{{stamp}}"}""");
        var json = $$"""{"message_list": [{{string.Join(',', entries)}}]}""";
        Assert.That(ChatRecipe.MistakeIn(json, name => name == "stamp_01"), Is.EqualTo(mistake));
    }
}
