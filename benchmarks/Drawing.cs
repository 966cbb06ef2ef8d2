/*
 * Measures the cost of drawing: many sprites against a bare OpenGL loop, the memory that a resting
 * frame allocates, and the time from starting the game to its first picture. The first two build a
 * screen of parts in an offscreen window through NewHost and NewScreen. The bare side, BareQuads,
 * takes its places and pixels from the same PlaceOf and Pixels, so a change there reaches both
 * sides. The start is timed from outside, by running the game as a process and reading its log.
 */
using System.Diagnostics;
using Engine;
using Engine.Platform;
using Silk.NET.OpenGL;
using Texture = Engine.Texture;

namespace Benchmarks;

internal static class Drawing
{
    private const int Images = 3000;
    private const int Side = 16;

    /// <summary>
    /// A whole frame of 3,000 moving images in four blends and runs of 50, over the same quads written straight into a vertex buffer
    /// and drawn in one call. The time is that of the submitting thread; the wait for the pixels is left out on both sides.
    /// </summary>
    [Measures("sprites.ratio")]
    public static IEnumerable<Figure> Sprites()
    {
        using var window = Window.Offscreen(1136, 640);
        using var host = NewHost(window);
        var screen = NewScreen(Images);
        var bare = new BareQuads(window.Gl);
        List<(double Ours, double Bare)> times = [];
        for (var round = 0; round < 900; round++)
        {
            // Moves the screen by one unit every other round, so that neither side can show the
            // places of the frame before.
            var shift = new Vector2(round % 2, 0);
            screen.AnchoredPosition = shift;
            // Both draw into the same OpenGL context, ours first. The finish in Submit keeps the
            // pixels of one from being waited for in the time of the other.
            times.Add((Submit(() => host.Step()), Submit(() => bare.Draw(shift))));
        }

        if (host.Renderer!.Counters.Quads != Images) throw new InvalidOperationException("Not all images were drawn.");
        // Leaves 300 of the 900 rounds.
        times.RemoveRange(0, 600);      // the compiler is still at work
        var ratio = Measure.Ratio(times);
        return [new("sprites.ratio", ratio, "ratio")];

        double Submit(Action draw)
        {
            var seconds = Measure.Seconds(draw);
            window.Gl.Finish();
            return seconds;
        }
    }

    /// <summary>What one frame of a resting screen with 500 parts allocates, from the window's events to its picture.</summary>
    [Measures("frame.quiet.bytes")]
    public static IEnumerable<Figure> QuietFrame()
    {
        using var window = Window.Offscreen(1136, 640);
        using var host = NewHost(window);
        var screen = NewScreen(400);
        // With the 400 images these make the 500 parts; they lie over the first 100 images.
        for (var i = 0; i < 100; i++) NewPart(screen, i).AddComponent(new Text { Value = $"放課後 {i}", Wraps = false });
        return [new("frame.quiet.bytes", Measure.Bytes(Frame), "bytes")];

        void Frame()
        {
            window.Feed(host);
            host.Step();
            window.Present();
        }
    }

    /// <summary>From <c>./play</c>, with everything built, to the first frame in its window: the median of five starts.</summary>
    [Measures("start.first_frame")]
    public static IEnumerable<Figure> FirstFrame()
    {
        var data = Directory.CreateTempSubdirectory("solumea-bench-");
        // All six starts share one data folder. The first finds it empty and is left out of the
        // median. ToList makes them run before the folder is deleted.
        var seconds = Enumerable.Range(0, 6).Select(_ => SecondsToFirstFrame(data.FullName)).ToList();
        data.Delete(recursive: true);
        return [new("start.first_frame", Measure.Median(seconds.Skip(1)), "s")];
    }

    /// <summary>
    /// Starts the game and reads its error stream until the line that reports the first frame. If
    /// the stream ends without one, ReadLine gives null and the method throws.
    /// </summary>
    private static double SecondsToFirstFrame(string data)
    {
        var play = Path.Combine(Desktop.Folders.Root, "play");
        var command = new ProcessStartInfo(play, ["--data", data, "--seconds", "0.1", "--log", "info"]) { RedirectStandardError = true };
        // SDL takes its video driver from this variable, so one set for the benchmarks would
        // otherwise carry over to the game and its window.
        command.Environment.Remove("SDL_VIDEO_DRIVER");
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(command)!;
        while (game.StandardError.ReadLine() is { } line)
        {
            if (!line.Contains("first frame")) continue;
            var seconds = watch.Elapsed.TotalSeconds;
            // Reads on until the game closes the stream, so that it can't block on a full pipe and
            // the next start doesn't overlap with it. The time has already been taken.
            game.StandardError.ReadToEnd();
            return seconds;
        }

        throw new InvalidOperationException("The game ended without a frame.");
    }

    private static Host NewHost(Window window) =>
        new(new HostOptions { BuiltInFolder = Desktop.Folders.BuiltIn, DataFolder = Path.GetTempPath() })
        {
            Renderer = new Renderer(window),
        };

    private static GameObject NewScreen(int images)
    {
        var canvas = new GameObject("Canvas").AddComponent(new Canvas { Camera = new GameObject("Camera").AddComponent<Camera>() });
        var screen = new GameObject("Screen", canvas.GameObject) { Size = Canvas.Size };
        var sprite = new Texture(Side * 2, Side * 2, Pixels(), new PictureInfo(Scale: 2)).Sprite;
        // The blend changes every 50 images and comes round after 200: images 0 to 49 have blend
        // 0, 50 to 99 blend 1, and 200 to 249 blend 0 again.
        for (var i = 0; i < images; i++)
            NewPart(screen, i).AddComponent(new Image { Sprite = sprite, Tint = new Tint((Blend)(i / 50 % 4), Color.White, 0.5f) });
        return screen;
    }

    private static GameObject NewPart(GameObject screen, int index) =>
        new("Part", screen) { Size = new(Side), AnchoredPosition = PlaceOf(index) };

    /// <summary>
    /// The centre of a part in a grid of 75 columns, 14 units apart: index 0 lies at (-525, -280),
    /// index 76 at (-511, -266), and index 2999 at (511, 266). As a part is 16 units wide,
    /// neighbours overlap by 2.
    /// </summary>
    private static Vector2 PlaceOf(int index) => new(index % 75 * 14 - 525, index / 75 * 14 - 280);

    /// <summary>
    /// Four bytes for each pixel of a square of Side * 2: 32 × 32 × 4 = 4096 = 16 × 16 × 16.
    /// </summary>
    private static byte[] Pixels() => [.. Enumerable.Repeat((byte)200, Side * Side * 16)];

    /// <summary>
    /// Draws the same quads with one vertex array, one buffer and one call. Its objects belong to
    /// the context of the given GL, which has to be current in the constructor and in Draw.
    /// </summary>
    private sealed unsafe class BareQuads
    {
        /// <summary>
        /// Dividing by (568, 320), half of the 1136 × 640 window, turns units into clip space: x =
        /// -525 becomes about -0.92. A window of another size needs other numbers here.
        /// </summary>
        private const string VertexShader = """
            layout(location = 0) in vec4 placeAndPoint;
            layout(location = 1) in vec4 tint;
            out vec2 point;
            out vec4 color;
            void main() { gl_Position = vec4(placeAndPoint.xy / vec2(568, 320), 0, 1); point = placeAndPoint.zw; color = tint; }
            """;

        private const string FragmentShader = """
            uniform sampler2D picture;
            in vec2 point;
            in vec4 color;
            out vec4 result;
            void main() { result = texture(picture, point) * color; }
            """;

        private readonly GL gl;
        private readonly GlProgram program;
        private readonly Vertex[] vertices = new Vertex[Images * 4];
        private readonly uint layout;
        private readonly uint buffer;
        private readonly uint texture;

        public BareQuads(GL gl)
        {
            (this.gl, program) = (gl, new GlProgram(gl, VertexShader, FragmentShader));
            int[] corners = [0, 1, 2, 2, 1, 3];
            // Two triangles for each quad, over its four vertices: quad 1 gets 4, 5, 6, 6, 5, 7.
            int[] indices = [.. Enumerable.Range(0, Images * 6).Select(i => i / 6 * 4 + corners[i % 6])];
            // The vertex array is bound first, because it records the index buffer and the
            // attributes that are set after it.
            gl.BindVertexArray(layout = gl.GenVertexArray());
            gl.BindBuffer(GLEnum.ElementArrayBuffer, gl.GenBuffer());
            gl.BufferData<int>(GLEnum.ElementArrayBuffer, indices, GLEnum.StaticDraw);
            gl.BindBuffer(GLEnum.ArrayBuffer, buffer = gl.GenBuffer());
            // An attribute keeps the array buffer bound at this moment. The tint starts behind the
            // Vector4, at byte 16, and its four bytes are scaled to 0 to 1.
            gl.VertexAttribPointer(0, 4, GLEnum.Float, false, (uint)sizeof(Vertex), null);
            gl.VertexAttribPointer(1, 4, GLEnum.UnsignedByte, true, (uint)sizeof(Vertex), (void*)sizeof(Vector4));
            gl.EnableVertexAttribArray(0);
            gl.EnableVertexAttribArray(1);
            gl.BindTexture(GLEnum.Texture2D, texture = gl.GenTexture());
            const uint side = Side * 2;
            gl.TexImage2D<byte>(GLEnum.Texture2D, 0, InternalFormat.Rgba8, side, side, 0, GLEnum.Rgba, GLEnum.UnsignedByte, Pixels());
            // The default filter expects mipmaps, and with level 0 alone the texture would be
            // incomplete.
            gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMinFilter, (int)GLEnum.Linear);
        }

        public void Draw(Vector2 shift)
        {
            for (var i = 0; i < Images; i++)
            {
                // PlaceOf gives a centre, so half a side is taken off to get the corner with the
                // lowest x and y.
                var corner = PlaceOf(i) + shift - new Vector2(Side / 2);
                vertices[i * 4] = new Vertex(new Vector4(corner, 0, 0), uint.MaxValue);
                vertices[i * 4 + 1] = new Vertex(new Vector4(corner.X + Side, corner.Y, 1, 0), uint.MaxValue);
                vertices[i * 4 + 2] = new Vertex(new Vector4(corner.X, corner.Y + Side, 0, 1), uint.MaxValue);
                vertices[i * 4 + 3] = new Vertex(new Vector4(corner.X + Side, corner.Y + Side, 1, 1), uint.MaxValue);
            }

            // The host's renderer uses the same context between two calls, so program, vertex
            // array, texture and buffer are all bound again.
            program.Use();
            gl.Clear(ClearBufferMask.ColorBufferBit);
            gl.BindVertexArray(layout);
            gl.BindTexture(GLEnum.Texture2D, texture);
            gl.BindBuffer(GLEnum.ArrayBuffer, buffer);
            gl.BufferData<Vertex>(GLEnum.ArrayBuffer, vertices, GLEnum.StreamDraw);
            gl.DrawElements(GLEnum.Triangles, Images * 6, GLEnum.UnsignedInt, null);
        }

        /// <summary>
        /// The order and sizes of the fields have to match the attribute pointers: 16 bytes of
        /// place and texture point, then 4 of colour, 20 in all.
        /// </summary>
        private readonly record struct Vertex(Vector4 PlaceAndPoint, uint Color);
    }
}
