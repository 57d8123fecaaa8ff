using System.Buffers.Binary;
using System.Linq;
using System.Threading.Tasks;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class SoundTests
{
    private static readonly AudioClip[] loops = [.. Sounds.Eating, Sounds.SwimSlow, Sounds.SwimFast];

    public static TheoryData<string> Names
    {
        get
        {
            ForestNoises.Announce();
            return [.. Sounds.All.Select(clip => clip.Name)];
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public async Task A_short_sound_is_heard_undistorted_and_ends_without_a_click(string name)
    {
        var clip = Sounds.All.Single(clip => clip.Name == name);
        short[] samples = await clip.Prepare();
        Assert.Equal(clip.Frames, samples.Length);
        Assert.InRange(samples.Select(sample => Math.Abs((int)sample)).Max(), 1000, 30000);

        // What loops may step from its end to its beginning as it does everywhere else.
        bool isLoop = loops.Contains(clip) || name.Contains("water 1");
        int greatest = isLoop ? samples.Zip(samples.Skip(1), (one, next) => Math.Abs(next - one)).Max() : 100;
        Assert.InRange(Math.Abs((isLoop ? samples[0] : 0) - samples[^1]), 0, greatest);
    }

    [Fact]
    public void Recordings_are_as_long_as_their_scores()
    {
        foreach (var clip in Recordings.All)
        {
            byte[] file = Assets.Read($"music/{clip.Name}.ogg");
            // The last page of an ogg file tells how many samples there are up to its end.
            int page = file.AsSpan().LastIndexOf("OggS"u8);
            long frames = BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(page + 6));
            Assert.Equal(clip.Frames + Shoalkin.Content.Synthesis.Seam.Overlap, frames);
        }
    }
}
