// The figures: how they are built, where they stand, and how they wait for their turn.
public sealed partial class Battle
{
    /// <summary>Fights with empty hands: her watch is only for stories.</summary>
    private const int Unarmed = 101;

    /// <summary>The roots of the two sides. They leave the field in the course of a battle, so nothing may hang below them.</summary>
    public GameObject friend = null!;

    /// <inheritdoc cref="friend"/>
    public GameObject enemy = null!;

    public GameObject pos_friend = null!;
    public GameObject pos_enemy = null!;

    /// <summary>What every figure gets for the field: a shadow, and the effects of its motions.</summary>
    public BattleEffectMgr fighterKit = null!;

    /// <summary>By the slots of the party; the fifth is the helper's.</summary>
    private readonly VeskCharacterController?[] friendModel = new VeskCharacterController?[5];

    private VeskCharacterController? enemyModel;

    /// <summary>Figures and effect archives: how many were asked for, and how many have ended.</summary>
    private int abQue;

    /// <inheritdoc cref="abQue"/>
    private int currentAbQue;

    private bool lacksFigure;

    /// <summary>The first of the party, who stays for the ending.</summary>
    private VeskCharacterController? Leader => Array.Find(friendModel, model => model != null);

    public void SetDefaultMotion(VeskCharacterController character)
    {
        var id = character.characterID;
        character.SetMotion(id is 1 or >= StandardEnemy ? "motion_act_00030" : $"motion_pos_{id * 10 + 20000:00000}", 0);
        LookAt(character, (character == enemyModel ? pos_friend : pos_enemy).Position);
        ShowWeapon(character);
    }

    private static void LookAt(VeskCharacterController character, Vector3 target)
    {
        character.GameObject.Angles = Angles.Facing(target - character.GameObject.Position);
        character.SetIKTarget(target with { Y = 0 });
        character.SetIK(headWeight: 1, bodyWeight: 0);
    }

    private static void ShowWeapon(VeskCharacterController character) => character.SetWeaponFade(character.characterID != Unarmed);

    private static void Remove(VeskCharacterController? character) => character?.GameObject.DestroyNow();

    private void LoadEffects()
    {
        foreach (var (slot, member) in btlResult.ally.Take(friendModel.Length).Index())
        {
            if (member.character_id != 0) Build(member.character_id, model => LoadFriendDone(model, slot));
        }

        Build(enemyID, LoadEnemyDone);
        abQue += 2;
        AssetBundleManager.LoadAssetBundle(HitByParty, OnAssetBundleLoad);
        AssetBundleManager.LoadAssetBundle(HitByEnemy, OnAssetBundleLoad);
    }

    private void Build(int id, Action<GameObject> onBuilt)
    {
        // 16 and 17 are one person, who has one pin.
        int[]? pin = id switch { 17 => [16], < StandardEnemy => [id], _ => null };
        abQue++;
        VeskCharacterManager.Instance.BuildCharacter(id, i_CostumeID: 0, pin, i_HairID: 0, model =>
        {
            currentAbQue++;
            if (model == null) lacksFigure = true;
            else if (IsLeft) model.DestroyNow();
            else onBuilt(model);
        });
    }

    private void LoadFriendDone(GameObject model, int slot)
    {
        SetDefaultMotion(friendModel[slot] = Place(model, pos_friend));
        model.SetActive(false);
    }

    private void LoadEnemyDone(GameObject model) => SetDefaultMotion(enemyModel = Place(model, pos_enemy));

    /// <summary>A battle can do without its flowers.</summary>
    private void OnAssetBundleLoad(bool isSuccess, string? error)
    {
        currentAbQue++;
        if (!isSuccess) Log.Error($"{error}");
    }

    private VeskCharacterController Place(GameObject model, GameObject marker)
    {
        (model.Position, model.Rotation, model.WorldScale) = (marker.Position, marker.Rotation, marker.WorldScale);
        var effects = fighterKit.GameObject.Copy(model).GetComponent<BattleEffectMgr>();
        model.GetComponentBelow<Animator>()?.GameObject.AddComponent(new BattleAnimation { effectMgr = effects });

        var character = model.GetComponent<VeskCharacterController>()!;
        character.SetCameraMode(isPers: true);
        return character;
    }

    /// <summary>Figures hang on a resident layer, and would outlive the scene.</summary>
    private void DestroyFighters(VeskCharacterController? but = null)
    {
        foreach (var character in friendModel.Append(enemyModel).Where(character => character != but)) Remove(character);
    }
}
