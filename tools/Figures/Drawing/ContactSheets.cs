/*
 * Writes PNG sheets of many small pictures, either of the whole cast or of one character. Each
 * cell goes the same way: Sit bakes a movement for the figure's character and poses it at one
 * moment, a Framing picks the view, and Write hands the drawing function to ContactSheet. Rows
 * line up only because the order of the items and the number of columns are chosen together.
 */
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>Many figures side by side, to judge them at a glance.</summary>
internal sealed class ContactSheets(Cast cast, string folder)
{
    /// <summary>The whole cast from all sides, with every face, in every movement, and with its weapons.</summary>
    public void WriteCast()
    {
        // Figures are built in parallel but kept in the order of the cast, so a character has the
        // same place on each sheet. The list is made once and serves all the sheets below.
        var figures = cast.Characters.AsParallel().AsOrdered().Select(who => new Figure(who, cast)).ToList();
        Write("cast", columns: 8, figures, figure =>
            Sit(figure, "stand", props: figure.Accessories()).Draw(new(250, 370, new(0, 1.22f), 1.12f)));
        Write("cast_whole", columns: 11, figures, figure => Whole(Sit(figure, "stand", turn: 20), width: 180));
        // Four turns for each figure in eight columns put two characters on a row.
        Write("cast_sides", columns: 8, Each([0f, -35, -90, 180]), one =>
            Sit(one.Figure, "look_ahead", turn: one.Item).Draw(new(240, 300, new(0, 1.33f), 0.66f)));
        Write("cast_faces", columns: 12, Each(cast.Faces), one => Head(Sit(one.Figure, "look_ahead", face: one.Item), pixels: 160));
        foreach (var movement in cast.BodyMovements)
        {
            Write($"cast_{movement}", columns: 12, Each([0.3f, 0.6f, 0.97f]), one =>
                Sit(one.Figure, movement, one.Item, turn: -20).Draw(new(160, 240, new(0, 1.14f), 1.32f)));
        }

        Write("cast_weapons", columns: 8, figures, figure =>
            Sit(figure, "ready", turn: -25, props: figure.Weapons()).Draw(new(250, 330, new(0, 0.95f), 2)));

        // Shares of the attack's length. With five moments, a chunk is 40 cells: eight characters
        // to a page, one to a row.
        float[] moments = [0, 0.25f, 0.36f, 0.44f, 0.52f];
        foreach (var (page, some) in Each(moments).Chunk(8 * moments.Length).Index())
        {
            Write($"cast_attacks_{page + 1}", moments.Length, some, one =>
                Sit(one.Figure, "attack", one.Item, turn: -80, props: one.Figure.Weapons()).Draw(new(360, 250, new(0.7f, 1), 2.1f)));
        }

        // All items of one figure come before the next figure, which the column counts and the
        // chunks rely on.
        List<(Figure Figure, T Item)> Each<T>(IEnumerable<T> items) =>
            [.. figures.SelectMany(_ => items, (figure, item) => (figure, item))];
    }

    /// <summary>One character from all sides, with every face and every movement.</summary>
    public void WriteCharacter(int id)
    {
        const int frames = 5;
        // First throws if the cast has no such id.
        var figure = new Figure(cast.Characters.First(who => who.Id == id), cast);
        Write($"{id}_sides", columns: 4, [0f, -35, 90, 170], turn =>
            Sit(figure, "stand", turn: turn).Draw(new(480, 900, new(0, 1.2f), 1.1f)));
        // Eight moments of each gait fill one row: the walk above, the run below.
        Write($"{id}_steps", columns: 8, [.. Round("walk", share: 1), .. Round("run", share: 1 / 3f)], sitting =>
            Whole(sitting, width: 250));
        Write($"{id}_faces", columns: 6, cast.Faces, face => Head(Sit(figure, "look_ahead", face: face), pixels: 320));

        // Shares run from 1/5 to 1, and the 0.97 below brings the last one just short of the
        // clip's end.
        var shots = cast.BodyMovements
            .SelectMany(movement => Enumerable.Range(1, frames), (movement, frame) => (Movement: movement, Share: (float)frame / frames));
        foreach (var (page, some) in shots.Chunk(8 * frames).Index())
        {
            Write($"{id}_movements_{page + 1}", columns: 2 * frames, some, shot =>
                Sit(figure, shot.Movement, shot.Share * 0.97f, turn: -10).Draw(new(200, 300, new(0, 1.14f), 1.32f)));
        }

        // The end of the share is left out: a walk gives 0, 1/8 and so on to 7/8, and a run, with
        // a share of 1/3, ends at 7/24.
        IEnumerable<Sitting> Round(string gait, float share) =>
            Enumerable.Range(0, 8).Select(i => Sit(figure, gait, share * i / 8, turn: -60));
    }

    private static SKBitmap Whole(Sitting sitting, int width) => sitting.Draw(new(width, 440, new(0, 0.87f), 1.82f));

    /// <summary>
    /// Centred on the posed eyes, so the head stays in view wherever the movement carries it.
    /// </summary>
    private static SKBitmap Head(Sitting sitting, int pixels) =>
        sitting.Draw(new(pixels, pixels, sitting.Eyes + new Vector2(0, 0.03f), 0.42f));

    /// <summary>
    /// The share is a part of the clip, not seconds: 0.5 of a clip of two seconds poses the figure
    /// at one second. Without a face, the character's portrait face is used.
    /// </summary>
    private Sitting Sit(
        Figure figure, string movement, float share = 0, Face? face = null, float turn = 0, IEnumerable<Prop>? props = null)
    {
        var clip = Baker.Bake(cast.MovementOf(movement, figure.Who), figure.Who);
        return new(figure, clip, share * clip.Length, face ?? cast.PortraitFaceOf(figure.Who), turn) { Props = props ?? [] };
    }

    private void Write<T>(string name, int columns, IReadOnlyList<T> items, Func<T, SKBitmap> draw) =>
        ContactSheet.Write(Path.Combine(folder, name + ".png"), columns, items, draw);
}
