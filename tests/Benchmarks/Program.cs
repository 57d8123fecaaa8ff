using Shoalkin.Benchmarks;

EngineFigures.Measure();
GameFigures.MeasureWorld();
GameFigures.MeasurePicture();
