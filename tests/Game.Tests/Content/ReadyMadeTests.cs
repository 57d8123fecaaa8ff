using System.IO;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The game looks the same whether it makes things or reads what the build has made.</summary>
public sealed class ReadyMadeTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public static TheoryData<string, Func<object>> Things => new()
    {
        { "the reef", static () => ReefPlan.Make().Result },
        { "the forest", static () => ForestPlan.Make().Result },
        { "a fish", static () => Looks.Of(Cast.Heroes[0]) is var fish ? new Looks.Body(fish.Mesh, fish.DistantMesh, fish.Material) : null! },
        { "a wolf", static () => BeastLooks.Of(ForestKinds.Wolf) is var wolf ? new Looks.Body(wolf.Mesh, wolf.DistantMesh, wolf.Material) : null! },
    };

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [MemberData(nameof(Things))]
    public void Nothing_is_lost_of_what_is_made_ahead(string name, Func<object> make)
    {
        string made = Path.Combine(folder, "made"), read = Path.Combine(folder, "read");
        Keep(made, make());
        Keep(read, ReadyFile.Open(made, maker: "")!.Read(name)!);
        Assert.True(File.ReadAllBytes(made).AsSpan().SequenceEqual(File.ReadAllBytes(read)));

        // Not what others have made meanwhile: the menu of an earlier test may still be painting animals.
        void Keep(string path, object thing)
        {
            var writer = new ReadyFileWriter();
            writer.Add(name, thing);
            writer.Save(path, maker: "");
        }
    }
}
