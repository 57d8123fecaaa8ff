using System.IO;
using System.Linq;
using Shoalkin.Benchmarks;

// What can be measured for itself, in the order in which all of it is.
var groups = new Dictionary<string, Action<string>>
{
    ["start"] = StartFigures.Measure,
    ["menu"] = PlayFigures.MeasureMenu,
    ["play"] = PlayFigures.MeasureMinute,
    ["places"] = PlaceFigures.MeasureReef,
    ["swimming"] = PlayFigures.MeasureSwimming,
    ["few-cores"] = PlaceFigures.MeasureOnFewCores,
    ["reef"] = WorldFigures.MeasureReef,
    ["crowd"] = WorldFigures.MeasureCrowds,
    ["forest"] = WorldFigures.MeasureForest,
    ["forest-play"] = PlayFigures.MeasureForestMinute,
    ["running"] = PlayFigures.MeasureRunning,
    ["forest-places"] = PlaceFigures.MeasureForest,
    ["engine"] = _ => EngineFigures.Measure(),
    ["long-play"] = PlayFigures.MeasureTenMinutes,
    ["long-forest-play"] = PlayFigures.MeasureTenForestMinutes,
};
if (args is [Absences.Guard])
{
    Absences.Watch();
    return 0;
}
if (args.FirstOrDefault(name => !groups.ContainsKey(name)) is { } unknown)
{
    Console.Error.WriteLine($"There is nothing to measure named {unknown}, only {string.Join(", ", groups.Keys)}.");
    return 2;
}
if (args.Length != 1)
{
    // Each in a program of its own, so that nothing is measured on what was before it.
    // Who wants ten minutes of play asks for them.
    foreach (string name in args.Length > 0 ? args : groups.Keys.Where(static name => !name.StartsWith("long-", StringComparison.Ordinal)))
    {
        if (Figures.RunAgain([], name) is not 0 and var code) { return code; }
    }
    return 0;
}
// The player's own saved game stays out of it.
var data = Directory.CreateTempSubdirectory("shoalkin-bench-");
groups[args[0]](data.FullName);
data.Delete(recursive: true);
return 0;
