/*
 * Yields one job for each drawing, which is read and painted only when the job's callback runs.
 * Folders in the path decide how the picture is stored and whether a white twin is made.
 */
namespace ContentBuilder;

/// <summary>One picture for each SVG below content/pictures, and a white twin for each icon.</summary>
internal sealed class PictureRecipe : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources)
    {
        var painter = new Painter(sources);
        foreach (var path in sources.Files("content/pictures", "*.svg"))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            yield return new Job(name, [path, "tools/Pictures/PictureRecipe.cs", .. Painter.Inputs], output =>
            {
                var svg = sources.Text(path);
                // The two folder tests are independent: a drawing below both packed and icons
                // gives a packed picture and a built-in twin.
                if (path.Contains("/packed/")) output.Packed(painter.Picture(name, svg));
                else output.BuiltIn(painter.Picture(name, svg));
                if (path.Contains("/icons/")) output.BuiltIn(painter.Picture(name + "_white", svg, Painter.WhiteIcons));
            })
            { Settings = painter.Settings };
        }
    }
}
