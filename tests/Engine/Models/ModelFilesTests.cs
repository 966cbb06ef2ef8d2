/*
 * Writes clips and meshes to bytes and reads them back, to see that motion survives the trip and
 * that broken mesh data is refused.
 */
namespace Engine.Tests;

public class ModelFilesTests
{
    /// <summary>
    /// The keys turn to 90 degrees at 1 second and back to 60 at 3. With no hold, 1.5 wraps to 0.5,
    /// or 45 degrees; with a hold of 2, second 4 wraps to 2, halfway from 90 to 60, or 75.
    /// </summary>
    [TestCase(0, 0.5f, 45)]
    [TestCase(0, 1.5f, 45)]     // a loop starts again
    [TestCase(2, 1, 90)]
    [TestCase(2, 2, 75)]
    [TestCase(2, 4, 75)]        // a gesture repeats only its hold
    public void A_written_clip_turns_its_bone_as_time_goes_on(float hold, float seconds, float degrees)
    {
        var track = new BoneTrack("Head", new([0, 1, 3], [Turn(0), Turn(90), Turn(60)]), new([0], [Vector3.UnitY]));
        var clip = ModelFiles.ReadClip(ModelFiles.Write("nod", new AnimationClip { Length = 1, Hold = hold, Tracks = [track] }).Bytes);

        var time = clip.TimeAfter(seconds);
        Assert.That((clip.Tracks[0].RotationAt(time) - Turn(degrees)).Length(), Is.LessThan(0.001));
        Assert.That(clip.Tracks[0].ShiftAt(time), Is.EqualTo(Vector3.UnitY));

        static Quaternion Turn(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(degrees));
    }

    [Test]
    public void A_mesh_that_is_cut_off_or_points_beyond_its_vertices_is_refused()
    {
        var whole = Triangle(lastCorner: 2);
        Assert.That(ModelFiles.ReadMesh(whole).Indices, Is.EqualTo([0, 1, 2]));
        // Three vertices have indices 0 to 2, so 3 points past the end.
        Assert.Throws<InvalidDataException>(() => ModelFiles.ReadMesh(Triangle(lastCorner: 3)));
        // Cuts at each length from empty to one byte short.
        for (var length = 0; length < whole.Length; length++)
            Assert.Throws<InvalidDataException>(() => ModelFiles.ReadMesh(whole[..length]));

        static byte[] Triangle(ushort lastCorner) =>
            ModelFiles.Write("m", new Mesh { Vertices = new MeshVertex[3], Indices = [0, 1, lastCorner], SubMeshes = [new(0, 3)] }).Bytes;
    }
}
