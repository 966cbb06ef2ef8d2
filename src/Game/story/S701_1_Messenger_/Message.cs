using Vesk;

namespace Messenger;

/// <summary>One row of a chat: a bubble as wide as its text, a stamp, and beside them a face or the mark that it was read.</summary>
public sealed class Message : Component
{
    public const string CharacterPath = "2DCharacter/Character_sd/";
    public const string CharacterNameFormat = "minichr2d_{0:D4}";
    public const string StampPath = "2DStamp/";
    public const string StampNameFormat = "stamp_{0:D2}";

    private const float LongestReadDelay = 1.5f;

    public Image? sprite;

    /// <summary>Its pivot lies on the speaker's side, from where the row grows.</summary>
    public Image textBG = null!;

    /// <summary>As wide as a line may get.</summary>
    public Text text = null!;

    public Image stamp = null!;
    public Text? read;

    /// <summary>What the bubble is larger than its text.</summary>
    public Vector2 padding;

    public static string FaceName(int speakerID) => string.Format(CharacterNameFormat, speakerID);

    public static string StampName(int stampID) => string.Format(StampNameFormat, stampID);

    public void Init(MessageData data, AssetBundleLoader<Sprite> spriteLoader)
    {
        (GameObject.LocalPosition, GameObject.LocalScale) = (Vector3.Zero, Vector3.One);
        sprite?.Sprite = spriteLoader.Get(FaceName(data.Speaker.ID));
        textBG.GameObject.SetActive(data.Lines != null);
        text.Value = data.Lines;
        stamp.GameObject.SetActive(data.StampID != null);
        if (data.StampID is { } stampID) stamp.Sprite = spriteLoader.Get(StampName(stampID));
        LayOut();
    }

    public void SetActive()
    {
        GameObject.SetActive(true);
        if (read != null) StartTask(MarkAsRead(read));
    }

    private static IEnumerator MarkAsRead(Text mark)
    {
        yield return Wait.Seconds(Chance.Between(0, LongestReadDelay));
        mark.GameObject.SetActive(true);
    }

    private void LayOut()
    {
        var (words, bubble) = (text.GameObject, textBG.GameObject);
        // Two lines share their text evenly, so that no letter stands alone on the second.
        var width = text.PreferredWidth <= words.Size.X ? text.PreferredWidth : text.PreferredWidth / 2 + 2 * text.FontSize;
        words.Size = words.Size with { X = MathF.Min(words.Size.X, width) };
        words.Size = words.Size with { Y = text.PreferredHeight };
        bubble.Size = words.Size + padding;

        var (edge, outwards) = (bubble.LocalPosition.X, bubble.Pivot.X == 0 ? 1 : -1);
        if (bubble.ActiveSelf) edge += outwards * bubble.Size.X;
        if (stamp.GameObject.ActiveSelf) Append(stamp.GameObject);
        if (read != null) Append(read.GameObject);

        void Append(GameObject part)
        {
            part.LocalPosition = part.LocalPosition with { X = edge + outwards * part.Size.X / 2 };
            edge += outwards * part.Size.X;
        }
    }
}
