using System.Text;
using LocalData;
using Localdata;

namespace Game.Tests;

public sealed class SaveDataTests : NetworkTest
{
    [Test]
    public void Everything_in_a_set_comes_back_after_a_restart_and_asking_for_it_drops_no_change()
    {
        LocalDataUtilty.LoadDataSet(0).SetMiniTutorial("home");
        Session.SetPartyData([5, 6, 7, 8], 0);
        Session.SetPartyData([1, 2, 3], 0);
        Session.SetEquipData(5, 11, 12, 0);
        var set = LocalDataUtilty.LoadDataSet(0);
        set.GetReadSelections("story/1").Add("はい");
        set.GetCostume(5).CameraPos = new Vector3(1, 2, 3);
        set.option.SetCharaData(set.option.GetCharaData(16).charaID, voiceOn: false);
        Session.SetOptionData(set.option);
        Session.SaveLocaldata();
        var saved = Json.Write(set);

        Restart();
        set = LocalDataUtilty.LoadDataSet(0);
        Assert.That(Json.Write(set), Is.EqualTo(saved).And.Contains("\"CameraPosY\":2").And.Contains("[5,6,7,8]"));
        Assert.That((set.IsMiniTuroeial("home"), set.isTeamEquip(12), LocalDataUtilty.CheckPlayVoice(17)), Is.EqualTo((true, true, false)));
        Assert.That(Session.dataset!.Select(team => team.teamName), Is.EqualTo(["Team A", "Team A", "Team B", "Team C"]));
    }

    /// <summary>A member that is renamed would leave players without their badges, clothes and settings.</summary>
    [Test]
    public void A_save_is_read_by_the_names_that_it_has_always_had()
    {
        var saved = """
            [{"teamName":"mine","party":{"character_ids":[5,6,7,8]},
            "costume":[{"charaID":5,"costumeID":2,"accessoryDict":{"hat":3},"VoiceID":4,"MotionID":6,"FacialID":7,"CameraID":8,"BackGroundID":9,
            "CameraPosX":1,"CameraPosY":2,"CameraPosZ":3,"CameraRotateX":4,"CameraRotateY":5,"CameraRotateZ":6,"CameraRotateW":7,
            "ModelRotateX":1,"ModelRotateY":2,"ModelRotateZ":3,"ModelRotateW":4,"CameraParse":0.25}],
            "readSelectionNode":{"story/1":["はい"]},
            "option":{"BGMVolme":1,"SEVolume":2,"VoiceVlome":4,"Push":false,"charaData":[{"charaID":5,"VoiceON":false}]},
            "equip":[{"character_id":5,"main_badge":11,"sub_badge":12}],"miniTutorial":{"home":true}}]
            """.ReplaceLineEndings("");
        Preferences.Current.SetString("localdata", Convert.ToBase64String(Encoding.UTF8.GetBytes(saved)));
        Session.LoadLocaldata();
        Assert.That(Json.Write(Session.dataset!), Is.EqualTo(saved));
    }

    [Test]
    public void Copies_share_nothing_with_the_saved_set()
    {
        var view = new ViewCostume { charaID = 5, accessoryDict = { ["hat"] = 1 } };
        Session.SetCostumeData(5, view);
        Session.SetEquipData(5, 11, 12, 0);
        var set = Session.GetDataSet(0);
        var draft = set.Copy();
        Session.SetEquipData(draft.equip, 1);

        view.SetAccessory("hat", 2);
        draft.equip[0].main_badge = 99;
        Assert.That(set.GetCostume(5).accessoryDict["hat"], Is.EqualTo(1));
        Assert.That((set.isEquip(99), Session.GetDataSet(1).isEquip(99)), Is.EqualTo((false, false)));
    }

    [Test]
    public void A_save_that_is_cut_off_on_the_disk_leaves_the_save_before()
    {
        var path = Game.Host.Files.PathOf(Preferences.FileName);
        Session.SetTeamName("before", 1);
        Session.SaveLocaldata();
        Game.Step();
        var before = File.ReadAllBytes(path);
        Session.SetTeamName("after", 1);
        Session.SaveLocaldata();
        Game.Step();
        var after = File.ReadAllBytes(path);

        // Even a disk that keeps the swap and loses the bytes must not cost more.
        foreach (var length in new[] { 0, after.Length / 2, after.Length - 1 })
        {
            Restart(meanwhile: () =>
            {
                File.WriteAllBytes(path + ".bak", before);
                File.WriteAllBytes(path + ".new", after[..length]);
                File.WriteAllBytes(path, after[..length]);
            });
            Assert.That(LocalDataUtilty.LoadDataSet(1).teamName, Is.EqualTo("before"));
        }
    }

    [Test]
    public void An_unreadable_entry_is_set_aside_and_the_sets_in_memory_stay()
    {
        Session.SetTeamName("mine", 2);
        Preferences.Current.SetString("localdata", "???");
        Session.LoadLocaldata();
        Game.Step();
        Assert.That(Session.GetDataSet(2).teamName, Is.EqualTo("mine"));
        Assert.That(File.ReadAllText(Game.Host.Files.PathOf("localdata.broken")), Is.EqualTo("???"));
    }

    [Test]
    public void Read_flags_are_kept_by_character_and_a_damaged_file_counts_as_new()
    {
        var damaged = AdventureAlready.GetFileName(101);
        File.WriteAllBytes(damaged, [40, (byte)'{']);
        var flags = AdventureAlready.Load(5);
        flags.SetCheck("s1");
        flags.SetView("never played");
        AdventureAlready.Save(flags);
        Assert.That(AdventureAlready.Load(5).IsCheck("s1"), "It is there before the disk has it.");

        Restart();
        const string json = """{"_m_charaID":5,"_m_table":{"s1":false}}""";
        Assert.That(File.ReadAllText(Game.Host.Files.PathOf("AdventureAlready_005.dat")), Does.StartWith((char)json.Length + json));
        Assert.That((AdventureAlready.Load(101)._m_table.Count, File.Exists(damaged + ".broken")), Is.EqualTo((0, true)));

        AdventureAlready.AllDelete();
        Restart();
        Assert.That(AdventureAlready.Load(5).IsCheck("s1"), Is.False);
    }

    [TestCase(1, 2, 1, 2, 30)]
    [TestCase(2, 2, 2, 0, 20)]      // a badge in both slots counts once
    [TestCase(9, 1, 0, 1, 10)]      // 9 was sold
    public void A_member_is_as_strong_as_the_equipped_badges_that_are_still_owned(int main, int sub, int isMain, int isSub, int attack)
    {
        List<Packdata.Badge> badges = [Badge(1), Badge(2)];
        var character = new Packdata.Character { db_character = new() { character_id = 5 }, master_character = new() { id = 5 } };
        Session.SetEquipData(5, main, sub, 0);

        var member = ParamUtility.GetComblineCharaData(character, badges, Session.GetDataSet(0));
        Assert.That((member.main_badge_id, member.sub_badge_id, member.total_atk), Is.EqualTo((isMain, isSub, attack)));
        ParamUtility.SetFirstLoaclData(5, badges);
        Assert.That(Session.GetDataSet(0).GetEquip(5)!.main_badge, Is.EqualTo(isMain));

        static Packdata.Badge Badge(int id) =>
            new() { db_badge = new() { item_id = id }, master_badge = new() { id = (uint)id }, status = new() { atk = 10 * id } };
    }
}
