/*
 * Runs the whole test in Start and gathers its lines in one StringBuilder, which reaches the
 * screen only at the end. Start enciphers the pattern, describes the frame and passes it to
 * Decipher, which sets sent and returned bytes side by side. Each line also goes to the log
 * through Report. A null m_data in a result stands for failure and ends that branch.
 */
using System.Text;
using VeskNetwork.Api;
using static SarloUtil;

/// <summary>The cipher's self-test: once, it enciphers a pattern without a key, deciphers it again and reports both.</summary>
public sealed class TextController : Component
{
    private const int EntriesInLine = 5;

    /// <summary>
    /// The bytes 0 to 16, so in the report a value equals its index.
    /// </summary>
    private static readonly byte[] m_data = [.. Enumerable.Range(0, 17).Select(value => (byte)value)];

    public Text text = null!;

    private readonly StringBuilder report = new();

    protected override void Start()
    {
        Log.Info("Start!...");
        var enciphered = Encrypt(m_data, secKey: null);
        if (enciphered.m_data is { } frame)
        {
            ReportSuccess("Encrypt Success!", enciphered);
            ReportEntries(frame.Select((value, i) => $"data[{i}]{value}"));
            // Seventeen entries at five a line leave two on the last line, which ends in a tab;
            // this closes it.
            report.Append('\n');
            Report($"IsValidSignature = {Cipher.IsWhole(frame)}");
            Report($"IsValidVersion = {Cipher.IsKnownVersion(frame)}");
            Decipher(frame);
        }
        else
        {
            Report("Encrypt Failed!");
        }

        text.Value = $"{report}";
    }

    private void Decipher(byte[] frame)
    {
        var deciphered = Decrypt(frame, secKey: null);
        if (deciphered.m_data is not { } bytes)
        {
            Report("Decrypt failed!", end: "");
            return;
        }

        report.Append('\n');
        ReportSuccess("Decrypt Success!", deciphered);
        // Zip would stop at the shorter array and hide a difference in length, so pairs are shown
        // only for equal lengths. A good byte reads like "[7][7]".
        if (bytes.Length == m_data.Length) ReportEntries(m_data.Zip(bytes, (sent, back) => $"[{sent}][{back}]"));
    }

    private void ReportSuccess(string heading, AlgorithmResult result)
    {
        Report(heading);
        Report($"result.m_resultCode = {result.m_resultCode}");
        Report($"result.m_size = {result.m_size}", end: "\n\n");
    }

    private void ReportEntries(IEnumerable<string> entries)
    {
        // Breaks after entries 5, 10 and 15 and puts a tab after the others.
        foreach (var (i, entry) in entries.Index()) Report(entry, end: (i + 1) % EntriesInLine == 0 ? "\n" : "\t");
    }

    private void Report(string line, string end = "\n")
    {
        // The log gets the bare line; the ending goes only into the report.
        Log.Info(line);
        report.Append(line).Append(end);
    }
}
