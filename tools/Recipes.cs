namespace ContentBuilder;

/// <summary>Every family of content. Those with the longest jobs stand first, so that no core idles at the end.</summary>
internal static class Recipes
{
    public static IReadOnlyList<IRecipe> All { get; } =
    [
        new Sound.SoundRecipe(),
        new BackgroundRecipe(),
        new TownRecipe(),
        new Figures.FigureRecipe(),
        new Clothes.ClothesRecipe(),
        new Collection.CollectionRecipe(),
        new Stories.StoryRecipe(),
        new Stories.TalkRecipe(),
        new Stories.CameraMovesRecipe(),
        new Stories.ChatRecipe(),
        new VocabularyRecipe(),
        new TimelineRecipe(),
        new FontRecipe(),
        new HelpRecipe(),
        new PictureRecipe(),
        new TileRecipe(),
        new SceneTextRecipe(),
        new Scenery.SceneryRecipe(),
        new Templates.Lettering(),
        new Templates.TreeRecipe(),
        new FixedNamesCheck(),
        new ServedNamesCheck(),
    ];
}
