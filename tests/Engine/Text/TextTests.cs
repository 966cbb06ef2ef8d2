/*
 * Checks how text is broken into lines, coloured by tags, placed in its box and drawn from fonts.
 * The line tests work on the font's layout directly, with Read before Break, while the others make
 * a Text with NewText and look at its quads, one for each visible letter. Quads are read right
 * after a change, without a Step, so a text must lay itself out when asked; only a new window size
 * needs a frame.
 */
namespace Engine.Tests;

public sealed class TextTests : UiTest
{
    /// <summary>
    /// The room is counted in full-width letters, so 3 of them hold six Latin ones. No line begins
    /// with a comma or ends with an opening bracket, and words stay whole unless longer than a
    /// line. Longer sentences break between phrases, except where that costs a line: after "送信、" 13
    /// letters would remain for a room of 12, so "強" stays above.
    /// </summary>
    [TestCase("あいうえ", "あいう|え")]
    [TestCase("あいう、え", "あい|う、え")]
    [TestCase("あい「う」", "あい|「う」")]
    [TestCase("あい……", "あい|……")]
    [TestCase("あいLv10", "あい|Lv10")]
    [TestCase("abcde fg", "abcde|fg")]
    [TestCase("abcdefgh", "abcdef|gh")]
    [TestCase("あ  い\n\nう", "あ  い||う")]
    [TestCase("<b>あ</b><color=#f00>い</color>", "あい")]
    [TestCase("<x>&lt;b>", "<x><b>")]
    [TestCase("レベルが上がると全回復します。", "レベルが上がると|全回復します。", 13)]     // no "す。" alone
    [TestCase("受けるとき、自分の与えるダメージ＋20％", "受けるとき、自分の与える|ダメージ＋20％", 14)]
    [TestCase("あいうえおかきくけこさ「ダメージ」", "あいうえおかきくけこさ|「ダメージ」", 13)]
    [TestCase("あ、すんません。送信、強く押しすぎたっす。", "あ、すんません。送信、|強く押しすぎたっす。", 12)]
    [TestCase("あ、すんません。送信、強く押しすぎたっすよええは", "あ、すんません。送信、強|く押しすぎたっすよええは", 12)]     // two lines, not three
    [TestCase("木のきげんはわかるんです。", "木のきげんはわかるん|です。", 11)]
    [TestCase("できました", "でき|ました", 4)]
    [TestCase("できません", "でき|ません", 4)]
    [TestCase("あいうえおかきくけこさしすせ", "あいうえおかきくけこさしす|せ", 13)]
    public void Lines_break_where_a_reader_expects(string text, string lines, int letters = 3)
    {
        var layout = Host.Font.Layout;
        layout.Read(text, FontStyle.Normal, withTags: true);
        layout.Break(size: 20, spacing: 0, room: letters * 20);
        // Letters holds what is left without tags, and each line is a range of it whose End is not
        // included. An empty line shows as two bars in a row.
        var shown = layout.Lines.Select(line => string.Concat(layout.Letters[line.Start..line.End].Select(one => (char)one.Character)));
        Assert.That(string.Join('|', shown), Is.EqualTo(lines));
    }

    /// <summary>
    /// As markup the text has four letters, since "&amp;lt;" becomes one. Escaped, or with RichText
    /// off, each of its 26 characters is shown as typed.
    /// </summary>
    [Test]
    public void Tags_colour_their_stretch_but_not_in_a_players_text()
    {
        const string typed = "あ<color=red>い</color>う&lt;";
        var text = NewText(typed);
        Color32 white = Color.White, red = new(255, 0, 0);
        Assert.That(text.Quads.ToArray().Select(quad => quad.LowerLeft.Color), Is.EqualTo([white, red, white, white]));

        text.Value = TextMarkup.Escape(typed);
        Assert.That(text.Quads.Length, Is.EqualTo(typed.Length));
        (text.Value, text.RichText) = (typed, false);
        Assert.That(text.Quads.Length, Is.EqualTo(typed.Length));
    }

    /// <summary>
    /// The box reaches 50 from its middle and a letter is 20 wide, so a letter in a corner has its
    /// middle at 40.
    /// </summary>
    [TestCase(TextAlignment.UpperLeft, -40, 40)]
    [TestCase(TextAlignment.MiddleCenter, 0, 0)]
    [TestCase(TextAlignment.LowerRight, 40, -40)]
    public void A_letter_stands_where_the_alignment_says(TextAlignment alignment, float x, float y)
    {
        var text = NewText("あ");
        text.Alignment = alignment;
        var middle = (text.Quads[0].LowerLeft.Position + text.Quads[0].UpperRight.Position) / 2;
        Assert.That(Vector2.Distance(middle, new Vector2(x, y)), Is.LessThan(1.5));
    }

    [Test]
    public void A_long_text_shrinks_into_its_box_or_makes_it_grow()
    {
        var text = NewText(new string('あ', 30));
        Assert.That(text.FitsItsBox, Is.False);
        text.ShrinksToFit = true;
        Assert.That(text.FitsItsBox);

        text.GameObject.AddComponent<SizeFitter>().Fit();
        // Thirty letters at five to a line make six lines: five steps of 27 and one letter of 20.
        // The fitter reckons with the full font size, although the text had been shrunk to fit.
        Assert.That(text.GameObject.Size, Is.EqualTo(new Vector2(100, 5 * 27 + 20)));
    }

    [Test]
    public void A_larger_window_gets_finer_glyphs_in_the_same_place()
    {
        var text = NewText("あ");
        var before = text.Quads[0];
        Host.ScreenSize *= 2;
        Step();
        Assert.That(text.Quads[0].Texture!.Width, Is.GreaterThan(before.Texture!.Width * 1.5));
        Assert.That(Vector2.Distance(text.Quads[0].LowerLeft.Position, before.LowerLeft.Position), Is.LessThan(2));
    }

    [Test]
    public void The_installed_fonts_have_their_own_picture_for_every_kind_of_character()
    {
        // The search goes up from the folder of the built tests, so they must lie somewhere below
        // the one that holds content/fonts.
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "content/fonts"))) folder = folder.Parent!;
        var font = new Font(Shelf.OfFolder(Path.Combine(folder.FullName, "content/fonts")));

        // U+10FFFF is never a character, so its picture is the one a font shows for what it lacks.
        // A character with the same pixels has no picture of its own.
        var boxed = "あ漢ｱ０●―…ㇰㇿ｟｠○々彅".Where(character => Picture(character).SequenceEqual(Picture(0x10FFFF)));
        Assert.That(boxed, Is.Empty);
        Assert.That(Picture('漢', FontStyle.Bold), Is.Not.EqualTo(Picture('漢')));
        // The wide space moves the pen on by a full letter but has no texture, so Picture cannot
        // be used for it.
        Assert.That(font.GetCharacterInfo('　', 24), Is.EqualTo(new CharacterInfo(Advance: 24, default, Texture: null)));

        byte[] Picture(int character, FontStyle style = FontStyle.Normal) => font.GetCharacterInfo(character, 24, style).Texture!.Pixels;
    }

    /// <summary>
    /// At size 20 in a box of 100, five full-width letters fit on a line.
    /// </summary>
    private Text NewText(string value) =>
        new GameObject("Text", Screen) { Size = new Vector2(100) }.AddComponent(new Text { Value = value, FontSize = 20 });
}
