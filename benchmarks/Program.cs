using System.Diagnostics;
using System.Reflection;
using Benchmarks;

var measurements = (
    from type in Assembly.GetExecutingAssembly().GetTypes()
    from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
    let names = method.GetCustomAttribute<MeasuresAttribute>()?.Names
    where names != null
    orderby names[0]
    select (Names: names, Run: method.CreateDelegate<Func<IEnumerable<Figure>>>())).ToList();

var known = measurements.SelectMany(measurement => measurement.Names).ToList();
if (args.Except(known).FirstOrDefault() is { } unknown)
{
    Console.Error.WriteLine($"No figure is called {unknown}. These are: {string.Join(' ', known)}");
    return 2;
}

var wanted = measurements.FindAll(measurement => args is [] || measurement.Names.Intersect(args).Any());
if (wanted is [var only])
{
    foreach (var figure in only.Run()) Console.WriteLine(figure);
    return 0;
}

// Each in a process of its own: the runtime compiles for what ran first, so one measurement would warm or slow the next.
foreach (var (names, _) in wanted)
{
    using var process = Process.Start("dotnet", [Assembly.GetExecutingAssembly().Location, names[0]]);
    process.WaitForExit();
    if (process.ExitCode != 0) return process.ExitCode;
}

return 0;
