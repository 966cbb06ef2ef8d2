/*
 * Compares a "/home" call through the game's own client and server with the same work done by
 * plain libraries. Home signs a new player up on a scratch server, makes one call to get a reply,
 * and hands that reply and the server's database file to BareHome. Measure.Ratio then sets Call,
 * which steps the host until the success handler has run, against BareHome.Call, which goes
 * through a small web server in this process.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using Desktop;
using Engine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Data.Sqlite;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

namespace Benchmarks;

internal static class Calls
{
    /// <summary>
    /// "/home" of the sample player, from the session's call to its success handler, with frames stepped without a pause.
    /// Against it, the plain libraries: the player's rows read from the same database, and the same reply serialised, packed,
    /// enciphered, sent over the loopback address, and opened and mapped again.
    /// </summary>
    [Measures("call.ratio")]
    public static IEnumerable<Figure> Home()
    {
        using var server = new ScratchServer();
        using var host = new Host(new HostOptions { BuiltInFolder = Folders.BuiltIn, DataFolder = server.DataFolder });
        SignUp(host, server.Address);
        // This first call supplies the reply that the bare server sends each time, so both sides
        // carry the same kind of content.
        using var bare = new BareHome(Path.Combine(server.DataFolder, "server.db"), Call(host, ApiFactory.getInstance().API_Home));
        var ratio = Measure.Ratio(() => Call(host, ApiFactory.getInstance().API_Home), bare.Call, rounds: 1000);
        return [new("call.ratio", ratio, "x")];
    }

    /// <summary>
    /// Leaves the host with a registered player. The calls build on each other, so each is stepped
    /// to its end before the next one starts.
    /// </summary>
    private static void SignUp(Host host, Uri server)
    {
        if (VeskGame.Start(host, new GameOptions { Server = server }) is { } problem) throw new InvalidOperationException(problem);
        host.World.FindComponent<BootSetup>()!.DestroyNow();   // the resident managers alone, without a screen

        var isIn = false;
        ApiCaller.Instance.RegisterChain(_ => isIn = true, null, null, null, "転校生");
        StepUntil(host, () => isIn);
        Call(host, ApiFactory.getInstance().API_NewPlayer);
        Call(host, ApiFactory.getInstance().DebugAPI_TutorialCharacterInsert);
    }

    /// <summary>
    /// Runs one call to its end and returns the reply. Only success is listened for, so a call that
    /// fails leaves response null and ends in the exception of StepUntil.
    /// </summary>
    private static TResponse Call<TRequest, TResponse>(Host host, ApiBase<TRequest, TResponse> api)
        where TRequest : RequestBase, new() where TResponse : ResponseBase
    {
        TResponse? response = null;
        api.OnSuccess = reply => response = reply;
        ApiCaller.Instance.ExecAPI(api);
        StepUntil(host, () => response != null);
        return response!;
    }

    /// <summary>
    /// Waits for the workers before each step, so no time goes into idle frames. It gives up when
    /// they stay busy for 30 seconds, or when 101 steps have not brought the result.
    /// </summary>
    private static void StepUntil(Host host, Func<bool> isDone)
    {
        for (var frames = 0; !isDone(); frames++)
        {
            if (frames > 100 || !host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30)))
                throw new InvalidOperationException("A call failed.");
            host.Step();
        }
    }

    /// <summary>
    /// Both ends of the bare call: the client, and a server that opens the request, reads the
    /// tables and seals the reply. They share the key, the JSON options and the frame format of
    /// Seal and Open.
    /// </summary>
    private sealed class BareHome : IDisposable
    {
        private static readonly string[] Tables =
            ["accounts", "players", "characters", "costumes", "crests", "goods", "presents", "orders"];

        private static readonly byte[] Key = RandomNumberGenerator.GetBytes(32);

        private static readonly JsonSerializerOptions Fields = new()
        {
            IncludeFields = true,
            IgnoreReadOnlyProperties = true,
            DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
            Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        };

        private readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false });
        private readonly SqliteConnection database;
        private readonly List<SqliteCommand> queries;
        private readonly WebApplication app;

        public BareHome(string databaseFile, ResponseHome reply)
        {
            // Without pooling, Dispose really closes the file instead of keeping the connection
            // for reuse.
            database = new SqliteConnection($"Data Source={databaseFile};Mode=ReadOnly;Pooling=False");
            database.Open();
            queries = [.. Tables.Select(table => new SqliteCommand($"SELECT * FROM {table}", database))];

            var builder = WebApplication.CreateEmptyBuilder(new());
            // Port 0 lets the system choose a free port, so the address can be read from app.Urls
            // only after the start.
            builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
            app = builder.Build();
            // Answers any path. The commands in queries are shared between requests, which works
            // because Call waits for each answer before it returns.
            app.Run(async context =>
            {
                var body = new MemoryStream();
                await context.Request.Body.CopyToAsync(body);
                Open<RequestNone>(body.ToArray());
                ReadRows();
                await context.Response.Body.WriteAsync(Seal(reply));
            });
            app.StartAsync().Wait();
            client.BaseAddress = new Uri(app.Urls.Single());
        }

        public void Call()
        {
            using var answer = client.PostAsync("home", new ByteArrayContent(Seal(new RequestNone()))).Result;
            Open<ResponseHome>(answer.Content.ReadAsByteArrayAsync().Result);
        }

        /// <summary>
        /// The server stops before the database closes, since its handler reads from it.
        /// </summary>
        public void Dispose()
        {
            client.Dispose();
            app.StopAsync().Wait();
            database.Dispose();
        }

        /// <summary>
        /// Packs and enciphers a record into one frame: 12 bytes of nonce, the ciphertext, 16 bytes
        /// of tag. 100 packed bytes become a frame of 128.
        /// </summary>
        private static byte[] Seal<T>(T record)
        {
            var packed = new MemoryStream();
            // The stream has to be closed before ToArray, because gzip writes its last block and
            // trailer only then.
            using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
                gzip.Write(JsonSerializer.SerializeToUtf8Bytes(record, Fields));
            var plain = packed.ToArray();
            var frame = new byte[12 + plain.Length + 16];
            // The key stays the same for the whole process, and AES-GCM must not see a nonce twice
            // under one key.
            RandomNumberGenerator.Fill(frame.AsSpan(..12));
            using var cipher = new AesGcm(Key, 16);
            cipher.Encrypt(frame.AsSpan(..12), plain, frame.AsSpan(12..^16), frame.AsSpan(^16));
            return frame;
        }

        /// <summary>
        /// Reverses Seal. Decrypt throws if the tag does not match, so a damaged frame never
        /// reaches the JSON reader.
        /// </summary>
        private static T? Open<T>(byte[] frame)
        {
            var plain = new byte[frame.Length - 12 - 16];
            using var cipher = new AesGcm(Key, 16);
            cipher.Decrypt(frame.AsSpan(..12), frame.AsSpan(12..^16), frame.AsSpan(^16), plain);
            using var gzip = new GZipStream(new MemoryStream(plain), CompressionMode.Decompress);
            return JsonSerializer.Deserialize<T>(gzip, Fields);
        }

        private void ReadRows()
        {
            foreach (var query in queries)
            {
                // The reader has to be closed before its command can run again at the next call.
                using var rows = query.ExecuteReader();
                while (rows.Read()) rows.GetValues(new object[rows.FieldCount]);
            }
        }
    }
}
