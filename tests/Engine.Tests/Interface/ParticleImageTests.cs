/*
 * Follows one burst of particles frame by frame, counting quads as particles, and then checks that
 * Stop clears a burst at once.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests.Interface;

public class ParticleImageTests : CanvasTest
{
    [Fact]
    public void They_fly_out_of_their_place_and_are_gone_when_the_last_has_faded()
    {
        var image = new SceneObject("Stars", Canvas.Transform).Add(new ParticleImage { Sprite = Sprite.Plain, Count = 12, Duration = 0.5f, Lifetime = 1, Speed = 100 });
        Frames(10);
        Assert.False(image.IsPlaying);

        image.Play();
        var painter = new Painter();
        var seen = new List<int>();
        // The limit ends the loop if the burst never does.
        while (image.IsPlaying && seen.Count < 200)
        {
            Frames(1);
            painter.Paint();
            seen.Add(painter.Vertices.Length / 4);
        }
        // The last particle appears by 0.5 s and lives for 1 s.
        Assert.InRange(seen.Count / 60f, 1.4f, 1.55f);
        // After 16 frames, 16 / 60 / 0.5 × 12 is about 6 particles.
        Assert.InRange(seen[15], 5, 7);
        Assert.Equal(12, seen[35]);

        image.Play();
        Frames(20);
        image.Stop();
        painter.Paint();
        Assert.Equal((false, 0), (image.IsPlaying, painter.Vertices.Length));
    }
}
