using CsCheck;

namespace Engine.Tests;

public sealed class BatchingTests : DrawingTest
{
    [Test]
    public void Small_pictures_plain_colours_tints_and_particles_share_one_draw_call()
    {
        Put(new Image());
        foreach (var blend in Enum.GetValues<Blend>()) Put(new RawImage { Texture = Blank(30), Tint = new Tint(blend, Red, 1) });
        Put(new Image { Material = new Material { Shader = UiShaders.ParticleAdd } });
        Put(new RawImage { Texture = Blank(600), Alpha = 0 });
        Put(new RawImage { Texture = Blank(600) }, x: 700);
        Step();

        Assert.That((Renderer.Counters.Quads, Renderer.Counters.DrawCalls), Is.EqualTo((6, 1)));
    }

    [Test]
    public void The_counters_say_why_draw_calls_were_begun()
    {
        Put(new RawImage { Texture = Blank(600) });
        Put(new RawImage { Texture = Blank(8) });
        Put(new Image(), below: Put(new RectClip()));
        Put(new Image());
        NewCanvas(cameraOrder: 1).AddComponent<Image>();
        Step();

        Assert.That(Renderer.Counters, Has.Property("DrawCalls").EqualTo(5).And.Property("TextureBreaks").EqualTo(1)
            .And.Property("ClipBreaks").EqualTo(2).And.Property("TargetBreaks").EqualTo(1));
    }

    [Test]
    public void A_quiet_frame_uploads_and_allocates_nothing_and_a_new_glyph_only_itself()
    {
        var mask = Put(new RawImage { Texture = Blank(30) }).GameObject.AddComponent<Mask>();
        var image = Put(new RawImage { Texture = Blank(30) }, below: mask);
        Step(3);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Host.Step();
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
        Assert.That(Renderer.Counters.UploadedBytes, Is.Zero);

        image.Texture = Blank(10);
        Step();
        Assert.That(Renderer.Counters.UploadedBytes, Is.EqualTo(12 * 12 * 4 + 3 * 4 * 32));
    }

    [Test]
    public void Nothing_is_drawn_while_nobody_sees_it_and_all_of_it_once_somebody_does()
    {
        Put(new Image());
        Host.Step(isSeen: false);
        Assert.That(Renderer.Counters.Quads, Is.Zero);

        Host.Step();
        Assert.That(Renderer.Counters.Quads, Is.EqualTo(1));
    }

    [Test]
    public void A_large_picture_is_sent_ahead_bit_by_bit_and_the_rest_when_it_is_shown()
    {
        var picture = Blank(2048);
        Renderer.Textures.Expect(picture);
        Step();
        Assert.That(Renderer.Counters.UploadedBytes, Is.EqualTo(TextureStore.BytesAheadPerFrame));

        Put(new RawImage { Texture = picture });
        Step();
        Assert.That(Renderer.Counters.UploadedBytes, Is.EqualTo(picture.Pixels.Length - TextureStore.BytesAheadPerFrame + 4 * 32));
    }

    [Test]
    public void A_picture_of_a_model_is_sent_ahead_in_smaller_bits()
    {
        var picture = new Texture(1024, 1024, new byte[1024 * 1024 * 4], new PictureInfo(Use: TextureUse.Model));
        Renderer.Textures.Expect(picture);
        Step();
        Assert.That(Renderer.Counters.UploadedBytes, Is.InRange(1, TextureStore.BytesAheadPerFrame / 2));
        GC.KeepAlive(picture);
    }

    [Test]
    public void Atlas_room_never_overlaps_and_all_of_it_can_be_used_again() =>
        Gen.Select(Gen.Int[1, 90], Gen.Int[1, 90], Gen.Bool).List[0, 80].Sample(wishes =>
        {
            var packer = new RowPacker(256);
            List<System.Drawing.Rectangle> taken = [];
            foreach (var (width, height, freesAnother) in wishes)
            {
                if (freesAnother && taken.Count > 0) GiveBack(taken[width % taken.Count]);
                if (packer.Take(width, height) is not var (x, y)) continue;
                var room = new System.Drawing.Rectangle(x, y, width, height);
                if (room.Right > 256 || room.Bottom > 256 || taken.Exists(room.IntersectsWith)) return false;
                taken.Add(room);
            }

            taken.ToList().ForEach(GiveBack);
            return packer.Take(256, 256) == (0, 0);

            void GiveBack(System.Drawing.Rectangle room)
            {
                packer.GiveBack(room.X, room.Y, room.Width);
                taken.Remove(room);
            }
        });

    protected override Renderer NewRenderer() => new(window: null);
}
