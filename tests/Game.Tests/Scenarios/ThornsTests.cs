/*
 * Drives the wolf from a start beside the border towards a goal behind the den and fails as soon
 * as it comes within 8 m of it, height left out. Each of the eight rounds lasts 14 s, with the
 * course slanted at random and a jump now and then, to try many gaps. The random numbers are
 * seeded once, so the rounds differ from each other but the sequence of slants repeats in each
 * run.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The thorns keep newcomers out of the great stag's land.</summary>
public class ThornsTests : WorldTest
{
    /// <summary>One squeezed through between them and the forest's border, and the quest's card knew no way out.</summary>
    [Theory]
    [InlineData(66, 118, 96, 104)]
    [InlineData(114, 62, 108, 92)]
    public void Nobody_gets_behind_the_den_along_the_border(float x, float z, float goalX, float goalZ)
    {
        Wilds.EnterForest(3);
        Clearing.SkipIntroduction();
        Wilds.Run(2);
        var random = new Random(5);
        var (wolf, start, goal) = (Wilds.Wolf, new Vector3(x, 0, z), new Vector3(goalX, 0, goalZ));
        start.Y = Terrain.Active.Current!.HeightAt(start) + 0.5f;
        for (int round = 0; round < 8; round++)
        {
            foreach (var squad in Wilds.Enemies.SpawnDatas.Where(static squad => !squad.IsBossSquad).ToArray()) { Wilds.Enemies.Destroy(squad); }
            wolf.Movement.Teleport(start, Quaternion.Identity);
            float slant = 0;
            for (int step = 0; step < 140; step++)
            {
                // A new slant every 0.8 s, from -70 to 69 degrees, so the wolf still makes for the
                // goal.
                if (step % 8 == 0) { slant = random.Next(-70, 70); }
                if (step % 10 == 0) { Keys.Press(KeyCode.Space); }
                else { Keys.Release(KeyCode.Space); }
                WolfPilot.Steer((goal - wolf.Transform.Position).Rotate(slant, Vector3.UnitY));
                Wilds.Run(0.1f);
                Assert.True(((goal - wolf.Transform.Position) with { Y = 0 }).IsLonger(8), $"It is at {wolf.Transform.Position:0}.");
            }
            WolfPilot.Stop();
        }
    }
}
