/*
 * Makes the scenery behind the menu in two stages. Prepare starts the slow work, which is sand,
 * rock and garden, on a background task held in a static field. Build waits for that task and then
 * adds everything to the scene on the caller's own thread. Build also works without Prepare, but
 * then the caller waits for all of the work.
 */
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The corner of the reef that the menu looks into: two gardens on rock, with open water between them.</summary>
internal sealed class MenuReef
{
    /// <summary>Length and width of the sand, whose middle is before the camera.</summary>
    private const float Side = 128;

    private static Task<MenuReef>? work;

    private readonly HeightField sand = MakeSand();
    private readonly GroundLayer layer = new(GroundPictures.Sand(), 6, Color.Hex(0xFFF0E2));
    private readonly MenuRock rock;
    private readonly MenuGarden garden;

    private MenuReef()
    {
        // The sand is ready here, since field initializers run before this body. The garden in
        // turn needs the finished rock.
        rock = new MenuRock(sand);
        garden = new MenuGarden(rock);
    }

    /// <summary>Begins in the background with what takes long.</summary>
    public static void Prepare() => work = Task.Run(static () => new MenuReef());

    public static void Build(Transform corner)
    {
        if (work is null) { Prepare(); }
        var reef = work!.Result;
        // Each reef is used once: without another Prepare, the next Build starts a new one.
        work = null;
        reef.AddGround(corner);
        reef.rock.AddTo(corner);
        reef.garden.AddTo(corner);
        AddLife(corner);
    }

    private static HeightField MakeSand()
    {
        const float CellSize = 1.6f;
        // 128 / 1.6 gives 80 cells, and one more point closes the last of them: 81 each way.
        int points = (int)(Side / CellSize) + 1;
        var sand = new HeightField(points, points, CellSize);
        for (int row = 0; row < points; row++)
        {
            for (int column = 0; column < points; column++)
            {
                var place = (new Vector2(column, row) * CellSize) - new Vector2(Side / 2);
                float dunes = (Noise.Rough(new Vector3(place * 0.09f, 3)) - 0.5f) * 1.3f;
                // It falls away behind the gardens.
                float fall = Smooth.Step(14, 50, place.Y) * 7;
                // The 10 is taken off again in AddGround and in MenuRock.GroundAt, so the three
                // must change together.
                sand[column, row] = 10 + dunes - fall;
            }
        }
        return sand;
    }

    private void AddGround(Transform corner)
    {
        // Half a side back puts the field's middle, not its first point, at the corner's origin.
        var ground = corner.SceneObject.AddChild("Sand", new Vector3(-Side / 2, -10, -Side / 2));
        ground.Add(new Terrain { Field = sand, Layers = [layer] });
    }

    /// <summary>The menu stops the game's time, and everything here lives on.</summary>
    private static void AddLife(Transform corner)
    {
        var shoal = corner.SceneObject.AddChild("Shoal", new Vector3(-1.5f, 4.8f, 13));
        shoal.Add(new SkinnedMeshRenderer
        {
            Mesh = Shoal.MakeMesh(1, new(0.4f, Color.Hex(0xFF7A3A), Color.Hex(0xFFA060), Color.Hex(0xFFA060), Color.Hex(0xFFD0A0), Color.Hex(0xFFB040))),
            Material = new Material { Gloss = 0.4f },
            HasShadow = false,
        });
        shoal.Add(new Shoal { Reach = 5, Speed = 1.4f, IsUnscaled = true });

        Specks.AddTo(corner.SceneObject.AddChild("Specks"));
        foreach (var vent in (ReadOnlySpan<Vector3>)[new(-3.4f, 0, 5.5f), new(3.6f, 0, 9)])
        {
            var bubbles = corner.SceneObject.AddChild("Bubbles", vent);
            BubbleColumn.AddTo(bubbles);
            bubbles.Add(new MenuParticleSystem { ParticleSystem = bubbles.Get<ParticleSystem>() });
        }
        // This has to come last, since it finds only clouds that are already there. The shoal is
        // switched by its own IsUnscaled.
        foreach (var cloud in corner.SceneObject.FindAllInChildren<ParticleSystem>())
        {
            cloud.UsesUnscaledTime = true;
        }
    }
}
