namespace ContentBuilder.Collection;

/// <summary>The pictures of what players collect and are offered: badges, item icons and banners.</summary>
internal sealed class CollectionRecipe : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources)
    {
        var studio = new Studio(sources);
        return [.. Banner.Jobs(studio), .. Badge.Jobs(studio), .. ItemIcon.Jobs(studio)];
    }
}
