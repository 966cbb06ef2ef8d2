/*
 * Tests the built-in page viewer, from the reading of HTML to the dialog that shows it. PageText
 * turns markup into blocks without a running game's help; the dialog decides whether an address is
 * a page of its own, one for the browser or an error. The setup gives each test a game, a wire to
 * watch and an unopened dialog.
 */
using System.Text;

namespace Game.Tests;

public class WebViewTests
{
    private Wire wire = null!;
    private TestGame game = null!;
    private UIWebViewDialog dialog = null!;

    [SetUp]
    public void Start()
    {
        wire = new Wire();
        game = TestGame.Start(new TestGame.Setup { Wire = wire });
        dialog = new UIWebViewDialog(new GameObject("screen"));
    }

    [TearDown]
    public void Stop() => game.Dispose();

    /// <summary>
    /// Expected blocks are written as kind, text and address, joined by bars. White space collapses
    /// to one blank while br breaks the line, entities are decoded after the tags are gone, and a
    /// link inside a paragraph gives a block of its own besides. Scripts, comments and empty
    /// paragraphs give nothing.
    /// </summary>
    [TestCase("<h1>題</h1><h2 id=a>章</h2><p>あ\n  い<br/>&lt;b&gt;</p>", "Title:題|Heading:章|Paragraph:あ い\n<b>")]
    [TestCase("<li><a href=\"a?x=1&amp;y=2\"><b>次</b></a></li>", "Link:次a?x=1&y=2")]
    [TestCase("<p>この<a href=\"b\">先</a>へ</p>", "Paragraph:この先へ|Link:先b")]
    [TestCase("<script>'<p>x</p>'</script><!-- <p>y</p> --><p></p>", "")]
    public void A_page_is_read_as_headings_paragraphs_and_links(string html, string blocks) =>
        Assert.That(string.Join('|', PageText.Read(html).Select(block => $"{block.Kind}:{block.Text}{block.Address}")), Is.EqualTo(blocks));

    [Test]
    public void A_second_page_closes_the_first_and_a_closed_one_is_active_until_the_frame_ends()
    {
        var second = new UIWebViewDialog(null, UIWebViewDialog.URL_AGREE);
        dialog.Open(UIWebViewDialog.URL_HELP);
        second.Open();
        // Closing takes effect at the end of the frame, so the first dialog still counts as active
        // until Step.
        Assert.That(dialog.IsActive, Is.True);
        game.Step();
        Assert.That((dialog.IsActive, second.IsActive), Is.EqualTo((false, true)));
        game.Expect("Text/Title", "ご利用にあたって");
        game.Press("BT_WebViewClose");
        Assert.That(game.Read("Text/Title") ?? game.Read("BT_WebViewClose"), Is.Null);
    }

    [TestCase("https://example.org/a b", "ブラウザー", "https://example.org/a%20b")]
    [TestCase("httpx://example.org/", "通信エラー", null)]
    public void Other_sites_are_left_to_the_browser(string address, string title, string? opened)
    {
        dialog.Open(address);
        game.Expect("Text/Title", title);
        Assert.That(game.Device.OpenedAddresses.SingleOrDefault(), Is.EqualTo(opened));
        // Neither address may cause a request of the game's own, whether the browser takes it or
        // it's refused.
        Assert.That(wire.Sent, Is.Empty);
    }

    /// <summary>
    /// The quote, the ampersand and the line break become %27, %26 and %0A, so the value can't end
    /// early or start a second field. The plain http address gives no body because nothing is sent.
    /// </summary>
    [TestCase("https://example.org/", "k=a%27%26%0A")]
    [TestCase("http://example.org/", null)]
    public void A_form_is_escaped_and_never_crosses_a_network_in_the_clear(string address, string? body)
    {
        // Refusing everything makes both cases end in the same dialog; only the record of requests
        // tells them apart.
        wire.Intercept = Wire.Refuse;
        dialog.PostViaJavascript(address, "k", "a'&\n");
        game.Expect("Text/Title", "通信エラー");
        Assert.That(wire.Sent.Select(post => Encoding.UTF8.GetString(post.Upload!)).SingleOrDefault(), Is.EqualTo(body));
    }

    /// <summary>
    /// The third and fourth addresses point to a page beside the pages folder, once by a relative
    /// and once by an absolute path, with the shelf's folder put in for {0}.
    /// </summary>
    [TestCase("help.html", "同梱")]
    [TestCase("lost.html", "通信エラー")]
    [TestCase("../outside.html", "通信エラー")]
    [TestCase("{0}/outside.html", "通信エラー")]
    public void Only_a_packaged_page_that_was_read_whole_replaces_its_copy(string address, string title)
    {
        var shelf = Directory.CreateTempSubdirectory("solumea-test-");
        foreach (var file in new DirectoryInfo(Desktop.Folders.BuiltIn).GetFiles()) file.CopyTo(Path.Combine(shelf.FullName, file.Name));
        // For lost there is a picture but no page, so reading it fails halfway. The outside page
        // does exist, so its error comes from where it lies and not from its absence.
        foreach (var name in new[] { "pages/help.html", "pages/help.jpg", "pages/lost.jpg", "outside.html", "outside.jpg" })
            SafeFile.Write(Path.Combine(shelf.FullName, name), "<h1>同梱</h1>"u8);
        // The setup's game used the real folder and is replaced by one that uses the shelf. Its
        // dialog belongs to the old game, which is why a new one is opened below.
        game.Dispose();
        game = TestGame.Start(new TestGame.Setup { Host = options => options with { BuiltInFolder = shelf.FullName } });
        var goodCopy = Path.Combine(game.Host.Options.DataFolder, "pages", "lost.html");
        SafeFile.Write(goodCopy, "good"u8);

        new UIWebViewDialog(null).Open(string.Format(address, shelf.FullName));
        game.Expect("Text/Title", title);
        // The copy from an earlier time must outlast a page that could not be read.
        Assert.That(File.ReadAllText(goodCopy), Is.EqualTo("good"));
        shelf.Delete(recursive: true);
    }
}
