/*
 * Puts a server process under the load of 200 accounts at once and reports times, failures and
 * wrong balances. Join registers and fills the accounts, Load.Run then drives each Visitor in a
 * loop of its own until a given task ends, and the visitors write their times and failures into
 * the one Load they share. Join must be finished before Run, because each visitor starts from the
 * jewels its account holds at that moment. Mixed runs the same visitors twice, the second time
 * while the server is killed, and then compares their own count of jewels with the server's.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Server.Tests;
using VeskNetwork.Api.Instance;

namespace Benchmarks;

/// <summary>Many players against one server, which runs as a program of its own on the loopback address.</summary>
internal static class ServerFigures
{
    private const int Players = 200;
    private const int Kills = 5;

    /// <summary>How long /home takes when 200 accounts ask for it without a pause for 20 s. Most of it is waiting for their turn.</summary>
    [Measures("server.home.ms")]
    public static IEnumerable<Figure> Home()
    {
        using var server = new ServerProcess();
        var load = new Load();
        // Join is evaluated first and blocks until all accounts are ready, so the 20 s begin only
        // with the load.
        load.Run(Join(server, load), Task.Delay(TimeSpan.FromSeconds(20)), player => player.Time("/home"));
        return
        [
            new("server.home.ms.median", Measure.Median(load.Times), "ms"),
            new("server.home.ms.p99", Measure.Percentile(load.Times, 99), "ms"),
            new("server.home.failed", load.Errors, "requests"),
        ];
    }

    /// <summary>
    /// 200 players repeat one visit for 30 s, then go on while the server is killed five times. Afterwards each balance must equal its
    /// ledger, and each player's jewels what their own answers told them: nothing was lost and nothing was done twice.
    /// </summary>
    [Measures("server.mixed")]
    public static IEnumerable<Figure> Mixed()
    {
        using var server = new ServerProcess();
        var load = new Load();
        var players = Join(server, load);
        // The measured time is a little more than 30 s, since Run also waits for the visits still
        // under way. Their requests are in the count too, so the rate stays true.
        var seconds = Measure.Seconds(() => load.Run(players, Task.Delay(TimeSpan.FromSeconds(30)), player => player.Visit()));
        // Copied before the kills, so that rate and p99 describe the undisturbed phase alone.
        // Errors is not reset and covers both phases.
        var times = load.Times.ToList();

        load.Run(players, KillNowAndThen(server), player => player.Visit());
        // Asked only now, when no visit is in flight and each player's count stands still.
        var wrong = players.Count(player => !player.HasItsJewels().Result);
        return
        [
            new("server.mixed.rate", times.Count / seconds, "requests/s"),
            new("server.mixed.p99", Measure.Percentile(times, 99), "ms"),
            new("server.mixed.errors", load.Errors, "requests"),
            new("server.mixed.wrong", Ledger.Mismatches(server.DataFolder) + wrong, "balances"),
        ];
    }

    /// <summary>
    /// The task that ends the second run: players go on through five waits of 2 s and the restarts
    /// after them, at least 10 s. Should a restart throw, the task is completed all the same, so
    /// the loops stop and Run throws.
    /// </summary>
    private static async Task KillNowAndThen(ServerProcess server)
    {
        for (var kill = 0; kill < Kills; kill++)
        {
            await Task.Delay(TimeSpan.FromSeconds(2));
            server.KillAndRestart();
        }
    }

    private static Visitor[] Join(ServerProcess server, Load load) => Task.WhenAll(Enumerable.Range(0, Players).Select(async _ =>
    {
        var client = new Client(server.Address) { Insists = true };
        await client.Register();
        await client.Do("/dbg/skip_tutorial");
        foreach (var code in new[] { "cur_crystal_900000", "cur_fp_900000", "cur_money_9000000" })
        {
            await client.Do("/dbg/present", new { code });
        }
        await client.CollectEverything();
        // Read last, after the presents are collected, because from here on the visitor only adds
        // to and subtracts from this number.
        return new Visitor(client, load, await JewelsOf(client));
    })).Result;

    private static async Task<int> JewelsOf(Client client) => (await client.Call<ResponseGetSummary>("/coin/get_summary")).has_coins;

    private sealed class Load
    {
        /// <summary>
        /// A field and not a property, since Interlocked.Increment needs a reference to it.
        /// </summary>
        public int Errors;

        public ConcurrentQueue<double> Times { get; } = [];

        /// <summary>
        /// Each player begins a step only when the last one has ended, so there are never more
        /// steps in flight than players. The end is looked at between steps, so no visit is cut off
        /// halfway. It is also among the awaited tasks, so that its own failure comes out here.
        /// </summary>
        public void Run(Visitor[] players, Task end, Func<Visitor, Task> step) => Task.WaitAll(players.Select(async player =>
        {
            while (!end.IsCompleted) await step(player);
        }).Append(end));
    }

    /// <summary>
    /// The parameter jewels is the visitor's running state: what the account should hold after all
    /// calls so far.
    /// </summary>
    private sealed class Visitor(Client client, Load load, int jewels)
    {
        private const int DrawPrice = 100;
        private const int RecoveryPrice = 100;

        private static readonly Packdata.QuestParty[] Party = [new() { character_id = 5, main_badge_id = 3, sub_badge_id = 62 }];

        private int visits;

        /// <summary>
        /// A reply other than 200 counts as an error, but its time is kept as well and the caller
        /// still gets the reply.
        /// </summary>
        public async Task<Reply> Time(string path, object? request = null)
        {
            var start = Stopwatch.GetTimestamp();
            var reply = await client.Call(path, request);
            load.Times.Enqueue(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (reply.Status != 200) Interlocked.Increment(ref load.Errors);
            return reply;
        }

        /// <summary>The calls of a player who looks in, plays a quest, draws, and polishes a badge.</summary>
        public async Task Visit()
        {
            string[] lists = ["/home", "/order/list", "/pbox/list", "/member/list", "/quest/list", "/follow/list"];
            foreach (var path in lists) await Time(path);
            if (++visits % 5 == 0)
            {
                await Time("/supply/ap_recover", new { use_rj = RecoveryPrice });
                jewels -= RecoveryPrice;
            }
            await Time("/quest/start", new { quest_id = 1, cache_key = "helper_1", members = Party });
            var ended = await Time("/quest/end");
            // The chests are random to the visitor, so their jewels can only be learnt from an
            // answer that succeeded.
            if (ended.Status == 200) jewels += JewelsIn(ended.As<ResponseQuestExec>().update_result!.chests);

            await Time("/gacha/friend", new { count = 1 });
            await Time("/gacha/jewel", new { gacha_code = "jewel_gacha", count = 1 });
            jewels -= DrawPrice;
            await Time("/member/list");
            int[] badges = [3, 9, 18, 58, 62];
            // Goes round the five badges: visit 1 takes badge 9, visit 4 badge 62, visit 5 badge
            // 3. Ending before visit 200 keeps it to at most 40 requests for each badge.
            if (visits < 200) await Time("/badge/enhance", new { badge_id = badges[visits % badges.Length], level_plus = 1 });
        }

        public async Task<bool> HasItsJewels() => await JewelsOf(client) == jewels;

        private static int JewelsIn(List<Packdata.Present> chests) =>
            chests.Where(chest => chest.jewels != null).Sum(chest => chest.db_present.amount);
    }
}
