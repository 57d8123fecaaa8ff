/*
 * Takes the fish to the tightest spots of the reef and checks what the camera shows there.
 * FindNarrowPlaces supplies the same spots to both tests. The first swims on for 20 s at each,
 * while Drag works the mouse, and sums up the time in which the fish is hidden or too large. The
 * second opens the birth stage at four headings per spot and has CountRocks look for rock between
 * the eye and the curtain. The state of a drag lives in fields, as one stroke lasts over many
 * frames.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody swims into every crevice, drags the camera about, and wants to see its fish all the while.</summary>
public class ViewInNarrowPlacesTests(ITestOutputHelper output) : WorldTest
{
    private const float FrameTime = 1 / 15f;

    /// <summary>
    /// The seed is fixed and xUnit makes a new instance for each case, so every look meets the same
    /// headings and strokes.
    /// </summary>
    private readonly Random random = new(4);
    private Vector2 hand;
    private Vector2 target;
    private bool isDragging;

    [Theory]
    [InlineData("Garibaldi")]
    [InlineData("Leopardshark")]
    [InlineData("Sailfish")]
    public void In_caves_and_crevices_the_fish_is_seen_and_does_not_fill_the_picture(string look)
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        SkinManager.Required.CheatGetAllSkins();
        SkinManager.Required.SetSkinForAll(SkinManager.Required.Skins.Find(one => one.Name == look)!);
        var player = PlayerSpawner.Player!;
        var life = ProjectContext.Container!.Resolve<PlayerModel>();

        float unseen = 0, all = 0, longest = 0, large = 0;
        Keys.Press(KeyCode.W);
        foreach (var place in FindNarrowPlaces())
        {
            player.Movement.Teleport(place, Angles.FromEuler(0, random.Next(360)));
            player.Graphic.UpdateTransformInstantly();
            player.PersonCamera.Teleport();
            // Begins at 0 in each place, so that a stretch unseen is not carried over a teleport.
            float since = 0;
            for (float time = 0; time < 20; time += FrameTime)
            {
                // Food and health are filled up each frame, lest the fish die before its 20 s are
                // over.
                life.satiety.CurSatiety = life.satiety.maxSatiety;
                life.combat.damageTaker.CurHealth = life.combat.damageTaker.MaxHealth;
                SimplePlayer.TakeTalents();
                Drag(time);
                Frames(1, FrameTime);
                all += FrameTime;
                // Seconds on end with fewer than two fifths of the fish in view. A frame lasts
                // 1/15 s, so seven in a row (0.47 s) pass the limit of half a second and eight
                // (0.53 s) do not.
                since = Sight.FifthsSeen(player.MeshRenderer!) >= 2 ? 0 : since + FrameTime;
                if (Sight.ShareOf(player.MeshRenderer!) > 0.2f) { large += FrameTime; }
                unseen += since > 0 ? FrameTime : 0;
                longest = MathF.Max(longest, since);
            }
        }
        string found = $"Of {all:0} s it is unseen for {unseen:0.0}, {longest:0.0} of them on end, and fills the picture for {large:0.0}.";
        output.WriteLine(found);
        // Twenty-eight places make 560 s, of which less than 5.6 may be unseen and less than 8.4
        // too large.
        Assert.True(longest < 0.5f && unseen < all * 0.01f && large < all * 0.015f, found);
    }

    /// <summary>A wall of the cave cut off the curtain, and a parent.</summary>
    [Fact]
    public void Where_a_child_is_born_no_rock_is_in_the_picture()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = PlayerSpawner.Player!;
        var stage = Scenes.FindFirst<BirthStage>(inactive: true)!;
        // Gathers all the places before it fails, so that one run names each of them.
        var cut = new List<string>();
        foreach (var place in FindNarrowPlaces())
        {
            for (int yaw = 0; yaw < 360; yaw += 90)
            {
                player.Movement.Teleport(place, Angles.FromEuler(0, yaw));
                player.Graphic.UpdateTransformInstantly();
                player.PersonCamera.Teleport();
                Frames(5);
                stage.Open();
                int rays = CountRocks(Camera.Main!);
                if (rays > 0) { cut.Add($"{place:0} {yaw}: {rays}"); }
                stage.Close();
            }
        }
        output.WriteLine(string.Join("\n", cut));
        Assert.Equal([], cut);
    }

    /// <summary>Of twenty-five places of the curtain.</summary>
    private static int CountRocks(Camera camera)
    {
        // Half the height of the picture at a depth of 0.95. Dividing by 360 instead of 180 halves
        // the angle: for 60 degrees it is tan 30° * 0.95, about 0.55.
        float high = MathF.Tan(camera.FieldOfView * MathF.PI / 360) * 0.95f;
        int count = 0;
        for (int i = 0; i < 25; i++)
        {
            // Five columns by five rows. The outermost lie 1.76 half heights to the side, nearly
            // the edge of a 16:9 picture, and one half height up or down.
            var way = camera.Transform.ToWorld(new Vector3(((i % 5) - 2) * high * 0.88f, ((i / 5) - 2) * high / 2, 0.95f)) - camera.Transform.Position;
            // Cast there and back, as a ray may miss a surface which it meets from behind. Either
            // hit counts the point once.
            if (Physics.CastRay(camera.Transform.Position, way.Normalized(), way.Length(), Layers.Solid, out _)
                || Physics.CastRay(camera.Transform.Position + way, -way.Normalized(), way.Length(), Layers.Solid, out _)) { count++; }
        }
        return count;
    }

    /// <summary>Back and forth near the upper middle of the screen, now in short strokes, now held for long.</summary>
    private void Drag(float time)
    {
        // The chance per second, cut down to one frame. At 0.7 the button changes about every 1.4
        // s, after ten seconds at 0.15 only about every 6.7 s.
        if (random.NextSingle() < FrameTime * (time < 10 ? 0.7f : 0.15f))
        {
            if (isDragging) { Pointers.Release(0, hand); }
            else
            {
                hand = new Vector2(random.Next(560, 720), random.Next(430, 550));
                target = hand + new Vector2(random.Next(-300, 300), random.Next(-120, 120));
                Pointers.Press(0, hand);
            }
            isDragging = !isDragging;
        }
        if (!isDragging) { return; }
        // A fifth of what is left each frame: of 100 pixels 80 remain, then 64, so a stroke starts
        // fast and dies away.
        hand = Vector2.Lerp(hand, target, 0.2f);
        Pointers.Move(0, hand);
    }

    /// <summary>The caves, and wherever else rocks are close on all sides.</summary>
    internal static List<Vector3> FindNarrowPlaces()
    {
        var places = Cave.SimpleCaves.Select(static cave => cave.Transform.Position).ToList();
        // A generator of its own keeps the places the same, whatever the tests have drawn before.
        var random = new Random(1);
        var all = new List<(float Room, Vector3 Place)>();
        for (int i = 0; i < 10_000; i++)
        {
            var anywhere = new Vector3(random.Next(-215, 215), random.Next(70), random.Next(-215, 215));
            if (Navigation.FindNearest(anywhere, 8, out var hit)) { all.Add((RoomAt(hit.Position + new Vector3(0, 2, 0)), hit.Position)); }
        }
        // The tightest come first. A place within 12 of one already chosen is passed over, or a
        // single crevice would take up the list. The caves count towards the 28.
        foreach (var (_, place) in all.OrderBy(static one => one.Room))
        {
            if (places.TrueForAll(one => Vector3.Distance(one, place) > 12)) { places.Add(place); }
            if (places.Count == 28) { break; }
        }
        return places;
    }

    /// <summary>
    /// Sums the free way in 24 directions, eight headings at three pitches, each 5 at most. Open
    /// water gives 120, and less means tighter.
    /// </summary>
    private static float RoomAt(Vector3 place)
    {
        float room = 0;
        for (int yaw = 0; yaw < 360; yaw += 45)
        {
            for (int pitch = -60; pitch <= 0; pitch += 30)
            {
                var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(pitch, yaw));
                room += Physics.CastSphere(place, 0.3f, way, 5, Layers.Solid, out var wall) ? wall.Distance : 5;
            }
        }
        return room;
    }
}
