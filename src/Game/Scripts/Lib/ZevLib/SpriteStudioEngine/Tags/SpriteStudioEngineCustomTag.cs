namespace ZevLib.SpriteStudioEngine;

/// <summary>Marks a part of a template with the type and name by which code reaches it.</summary>
public class SpriteStudioEngineCustomTag : Component
{
    public string tagType = "";
    public string tagName = "";

    /// <summary>When off, only a forced binding and the searches find the part.</summary>
    public bool isManage = true;

    public string TagType => tagType;

    public string TagName => tagName;

    public bool Manage => isManage;

    public void EditorSetup(string _tagType, string _tagName, bool _manage) => (tagType, tagName, isManage) = (_tagType, _tagName, _manage);

    public bool Is(string type, string name) => tagType == type && tagName == name;
}

/// <summary>A tag of a shared part, which the template that uses the part may rename.</summary>
public sealed class SpriteStudioEngineCustomTempTag : SpriteStudioEngineCustomTag
{
    public void EditorSetup(string _tagType, string _tagName, bool _manage, string? newType, string? newName)
    {
        if (Is(_tagType, _tagName)) EditorSetup(newType ?? tagType, newName ?? tagName, _manage);
    }
}
