using ContentBuilder.Templates;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>The slow moves of the story's cameras: a clip for each row of their table, and the controller that knows them all.</summary>
internal sealed class CameraMovesRecipe : IRecipe
{
    private const string Table = "content/world/camera_moves.tsv";
    private const int Keys = 48;

    public IEnumerable<Job> Jobs(Sources sources) =>
    [
        new("camera moves", [Table, "tools/Stories/CameraMovesRecipe.cs", "src/Engine/Models/ModelFiles.cs"], output =>
        {
            var (controller, layer) = (new TreeLine("record", nameof(AnimatorController)), new TreeLine("-", "Layers"));
            controller.Children.Add(layer);
            foreach (var (index, move) in sources.Table(Table).Index())
            {
                var (name, clip) = (move["trigger"], $"camera_move_{index}");
                layer.Children.Add(layer.Derive("-", "States", ("Name", name), ("Motion", name), ("Trigger", name), ("Clip", "$" + clip)));
                output.BuiltIn(ModelFiles.Write(clip, new AnimationClip
                {
                    Length = float.Parse(move["seconds"]),
                    Hold = 1,
                    Tracks = [Track(move, "Anim_World3D"), Track(move, "Anim_BackGraund")],
                }));
            }

            output.BuiltIn(TreeText.ToFile("camera_moves", controller));
        }),
    ];

    private static BoneTrack Track(TableRow move, string camera)
    {
        if (new TreeValue.Word(move[camera]).Numbers() is not [var x, var y]) throw move.Mistake($"{camera} is two numbers");
        var (seconds, swings) = (float.Parse(move["seconds"]), int.Parse(move["swings"]));
        var shares = Enumerable.Range(0, Keys + 1).Select(key => (float)key / Keys).ToArray();
        var shifts = Array.ConvertAll(shares, share => new Vector3(x, y, 0) * float.SinPi(share * swings) * float.SinPi(share));
        return new BoneTrack(camera, new([0], [Quaternion.Identity]), new(Array.ConvertAll(shares, share => share * seconds), shifts));
    }
}
