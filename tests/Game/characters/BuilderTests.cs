/*
 * Runs a host on an empty folder, where no template can be found, and checks that three builds,
 * two of full and one of small characters, each answer with null. Counting the answers matters, as
 * a build that stays silent would otherwise pass.
 */
namespace Game.Tests;

public sealed class BuilderTests
{
    [Test]
    public void Without_the_base_template_every_kind_of_build_calls_back_with_none()
    {
        var empty = Directory.CreateTempSubdirectory();
        List<GameObject?> answers = [];
        using (new Host(new HostOptions { BuiltInFolder = empty.FullName, DataFolder = empty.FullName }))
        {
            var builder = new GameObject("Builder").AddComponent<VeskCharacterManager>();
            builder.BuildCharacter(1, 0, null, 0, answers.Add);
            builder.BuildCharacter(1, null, null, null, answers.Add);
            builder.BuildMiniCharacter(1, answers.Add);
        }

        empty.Delete(recursive: true);
        Assert.That(answers, Has.Count.EqualTo(3).And.All.Null);
    }
}
