/*
 * Keeps a shader's name and a list of named records, each with room for a number, a colour, a
 * texture, an offset and a scale at once. Setters go through Writable, which adds a record the
 * first time a name is written. Getters go through Find and fall back to a default when no record
 * has the name, so reading never changes the list.
 */
namespace Engine;

/// <summary>A shader of the renderer's fixed table, and values for its properties. One that the shader lacks does nothing.</summary>
/// <remarks>Copies of a template share it: whoever writes to one takes a <see cref="Copy"/> first.</remarks>
public sealed class Material : Asset
{
    [Stored] public string Shader { get; set; } = "";

    [Stored] internal List<Property> Properties { get; set; } = [];

    /// <summary>
    /// Each record is cloned, so later writes to the copy do not reach this material; the textures
    /// they refer to stay shared.
    /// </summary>
    public Material Copy() => new() { Name = Name, Shader = Shader, Properties = Properties.ConvertAll(property => property with { }) };

    public void SetFloat(string name, float value) => Writable(name).Number = value;

    public void SetColor(string name, Color value) => Writable(name).Color = value;

    public void SetTexture(string name, Texture? value) => Writable(name).Texture = value;

    public void SetTextureOffset(string name, Vector2 value) => Writable(name).Offset = value;

    public void SetTextureScale(string name, Vector2 value) => Writable(name).Scale = value;

    /// <summary>
    /// The fallback serves only a missing name: once SetColor has made a record for "_Fade",
    /// GetFloat("_Fade", 1) returns that record's 0, not 1.
    /// </summary>
    public float GetFloat(string name, float otherwise = 0) => Find(name)?.Number ?? otherwise;

    public Color GetColor(string name, Color otherwise = default) => Find(name)?.Color ?? otherwise;

    public Texture? GetTexture(string name) => Find(name)?.Texture;

    public Vector2 GetTextureOffset(string name) => Find(name)?.Offset ?? Vector2.Zero;

    public Vector2 GetTextureScale(string name) => Find(name)?.Scale ?? Vector2.One;

    private Property? Find(string name)
    {
        foreach (var property in Properties)
        {
            if (property.Name == name) return property;
        }

        return null;
    }

    private Property Writable(string name)
    {
        if (Find(name) is { } known) return known;
        Properties.Add(new Property { Name = name });
        return Properties[^1];
    }

    /// <summary>Stored as <c>{name=_Fade number=1}</c> or <c>{name=_MainTex texture=$eye scale=10,10}</c>.</summary>
    internal sealed record Property
    {
        [Stored] public string Name { get; set; } = "";

        [Stored] public float Number { get; set; }

        [Stored] public Color Color { get; set; }

        [Stored] public Texture? Texture { get; set; }

        [Stored] public Vector2 Offset { get; set; }

        /// <summary>
        /// Starts at one so that a record made by SetTexture alone still spans its whole picture.
        /// </summary>
        [Stored] public Vector2 Scale { get; set; } = Vector2.One;
    }
}
