/*
 * Checks that objects written to a file by ReadyMade.Keep come back from ReadyMade.Get, and that a
 * file that is damaged, foreign or locked is passed over. A test keeps something, opens the file
 * and then calls Get with a function that would make the thing anew. Whether that function runs
 * tells if the file was used. What is open is static state shared by all tests here, so Dispose
 * resets it.
 */
using System.IO;
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Tests;

/// <summary>What the build makes for the start, and what becomes of it when something is wrong with it.</summary>
public sealed class ReadyMadeTests : IDisposable
{
    private const string Name = "Pond";

    private readonly string path = Path.GetTempFileName();

    /// <summary>
    /// Brings together what has to survive the file: text, an array, a material, a list of tuples
    /// and an optional number.
    /// </summary>
    private sealed record Pond(string Name, Mesh[] Fish, Material Water, IReadOnlyList<(Mesh Fish, float Size)> Largest, float? Depth = null);

    public void Dispose()
    {
        // Must come before the deletion, so that the file is no longer the one in use and later
        // tests do not find it open.
        ReadyMade.Open("");
        File.Delete(path);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_kept_is_read_as_it_was_made(bool isPacked)
    {
        Keep(() => Make(isPacked));
        ReadyMade.Open(path, typeof(ReadyMade).Assembly);
        // The function throws, so a result can only have come from the file.
        var (made, read) = (Make(isPacked), ReadyMade.Get<Pond>(Name, static () => throw new InvalidOperationException("It is there already.")));

        Assert.Equal((made.Name, made.Depth), (read.Name, read.Depth));
        Assert.Equal(made.Fish[0].Vertices, read.Fish[0].Vertices);
        Assert.Equal(made.Fish[0].Bounds, read.Fish[0].Bounds);
        // The small mesh is both in the array and the simpler form of the large one. It must come
        // back as one object, not as two equal copies.
        Assert.Same(read.Fish[0], read.Fish[1].Simpler);
        Assert.Equal((read.Fish[1], 3), read.Largest.Single());
        Assert.Equal((made.Water.Color, made.Water.Sway, made.Water.Queue), (read.Water.Color, read.Water.Sway, read.Water.Queue));
        var picture = read.Water.Texture!;
        Assert.Equal((9, 5, "Ripples", false, isPacked), (picture.Width, picture.Height, picture.Name, picture.Repeats, picture.IsPacked));
        // Whoever draws it wants room for smaller copies, too.
        byte[] pixels = new byte[300];
        picture.CopyPixels(pixels);
        // The picture itself takes 9 × 5 × 4 = 180 bytes. The rest of the 300 is room to spare and
        // is not compared.
        Assert.Equal(made.Water.Texture!.Pixels, pixels[..(9 * 5 * 4)]);
        Assert.Equal(made.Water.Texture!.Pixels, picture.Pixels);
    }

    [Fact]
    public void Things_that_show_the_same_picture_share_it()
    {
        var picture = new Texture(2, 2);
        ReadyMade.Keep(path, () => _ = (ReadyMade.Get("one", () => new Material { Texture = picture }), ReadyMade.Get("other", () => new Material { Texture = picture })));
        ReadyMade.Open(path);
        // These functions make materials without a texture, so a texture that is there was read,
        // and both must hold the same instance.
        var (one, other) = (ReadyMade.Get("one", static () => new Material()), ReadyMade.Get("other", static () => new Material()));
        Assert.NotNull(one.Texture);
        Assert.Same(one.Texture, other.Texture);
    }

    /// <summary>
    /// Each entry takes the bytes of a good file and spoils them: shortened, with the first 16
    /// bytes zeroed, or with one bit changed. The last kind keeps its length, so only a check of
    /// the contents can notice it.
    /// </summary>
    public static TheoryData<string, Func<byte[], byte[]>> Faults => new()
    {
        { "empty", static _ => [] },
        { "cut off in its list", static all => all[..^1] },
        { "cut off early", static all => all[..40] },
        { "never finished", static all => [.. new byte[16], .. all[16..]] },
        { "damaged where the thing is", static all => Damage(all, 16 + (all.Length / 3)) },
        { "damaged in a picture", static all => Damage(all, 16 + 40) },
        { "damaged in its list", static all => Damage(all, all.Length - 9) },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_file_with_a_fault_is_as_good_as_none(string fault, Func<byte[], byte[]> spoil)
    {
        Keep(static () => Make());
        File.WriteAllBytes(path, spoil(File.ReadAllBytes(path)));
        // Opening the spoiled file must not throw. The fault shows only in that Get falls back to
        // making the thing.
        ReadyMade.Open(path, typeof(ReadyMade).Assembly);
        Assert.True(IsMadeAnew(), fault);
    }

    [Fact]
    public void What_other_code_has_made_is_left_alone()
    {
        Keep(static () => Make());
        ReadyMade.Open(path, typeof(ReadyMade).Assembly);
        Assert.False(IsMadeAnew());
        // The file was kept for the assembly of ReadyMade, so opening it for another one must not
        // use it. A path without a file replaces the one before in the same way.
        ReadyMade.Open(path, typeof(ReadyMadeTests).Assembly);
        Assert.True(IsMadeAnew());
        ReadyMade.Open(path + ".absent", typeof(ReadyMade).Assembly);
        Assert.True(IsMadeAnew());
    }

    [Fact]
    public void A_file_that_may_not_be_opened_is_as_good_as_none()
    {
        Keep(static () => Make());
        // Holds the file without sharing, so ReadyMade cannot open it. It is released at the end
        // of the method, before Dispose deletes the file.
        using var other = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        ReadyMade.Open(path, typeof(ReadyMade).Assembly);
        Assert.True(IsMadeAnew());
    }

    [Fact]
    public void What_could_not_be_read_again_is_refused()
    {
        // Types that cannot be restored are refused while keeping, and so is a name used twice,
        // instead of failing later at the start of a game.
        Assert.Throws<NotSupportedException>(() => Keep(static () => new Action(Loop.Quit)));
        Assert.Throws<NotSupportedException>(() => Keep(static () => new Dictionary<string, int>()));
        Assert.Throws<ArgumentException>(() => ReadyMade.Keep(path, static () => _ = ReadyMade.Get(Name, static () => "one") + ReadyMade.Get(Name, static () => "other")));
    }

    /// <summary>
    /// Makes new objects with equal contents at each call, so that a test can compare what was read
    /// with a fresh copy. The large mesh appears in both lists and refers to the small one, which
    /// gives the file shared references to keep.
    /// </summary>
    private static Pond Make(bool isPacked = false)
    {
        var small = new Mesh { Name = "Minnow", Vertices = [Vector3.One, Vector3.UnitX, Vector3.Zero], Triangles = [0, 1, 2] };
        var large = new Mesh { Name = "Pike", Vertices = [new Vector3(7)], Simpler = small, Bounds = new Bounds(Vector3.One, Vector3.One) };
        var ripples = new Texture(9, 5, "Ripples", static () => [.. Enumerable.Range(0, 9 * 5 * 4).Select(static i => (byte)(i / 3))]) { Repeats = false, IsPacked = isPacked };
        return new Pond("Deep pond", [small, large], new Material { Color = new Color(0.1f, 0.2f, 0.3f), Sway = 2, Queue = 77, Texture = ripples }, [(large, 3)], Depth: 4);
    }

    private static byte[] Damage(byte[] all, int at)
    {
        // Flips the lowest bit in the array it was given and returns the same array.
        all[at] ^= 1;
        return all;
    }

    /// <summary>
    /// True if Get had to call the function, which means that nothing usable was open under the
    /// name.
    /// </summary>
    private static bool IsMadeAnew()
    {
        bool isMade = false;
        ReadyMade.Get(Name, () =>
        {
            isMade = true;
            return Make();
        });
        return isMade;
    }

    /// <summary>
    /// Records the assembly of ReadyMade as the maker, so a test must pass the same one to Open to
    /// get the thing back.
    /// </summary>
    private void Keep(Func<object> make) => ReadyMade.Keep(path, () => ReadyMade.Get(Name, make), typeof(ReadyMade).Assembly);
}
