using ZevLib.SpriteStudioEngine.KeyFormat;
using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.Define;
using static ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer;

namespace Game.Tests;

public class KeyTests
{
    [TestCase("", 5, -1)]
    [TestCase("10:7", 0, 7)]
    [TestCase("10:0 20:100", 3, 0)]
    [TestCase("10:0 20:100", 15.9f, 50)]            // only whole frames count
    [TestCase("10:0 20:100", 19.99f, 90)]
    [TestCase("10:0 20:100", 20, 100)]
    [TestCase("10:0 20:100 30:0", 21, 90)]
    [TestCase("10:0 10.5:100", 10.4f, 0)]
    [TestCase("10.7:0 20:100", 15.5f, 50)]
    [TestCase("10:1 10:50 15:100", 10, 50)]         // of two keys at one frame the second leads on
    public void A_value_comes_from_the_keys_around_the_frame(string keys, float frame, float value) =>
        Assert.That(Keys(keys).ValueAt(frame, otherwise: -1), Is.EqualTo(value).Within(0.001));

    [TestCase(INTER_KIND.NON, 5, 0, 0, 0, 0, 0)]
    [TestCase(INTER_KIND.ACCELERATE, 5, 0, 0, 0, 0, 25)]
    [TestCase(INTER_KIND.DECELERATE, 5, 0, 0, 0, 0, 75)]
    [TestCase(INTER_KIND.HERMITE, 2, 0, 0, 0, 100, 10.4f)]      // flat at both ends
    [TestCase(INTER_KIND.HERMITE, 5, 0, 80, 0, 60, 65)]
    [TestCase(INTER_KIND.BEZIER, 0, 3, 90, -3, 0, 0.5264f)]     // eight halvings end at 1/512, not at 0
    [TestCase(INTER_KIND.BEZIER, 5, 3, 90, -3, 0, 83.9106f)]
    [TestCase((INTER_KIND)9, 5, 0, 0, 0, 0, 0)]
    public void Curves_lead_from_0_to_100_in_ten_frames(INTER_KIND kind, float frame, float x, float y, float z, float w, float value) =>
        Assert.That(Interpolation.ValueGetFloat(kind, frame, 0, 0, 10, 100, new Vector4(x, y, z, w)), Is.EqualTo(value).Within(0.01));

    [TestCase("", 0, true)]
    [TestCase("10:0", 9.9f, true)]
    [TestCase("10:0", 10, false)]
    [TestCase("0:0 5:1 8:0", 7.9f, true)]
    [TestCase("0:0 5:1 8:0", 8, false)]
    public void A_part_is_hidden_until_a_key_shows_it(string keys, float frame, bool hidden)
    {
        var hideKeys = Array.ConvertAll(Keys(keys), key => new BoolKey { frame = key.frame, value = key.value == 1 });
        Assert.That(hideKeys.IsHiddenAt(frame), Is.EqualTo(hidden));
    }

    [Test]
    public void A_blend_mixes_colour_and_rate_and_keeps_the_first_kind()
    {
        BlendKey[] keys =
        [
            new() { ipType = INTER_KIND.LINEAR, blendType = BLEND_TYPE.ADD, color = new Color(1, 0, 0) },
            new() { frame = 4, blendType = BLEND_TYPE.SUB, color = new Color(0, 0, 1), rate = 1 },
        ];
        Assert.That(keys.TintAt(1, default), Is.EqualTo(new Tint(Blend.Add, new Color(0.75f, 0, 0.25f), 0.25f)));
    }

    [Test]
    public void Merging_adds_or_replaces_only_what_the_mask_names()
    {
        var source = new AttrKeyData { _posXList = Keys("2:0"), _opacityList = Keys("2:0"), _hideList = [new BoolKey()] };
        var added = new AttrKeyData { _posXList = Keys("5:0"), _opacityList = Keys("5:0") };
        var replaced = added.Clone();
        added.Marge(source, ATTR.POS);
        replaced.Override(source, ATTR.POS);

        Assert.That(added._posXList.Select(key => key.frame), Is.EqualTo(new[] { 2, 5 }));
        Assert.That(replaced._posXList.Select(key => key.frame), Is.EqualTo(new[] { 2 }));
        foreach (var keys in new[] { added, replaced })
            Assert.That((keys._opacityList.Single().frame, keys._hideList.Length), Is.EqualTo((5f, 1)));
    }

    [Test]
    public void Unknown_words_mean_mix_and_linear() => Assert.That(
        (GetBlendType("Sub"), GetBlendType(""), GetInterKind("acceleration"), GetInterKind("x")),
        Is.EqualTo((BLEND_TYPE.SUB, BLEND_TYPE.MIX, INTER_KIND.ACCELERATE, INTER_KIND.LINEAR)));

    private static FloatKey[] Keys(string text) =>
    [
        .. from key in text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
           let numbers = Array.ConvertAll(key.Split(':'), float.Parse)
           select new FloatKey { frame = numbers[0], value = numbers[1], ipType = INTER_KIND.LINEAR },
    ];
}
