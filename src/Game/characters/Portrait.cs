/// <summary>The names under which the characters' flat pictures are loaded. They are built in.</summary>
public static class Portrait
{
    /// <summary>The head, 128×128.</summary>
    public static string Face(int characterID) => $"2DCharacter/Character_sd/minichr2d_{characterID:0000}";

    /// <summary>The face, for the rows of a list.</summary>
    public static string Small(int characterID) => $"2DCharacter/Character_s/chara_s_{characterID:000}";

    /// <summary>From head to foot, 512×640.</summary>
    public static string Whole(int characterID) => $"2DCharacter/Character/chara_ll_{characterID:000}";

    /// <summary>Head and shoulders, 256×256.</summary>
    public static string Bust(int characterID) => $"2DCharacter/Character_battle/chara_battle_{characterID:000}";

    /// <summary>Down to the hips, 512×640.</summary>
    public static string Large(int characterID) => $"2DCharacter/Character_l/chara_l_{characterID:0000}";
}
