using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.KeyFormat;

namespace Game.Tests;

public sealed class TextControlTests : ControlTest
{
    [TestCase("12345", TextAlignment.UpperCenter, -1, "-30 -10 10 30", 15)]
    [TestCase("12345", TextAlignment.UpperLeft, 14, "7 21 35 49", 15)]
    [TestCase("12345", TextAlignment.LowerRight, -1, "-70 -50 -30 -10", -15)]
    [TestCase("1_23", TextAlignment.UpperRight, 20, "-62 -46 -30 -10", 15)]     // a comma takes less room
    public void Picture_digits_stand_where_their_alignment_says(string text, TextAlignment alignment, float margin, string xs, float y)
    {
        var digits = Show("digits ImageText/N max=4").GetComponent<SpriteStudioEngineCustomImageText>("ImageText", "N")!;
        (digits.GameObject.Size, digits.alignment, digits.text) = (new Vector2(20, 30), alignment, text);

        digits.SetMargin(margin);

        Assert.That(string.Join(' ', digits.imageTable.Select(slot => slot.LocalPosition.X)), Is.EqualTo(xs));
        Assert.That(digits.imageTable.Select(slot => slot.LocalPosition.Y), Is.All.EqualTo(y));
    }

    [TestCase("1_234", 5)]
    [TestCase("あと01|05", 7)]
    [TestCase("1?2", 2)]    // a character without a picture leaves a gap
    [TestCase("", 0)]
    public void Picture_digits_show_a_picture_of_its_own_for_each_known_character(string text, int pictures)
    {
        var view = Show("digits ImageText/N max=8 \"88888888\"");

        view.SetImageText("ImageText", "N", text);
        game.Step();

        var shown = view.GetGameObject("ImageText", "N")!.GetComponentsBelow<Image>().FindAll(image => image.IsActive);
        Assert.That(shown, Has.Count.EqualTo(pictures));
        Assert.That(shown.Select(image => image.Sprite).ToHashSet(), Has.Count.EqualTo(text.Except("?").Count()).And.No.Member(null));
    }

    [Test]
    public void A_style_sets_the_colour_and_switches_the_outline()
    {
        var view = Show("""
            text Text/T Select=card "あ"
              + CircleOutLine
            """);
        var text = view.GetComponent<SpriteStudioEngineCustomText>("Text", "T")!;
        text.ExportAddFont("ON", new() { _m_color = Color.Black, _m_outlineFlag = true, _m_outline = new Vector2(-3, 2) });

        view.SetTextFont("Text", "T", "ON");
        view.SetTextFont("Text", "T", "unknown");
        Assert.That(text.Color, Is.EqualTo(Color.Black));
        Assert.That(text.Quads.Length, Is.EqualTo(9));
        Assert.That(text.Quads[0].LowerLeft.Position - text.Quads[8].LowerLeft.Position, Is.EqualTo(new Vector2(3, 0)));

        view.SetTextFont("Text", "T", "");
        Assert.That(text.Quads.Length, Is.EqualTo(1));
    }

    [Test]
    public void A_label_takes_the_colour_of_the_cell_that_an_event_key_chooses()
    {
        var button = Show("button BT_A look=answer \"はい\"").GetButtonGameObject("BT_A")!;
        var label = button.GetComponentBelow<Text>()!;
        Assert.That(label.Color, Is.EqualTo(Color.White));

        new EventUserKey { func = "SetCellFrame", param = "menu_qs=1" }.CallFunc(button.GetComponent<SpriteStudioEnginePlayer>()!);
        game.Step();

        Assert.That(button.GetComponent<Image>()!.Sprite!.Texture.Name, Is.EqualTo("ui_button_plain"));
        Assert.That((Color32)label.Color, Is.EqualTo(new Color32(0x35, 0x32, 0x4A)));
    }

    [TestCase(true, 0.5f, 0.25f)]
    [TestCase(false, 0, 0.5f)]      // an invisible picture leaves what is below it alone
    public void Pictures_and_texts_fade_with_their_part_and_the_picture_above(bool visible, float outer, float inner)
    {
        var view = Show("""
            image Image/Outer picture=$ui_card opacity=0.5
              raw RawImage/Inner
              text Text/Inner "a"
            """);

        view.SetVisible("Image", "Outer", visible);
        game.Step();

        var graphics = view.GetRootObject()!.GetComponentsBelow<Graphic>();
        Assert.That(graphics.Select(graphic => graphic.Alpha), Is.EqualTo([outer, inner, inner]));
    }

    [Test]
    public void A_name_is_composed_deleted_by_whole_characters_and_cut_at_its_limit()
    {
        var view = Show("input INPUT/Name");
        view.SetInputFieldTextMax("INPUT", "Name", 4);
        view.SetInputFieldDefaultText("INPUT", "Name", "は𠮷");
        game.Click(160, 0);

        game.Host.Input.Hit(Key.Backspace);
        game.Host.Input.Compose("る");
        game.Step();
        Assert.That((game.Read("INPUT/Name"), view.GetInputFieldText("INPUT", "Name")), Is.EqualTo(("はる", "は")));

        game.Host.Input.Type("るかぜさん");
        game.Step();
        Assert.That(view.GetInputFieldText("INPUT", "Name"), Is.EqualTo("はるかぜ"));
    }

    [Test]
    public void A_caret_stick_shifts_the_caret_only_once()
    {
        var field = Show("""
            input INPUT/Name
              + SpriteStudioEngineCustomInputFieldCaretStick rightFix=2
            """).GetGameObject("INPUT", "Name")!;

        foreach (var y in (int[])[0, 200, 0]) game.Click(0, y);

        Assert.That(field.FindChild("Name Input Caret")!.AnchoredPosition, Is.EqualTo(new Vector2(2, 9)));
    }
}
