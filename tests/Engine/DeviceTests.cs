namespace Engine.Tests;

public sealed class DeviceTests
{
    [TestCase("https://example.com/help?a=1", true)]
    [TestCase("file:///bin/sh", false)]
    [TestCase("/bin/sh", false)]
    [TestCase("--new-window", false)]
    public void Only_web_addresses_are_opened(string address, bool opens) =>
        Assert.That(new MemoryDevice().OpenAddress(address), Is.EqualTo(opens));

    [Test]
    public void The_system_tells_the_free_space_of_a_folder() =>
        Assert.That(new Platform.SystemDevice().FreeSpace(Path.GetTempPath()), Is.InRange(1, long.MaxValue - 1));

    [Test]
    public void Where_the_free_space_is_unknown_there_is_room_for_everything() =>
        Assert.That(new Platform.SystemDevice().FreeSpace("\0"), Is.EqualTo(long.MaxValue));
}
