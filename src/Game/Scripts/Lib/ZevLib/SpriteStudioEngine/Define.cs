namespace ZevLib.SpriteStudioEngine;

/// <summary>The words and constants of the animation data.</summary>
public static class Define
{
    public const int BLEND_TYPE_LENGTH = 4;
    public const string PATH_SHADER = "Assets/Scripts/Lib/ZevLib/SpriteStudioEngine/Shader/";
    public const string PATH_ASSET_TO_RESOURCE = "Assets/Resources/";
    public const string BUTTON_ANIMATION_DEFAULT = "defalt";
    public const string BUTTON_ANIMATION_OFF = "off";
    public const string BUTTON_ANIMATION_PUSH = "on";

    public static readonly string[] STR_BLEND_TABLE = ["MIX", "MUL", "ADD", "SUB"];
    public static readonly string[] Str_Blend_Table = ["Mix", "Mul", "Add", "Sub"];
    public static readonly string[] str_blend_table = ["mix", "mul", "add", "sub"];
    public static readonly string[] str_inter_kind_table = ["non", "linear", "hermite", "bezier", "acceleration", "deceleration"];

    /// <summary>How a value goes from one key to the next.</summary>
    public enum INTER_KIND { NON, LINEAR, HERMITE, BEZIER, ACCELERATE, DECELERATE }

    /// <summary>How a colour is blended into a part's picture.</summary>
    public enum BLEND_TYPE { MIX = Blend.Mix, MUL = Blend.Multiply, ADD = Blend.Add, SUB = Blend.Subtract }

    /// <summary>An unknown word gives <see cref="BLEND_TYPE.MIX"/>.</summary>
    public static BLEND_TYPE GetBlendType(string word)
    {
        foreach (var table in (ReadOnlySpan<string[]>)[STR_BLEND_TABLE, Str_Blend_Table, str_blend_table])
        {
            if (table.IndexOf(word) is >= 0 and var index) return (BLEND_TYPE)index;
        }

        return BLEND_TYPE.MIX;
    }

    /// <summary>An unknown word gives <see cref="INTER_KIND.LINEAR"/>.</summary>
    public static INTER_KIND GetInterKind(string word) =>
        str_inter_kind_table.IndexOf(word) is >= 0 and var index ? (INTER_KIND)index : INTER_KIND.LINEAR;

    /// <summary>Stretches a rectangle over its whole parent.</summary>
    public static void SetupAnchorFree(GameObject? rect)
    {
        if (rect != null) rect.Stretch();
    }

    /// <summary>Lays a clear sheet behind all parts of a template, so that nothing under it can be pressed.</summary>
    public static void AddFilter(GameObject root)
    {
        var filter = new GameObject("filter", root) { Layer = root.Layer, SiblingIndex = 0 };
        filter.AddComponent<Image>().Color = Color.Clear;
        filter.Stretch();
    }
}
