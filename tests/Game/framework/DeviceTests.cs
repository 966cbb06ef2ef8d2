/*
 * Checks what the game exchanges with the device: photo files, a frozen picture of the screen and
 * the clipboard. Photos go into the slots of an album, in a main and a thumbnail size, and also
 * into files in the external cache folder. Files and captures are looked at after a further step
 * of the game, as that is when they are finished.
 */
using Engine.Platform;

namespace Game.Tests;

public class DeviceTests
{
    [Test]
    public void Six_photos_fill_the_slots_and_seven_in_one_second_are_seven_files()
    {
        using var game = TestGame.Start();
        // The file names contain the local time, so the clock is set to a fixed moment. It stands
        // still between the shots, which leaves the running number to tell them apart.
        game.Clock.Advance(new DateTime(2026, 5, 13, 15, 5, 9) - Time.LocalNow);
        var album = NewAlbum();

        var taken = Enumerable.Range(0, 7).Select(_ => album.Screenshot()).ToList();
        Assert.That(taken, Is.EqualTo([true, true, true, true, true, true, false]));
        Assert.That((Width(SaveRenderTexture.E_TYPE.MAIN, 5), Width(SaveRenderTexture.E_TYPE.TMB, 5)), Is.EqualTo((64, 16)));
        album.DeleteScreenshot();
        album.Screenshot();
        // After the deletion the new photo is back in slot 0. Slot 1 is empty, and -1 and 6 lie
        // outside the six slots; these give no texture, which counts as width 0.
        Assert.That(new[] { -1, 0, 1, 6 }.Select(slot => Width(SaveRenderTexture.E_TYPE.MAIN, slot)), Is.EqualTo([0, 64, 0, 0]));

        game.Step();
        var files = Directory.GetFiles(AndroidDataPath.externalCachePath).Select(Path.GetFileName);
        // Six accepted shots and the one after the deletion make seven files. The refused shot
        // writes none, and emptying the slots removes none.
        Assert.That(files, Is.EquivalentTo(Enumerable.Range(1, 7).Select(number => $"Screenshot_20260513_150509_00{number}.png")));

        NewAlbum().Screenshot();
        game.Step();
        Assert.That(Directory.GetFiles(AndroidDataPath.externalCachePath), Has.Length.EqualTo(8), "another album overwrites nothing");

        int Width(SaveRenderTexture.E_TYPE kind, int slot) => album.GetTexture2D(kind, slot)?.Width ?? 0;
    }

    [Test]
    public void A_photo_that_cannot_be_written_says_so()
    {
        using var game = TestGame.Start();
        // A file occupies the path of the folder, so nothing can be written below it.
        File.WriteAllText(AndroidDataPath.externalCachePath, "a file where the folder should be");
        var saved = NewAlbum().SavePng(game.Host.Photograph(new RenderTexture(4, 4)));
        game.Step();
        // The failure arrives as a finished task with the value false, not as an exception.
        Assert.That((saved.IsDone, saved.Value), Is.EqualTo((true, false)));
        Assert.That(game.Logged, Has.One.Contains("could not be saved"));
    }

    [TestCase(true, 255)]
    [TestCase(false, 0)]
    public void The_screen_is_frozen_at_the_end_of_the_frame_and_is_black_without_a_window(bool draws, byte red)
    {
        using var window = draws ? Window.Offscreen(1136, 640) : null;
        // Declared after the window and so disposed before it, while the renderer's window still
        // exists.
        using var game = TestGame.Start();
        if (draws) game.Host.Renderer = new Renderer(window);
        var shot = new GameObject("shot").AddComponent<ScreenShot>();
        shot.StartTask(shot.TextureSave());
        // The red cover comes after the request and still has to be in the picture, because the
        // capture waits for the end of the frame.
        ImageEffectManager.Instance.Fade.Cover(new Color(1, 0, 0));
        Assert.That(shot.SaveWait);

        game.Step();
        var frozen = shot.image!.Sprite!.Texture;
        Assert.That((shot.SaveWait, frozen.Name, frozen.Size), Is.EqualTo((false, "TransTex", Canvas.Size)));
        Assert.That(frozen.Pixels[..4], Is.EqualTo(new byte[] { red, 0, 0, 255 }));
    }

    [Test]
    public void The_clipboard_reads_as_what_the_game_put_there()
    {
        using var game = TestGame.Start();
        var device = game.Host.Options.Device;
        ClipboardHelper.clipBoard = "abc";
        Assert.That(device.Clipboard, Is.EqualTo("abc"));
        // A change from outside reaches the device but not the game, which keeps reading its own
        // last text.
        device.Clipboard = "a secret of another program";
        Assert.That(ClipboardHelper.clipBoard, Is.EqualTo("abc"));
    }

    private static SaveRenderTexture NewAlbum() => new GameObject("album")
        .AddComponent(new SaveRenderTexture { m_renderTextureRefMain = new(64, 36), m_renderTextureRefTmb = new(16, 9) });
}
