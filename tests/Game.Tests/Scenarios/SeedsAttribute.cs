using System.Globalization;
using System.Linq;
using System.Reflection;
using Xunit.Sdk;

namespace Shoalkin.Game.Tests;

/// <summary>Plays a test with some seeds of chance, and with as many as the environment variable SEEDS says.</summary>
/// <param name="byDay">How many have to do while nobody asks for more.</param>
/// <param name="row">What the test is told before the seed.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SeedsAttribute(int byDay, params object[] row) : DataAttribute
{
    private static readonly string? wanted = Environment.GetEnvironmentVariable("SEEDS");

    public override IEnumerable<object[]> GetData(MethodInfo testMethod) =>
        Enumerable.Range(1, wanted is null ? byDay : int.Parse(wanted, CultureInfo.InvariantCulture)).Select(seed => (object[])[.. row, seed]);
}
