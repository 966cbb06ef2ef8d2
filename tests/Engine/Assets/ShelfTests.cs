using System.Text;

namespace Engine.Tests;

public class ShelfTests : HostTest
{
    private static readonly AssetFile[] Files =
    [
        File("note.txt", "hello"), File("broken.picture", "not a picture, though long enough"), File("circle.tree",
            "object a\n  + Image material=$circle"),
    ];

    [Test]
    public void A_name_is_the_last_part_of_its_path_in_any_case()
    {
        var shelf = Shelf.OfFiles(ArchiveFile.Read(ArchiveFile.Write(Files)));
        var note = shelf.Load<TextAsset>("Some/Folder/NOTE.bundle");
        Assert.That(note?.Text, Is.EqualTo("hello"));
        Assert.That(shelf.Load<TextAsset>("note"), Is.SameAs(note));
    }

    [Test]
    public void What_cannot_be_loaded_ends_with_nothing_and_one_line([Values("missing", "broken", "circle", "note")] string name)
    {
        var load = Shelf.OfFiles(Files).LoadAsync<Texture>(name);
        Step();
        Assert.That((load.IsDone, load.Value), Is.EqualTo((true, (Texture?)null)));
        Assert.That(Logged, Has.Count.EqualTo(1).And.All.StartsWith(name));
    }

    [Test]
    public void An_archive_that_is_cut_off_anywhere_is_refused()
    {
        var whole = ArchiveFile.Write(Files);
        for (var length = 0; length < whole.Length; length++) Assert.Throws<InvalidDataException>(() => ArchiveFile.Read(whole[..length]));
    }

    private static AssetFile File(string name, string text) => new(name, Encoding.UTF8.GetBytes(text));
}
