namespace Game.Tests;

public class StorageManagerTests
{
    [Test]
    public void A_record_comes_back_and_an_entry_that_is_absent_or_damaged_gives_nothing()
    {
        using var game = TestGame.Start();
        StorageManager.SaveToPlayerPrefs("kept", new Localdata.OptionData { SEVolume = 1 });
        Preferences.Current.SetString("damaged", "?");
        string[] keys = ["kept", "absent", "damaged"];
        var volumes = keys.Select(key => StorageManager.LoadFromPlayerPrefs<Localdata.OptionData>(key)?.SEVolume);
        Assert.That(volumes, Is.EqualTo(new int?[] { 1, null, null }));
    }
}
