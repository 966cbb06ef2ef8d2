using System.Buffers;

namespace Engine;

/// <summary>Where a line of Japanese may break.</summary>
public static class LineRules
{
    /// <summary>Closing brackets, small kana, marks of repetition and length, punctuation.</summary>
    public static SearchValues<char> NotAtStart { get; } = SearchValues.Create(
        ")]）｝〕〉》」』】〙〗〟’”｠»ヽヾーァィゥェォッャュョヮヵヶぁぃぅぇぉっゃゅょゎゕゖㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ々〻‐゠–～！？?!‼⁇⁈⁉・、:;,。.");

    /// <summary>Opening brackets.</summary>
    public static SearchValues<char> NotAtEnd { get; } = SearchValues.Create("([（｛〔〈《「『【〘〖〝‘“｟«");

    /// <summary>Besides the two sets, Latin words, numbers, doubled dots or dashes and polite endings stay whole.</summary>
    internal static bool MayBreakBetween(int before, int after)
    {
        if (after <= char.MaxValue && NotAtStart.Contains((char)after)) return false;
        if (before <= char.MaxValue && NotAtEnd.Contains((char)before)) return false;
        if (before == after && after is '…' or '―') return false;
        if (IsPoliteEnding(before, after)) return false;
        return !(IsInWord(before) && IsInWord(after));
    }

    /// <summary>After a comma, a full stop, a pause or を, and where kanji or katakana follow hiragana.</summary>
    public static bool SeemsToBeginWord(int before, int after) =>
        MayBreakBetween(before, after)
        && (before is '、' or '。' or '！' or '？' or '…' or '　' or 'を'
            || (IsHiragana(before) && before is not ('お' or 'ご') && !IsHiragana(after) && after is not ('…' or '　')));

    /// <summary>As in です, でした, ます, ました and ません.</summary>
    public static bool IsPoliteEnding(int before, int after) =>
        (before, after) is ('で' or 'ま', 'す' or 'し') or ('ま', 'せ') or ('し', 'た') or ('せ', 'ん');

    internal static bool IsInKatakana(int before, int after) => IsKatakana(before) && IsKatakana(after);

    private static bool IsKatakana(int character) => character is (>= 'ァ' and <= 'ヺ') or 'ー';

    private static bool IsHiragana(int character) => character is >= 'ぁ' and <= 'ゖ';

    private static bool IsInWord(int character) => character is (> ' ' and < 0x7F) or (>= '０' and <= '９') or '％';
}
