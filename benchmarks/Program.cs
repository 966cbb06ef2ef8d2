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

foreach (var (names, run) in measurements)
{
    if (args.Length > 0 && !names.Intersect(args).Any()) continue;
    foreach (var figure in run()) Console.WriteLine(figure);
}

return 0;
