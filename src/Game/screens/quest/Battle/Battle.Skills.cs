// Before the first blow, a band shows the party, and each skill that takes part is called out.
public sealed partial class Battle
{
    public GameObject skillGroup = null!;

    /// <summary>One frame for each slot of the party, hidden until it gets its portrait.</summary>
    public GameObject[] skillCharacter = [];

    /// <summary>
    /// Indexed by the same slot as the frames, so it needs an entry for each slot that can announce
    /// a skill.
    /// </summary>
    public Text[] skillText = [];
    public GameObject skillEffect = null!;
    public Text atkText = null!;
    public Text atkTextE = null!;

    private void SetUpSkills()
    {
        foreach (var (member, frame) in btlResult.ally.Zip(skillCharacter))
        {
            // An empty slot or an id above 100 leaves its frame hidden, while the others keep
            // their places.
            if (member.character_id is 0 or > 100) continue;
            frame.SetActive(true);
            frame.GetComponentBelow<RawImage>()?.Texture = GetResourceTexture(Portrait.Face(member.character_id));
        }

        ClearSkillTexts();
    }

    private IEnumerator AnnounceSkills()
    {
        atkText.Value = $"味方総ATK {btlResult.ally.Sum(member => member.total_atk)}";
        // A value that is missing, unreadable or negative is shown as 0.
        atkTextE.Value = $"敵総ATK {NumberOf(btlResult.enemy.atk) ?? 0}";
        yield return Wait.Seconds(2);

        foreach (var (slot, member) in btlResult.ally.Take(skillCharacter.Length).Index())
        {
            foreach (var skill in (member.main_skills ?? []).Where(skill => skill.is_available == 1))
            {
                // Takes the frame's place but keeps the template's own depth.
                ShowEffect(skillEffect, skillCharacter[slot].Position with { Z = skillEffect.Position.Z });
                // Only one name stands at a time. Each skill holds for 1.5 seconds, so three of
                // them make this last 6.5 with the opening wait.
                ClearSkillTexts();
                skillText[slot].Value = skill.master_skill.name;
                Tween.Punch(skillCharacter[slot], new Vector3(0, 0.1f, 0), seconds: 1.2f);
                yield return Wait.Seconds(1.5f);
            }
        }

        // EndScene hides the band as well, since a replay stopped midway never gets here.
        skillGroup.SetActive(false);
    }

    private void ClearSkillTexts()
    {
        foreach (var text in skillText) text.Value = "";
    }
}
