/*
 * Copies ten strings out of a character's master data, or takes them directly from a caller, and
 * writes each to its own tagged text field of a view through ShowOn.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>What every profile says about a person. Its template parts are profile_name and profile_facts.</summary>
public record ProfileTexts(
    string name, string ruby, string cv, string school, string age, string birth, string star, string blood, string height, string job)
{
    /// <summary>
    /// The prefixes follow no single pattern (Txt_, TXT_ or none), so a tag can't be worked out
    /// from its neighbours.
    /// </summary>
    public const string TAG_TXT_CHARA_NAME = "Txt_CharaName";
    public const string TAG_TXT_CHARA_NAME_RUBY = "Txt_CharaNameRuby";
    public const string TAG_TXT_CV = "TXT_CV";
    public const string TAG_TXT_SCHOOL = "TXT_School";
    public const string TAG_TXT_AGE = "Age";
    public const string TAG_TXT_BIRTH = "BirthDay";
    public const string TAG_TXT_STAR = "Star";
    public const string TAG_TXT_BLOOD = "BloodType";
    public const string TAG_TXT_HEIGHT = "Height";
    public const string TAG_TXT_JOB = "Job";

    /// <summary>
    /// Arguments match by position and all are strings, so two swapped ones would still compile and
    /// show under the wrong tags. Some names differ on the way: belong becomes school, and size
    /// becomes height, which ends up under "Height".
    /// </summary>
    public ProfileTexts(MasterData.Characters person) : this(
        person.name, person.phonetic, person.cv, person.belong, person.age,
        person.birth, person.constellation, person.bloodtype, person.size, person.job)
    {
    }

    /// <summary>
    /// Writes all ten fields on each call, so a view used for one person before keeps none of these
    /// texts from them.
    /// </summary>
    public void ShowOn(TagManager view)
    {
        view.SetText("Text", TAG_TXT_CHARA_NAME, name);
        view.SetText("Text", TAG_TXT_CHARA_NAME_RUBY, ruby);
        view.SetText("Text", TAG_TXT_CV, cv);
        view.SetText("Text", TAG_TXT_SCHOOL, school);
        view.SetText("Text", TAG_TXT_AGE, age);
        view.SetText("Text", TAG_TXT_BIRTH, birth);
        view.SetText("Text", TAG_TXT_STAR, star);
        view.SetText("Text", TAG_TXT_BLOOD, blood);
        view.SetText("Text", TAG_TXT_HEIGHT, height);
        view.SetText("Text", TAG_TXT_JOB, job);
    }
}
