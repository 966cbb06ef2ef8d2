/*
 * Spoils the account database or the store key while the server is stopped and checks what the
 * next start makes of it. WhileStopped makes the change between a stop and a start, and Spoil
 * builds the damaged bytes. With a good copy the accounts must come back and the damaged file be
 * kept under .broken; without one the start must fail and leave the file as it is.
 */
using System.Security.Cryptography;
using System.Text;

namespace Server.Tests;

internal sealed class DamageTests : ServerTest
{
    private const int Page = 4096;

    public enum Damage { Missing, Empty, Cut, Header, ZeroedPage, KeyDigit }

    private string Accounts => Path.Combine(Options.DataFolder, Store.FileName);

    [Test]
    public async Task Damaged_accounts_are_set_aside_and_come_back_from_the_copy([Values] Damage damage)
    {
        var client = await Sample();
        var before = Stored();
        // Stays null when the file is deleted, as there is then nothing to set aside and compare.
        byte[]? damaged = null;
        await WhileStopped(async () =>
        {
            damaged = Spoil(await File.ReadAllBytesAsync(Accounts), damage, client);
            if (damaged == null) File.Delete(Accounts);
            else File.WriteAllBytes(Accounts, damaged);
        });

        Assert.That(RestoredFiles, Is.EqualTo([Store.FileName]));
        Assert.That(Stored(), Is.EquivalentTo(before));
        if (damaged != null) Assert.That(File.ReadAllBytes(Accounts + ".broken"), Is.EqualTo(damaged));
        // The restored file has to be sound: a further start must find nothing to restore.
        await Restart(Options);
        Assert.That(RestoredFiles, Is.Empty);
    }

    [TestCase("no database")]
    [TestCase("")]
    public async Task Without_a_good_copy_they_stop_the_start_and_are_named_and_left_alone(string text)
    {
        // A folder of its own holds no copy from which the accounts could be restored.
        var options = Options with { DataFolder = Directory.CreateDirectory(Path.Combine(Options.DataFolder, "damaged")).FullName };
        var file = Path.Combine(options.DataFolder, Store.FileName);
        File.WriteAllText(file, text);
        await Assert.ThatAsync(() => LocalServer.StartAsync(options), Throws.TypeOf<IOException>().With.Message.Contains(file));
        // One file with the old text is all that may be there: no .broken file and no new
        // database.
        Assert.That(Directory.GetFiles(options.DataFolder).Select(File.ReadAllText), Is.EqualTo([text]));
    }

    /// <summary>
    /// Three wrong forms: nothing, too few digits, and the full 64 characters with the last one no
    /// hex digit.
    /// </summary>
    [TestCase("")]
    [TestCase("0123abcd")]
    [TestCase("0123456789abcdef0123456789abcdef0123456789abcdef0123456789abcdeX")]
    public async Task A_store_key_of_the_wrong_form_is_set_aside_and_made_anew(string text)
    {
        await WhileStopped(() => File.WriteAllTextAsync(Options.StoreKeyFile, text));
        Assert.That(File.ReadAllText(Options.StoreKeyFile), Does.Match("^[0-9a-f]{64}$"));
        Assert.That(File.ReadAllText(Options.StoreKeyFile + ".broken"), Is.EqualTo(text));
    }

    /// <summary>
    /// Changes the given array in place for some kinds of damage, so it needs freshly read bytes.
    /// Null means that the file is to be deleted.
    /// </summary>
    private static byte[]? Spoil(byte[] file, Damage damage, Client owner)
    {
        switch (damage)
        {
            case Damage.Missing: return null;
            case Damage.Empty: return [];
            // Takes away the last 4096 bytes; the header still looks right but promises more than
            // is there.
            case Damage.Cut: return file[..^Page];
            case Damage.Header: file[0] = 0; return file;
            // Blanks the second page, bytes 4096 to 8191, and leaves the header page whole.
            case Damage.ZeroedPage: Array.Clear(file, Page, Page); return file;
            default:
                var key = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(owner.Uuid)));
                // Finds the hash of the owner's uuid as text and flips the lowest bit of its first
                // digit, so that 4 becomes 5. The pages keep their form, so the damage shows only
                // in the content.
                file[file.AsSpan().IndexOf(Encoding.UTF8.GetBytes(key))] ^= 1;
                return file;
        }
    }
}
