using System.IO;
using Shoalkin.Benchmarks;

// The player's own saved game stays out of it.
var data = Directory.CreateTempSubdirectory("shoalkin-bench-");
EngineFigures.Measure();
GameFigures.MeasureWorld(data.FullName);
GameFigures.MeasureCrowd(data.FullName);
GameFigures.MeasurePicture(data.FullName);
GameFigures.MeasureMenu(data.FullName);
data.Delete(recursive: true);
