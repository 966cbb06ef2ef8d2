using VeskJ.UI;

namespace Game.Tests;

public class TimeTextTests
{
    [TestCase("2.05:00:00", "2日05時間", "あと53|00|00")]
    [TestCase("1.00:20:00", "1日", "あと24|20|00")]
    [TestCase("07:30:09", "07時間", "あと07|30|09")]
    [TestCase("00:00:59", "", "あと00|00|59")]
    [TestCase("00:00:00", "", "")]
    [TestCase("-1.02:00:00", "", "")]
    public void A_span_is_told_in_days_and_hours_or_counted_down(TimeSpan span, string rough, string countdown) =>
        Assert.That((Define.GetTimeSpanString(span), Define.GetSpanTime(span)), Is.EqualTo((rough, countdown)));

    [Test]
    public void Times_are_local_and_go_on_past_32_bits()
    {
        using var game = TestGame.Start();
        Assert.That(((long[])[0, -1, 1L << 32, long.MaxValue]).Select(Define.GetTime).Select(Define.GetTimeText), Is.EqualTo(
            ["1970年01月01日09時00分00秒", "1970年01月01日00時00分00秒", "2106年02月07日15時28分16秒", "9999年12月31日23時59分59秒"]));
        Assert.That(Define.GetTimeSpan(Time.UtcNow.ToUnixTimeSeconds() + (1L << 32)).TotalSeconds, Is.EqualTo(1L << 32).Within(1));
    }
}
