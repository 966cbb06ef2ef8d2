using ZevLib.SpriteStudioEngine.Utility;

namespace ZevLib.SpriteStudioEngine;

/// <summary>The fixed table of the functions that event keys can call.</summary>
public static class EventFunc
{
    private static readonly EntryFuncData[] entryTable =
    [
        new(SetPlayAnime, nameof(SetPlayAnime)),
        new(SetCellFrame, nameof(SetCellFrame)),
    ];

    public static Action<SpriteStudioEnginePlayer, string>? SearchEventFunc(string name)
    {
        foreach (var entry in entryTable)
        {
            if (entry.funcName == name) return entry.func;
        }

        return null;
    }

    /// <summary>Plays an animation on the first animated object at or below the part; after "in" it comes to rest.</summary>
    public static void SetPlayAnime(SpriteStudioEnginePlayer player, string param)
    {
        if (player.GameObject.GetComponentBelow<SpriteStudioEnginePlayerManager>() is not { } manager) return;
        if (param == "in") manager.PlayAnimation("in", "default");
        else manager.PlayAnimation(param, loop: false, child: false);
    }

    /// <summary>Chooses the picture of the cell parts at or below the part; the parameter reads <c>name=number</c>.</summary>
    public static void SetCellFrame(SpriteStudioEnginePlayer player, string param)
    {
        if (param.Split('=') is [var name, var number, ..] && int.TryParse(number, out var cell))
            new TagManager(player.GameObject).SetImageCell(name, cell);
    }

    private readonly record struct EntryFuncData(Action<SpriteStudioEnginePlayer, string> func, string funcName);
}
