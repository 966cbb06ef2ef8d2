namespace Engine.Tests;

public sealed class DeviceTests
{
    [TestCase("https://example.com/help?a=1", true)]
    [TestCase("file:///bin/sh", false)]
    [TestCase("/bin/sh", false)]
    [TestCase("--new-window", false)]
    public void Only_web_addresses_are_opened(string address, bool opens) =>
        Assert.That(new MemoryDevice().OpenAddress(address), Is.EqualTo(opens));
}
