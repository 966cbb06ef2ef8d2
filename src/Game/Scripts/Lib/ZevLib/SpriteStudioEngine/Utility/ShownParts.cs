namespace ZevLib.SpriteStudioEngine.Utility;

/// <summary>Finds and reads the parts that are on, as tests and scripts name them: <c>Text/Title</c> or <c>BT_HELP</c>.</summary>
/// <remarks>The engine's standard buttons go by the name of their object.</remarks>
public static class ShownParts
{
    /// <summary>In tree order, so the rows of a list come from first to last.</summary>
    public static List<GameObject> FindAll(string name) =>
        Host.Current.World.FindComponents<Component>()
            .Where(component => NameOf(component) == name)
            .Select(component => component.GameObject)
            .Distinct()
            .ToList();

    /// <summary>The first text, number or slider value on a part or below it; for cells, the number that code chose.</summary>
    public static string Read(GameObject part) =>
        part.GetComponentsBelow<Component>().Select(Says).FirstOrDefault(text => text is not null) ?? "";

    /// <summary>Null for a component that gives its part no name.</summary>
    public static string? NameOf(Component component) => component switch
    {
        SpriteStudioEngineCustomTag tag => $"{tag.TagType}/{tag.TagName}",
        SpriteStudioEngineCustomButton button => button.ButtonName,
        SpriteStudioEngineCustomFrameCellTag cells => cells.TagName,
        Button standard => standard.GameObject.Name,
        _ => null,
    };

    private static string? Says(Component component) => component switch
    {
        InputField field => field.Label?.Value,
        Text text => text.Value,
        ScenarioWriter.Brelk.Components.ScenarioWriterText speech => speech.Text,
        SpriteStudioEngineCustomImageText digits => digits.text,
        Slider slider => $"{slider.Value:0.###}",
        SpriteStudioEngineCustomFrameCellTag cells => $"{cells.GetComponent<SpriteStudioEnginePlayer>()?.imageForceCellIdx}",
        _ => null,
    };
}
