using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody swims into every crevice, drags the camera about, and wants to see its fish all the while.</summary>
public class ViewInNarrowPlacesTests : WorldTest
{
    private const float FrameTime = 1 / 15f;

    private readonly Random random = new(4);
    private Vector2 hand;
    private Vector2 target;
    private bool isDragging;

    [Theory]
    [InlineData("Leopardshark")]
    [InlineData("Sailfish")]
    public void A_long_fish_is_seen_in_caves_and_crevices(string look)
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        SkinManager.Required.CheatGetAllSkins();
        SkinManager.Required.SetSkinForAll(SkinManager.Required.Skins.Find(one => one.Name == look)!);
        var player = PlayerSpawner.Player!;
        var life = ProjectContext.Container!.Resolve<PlayerModel>();

        float unseen = 0, all = 0, longest = 0;
        Keys.Press(KeyCode.W);
        foreach (var place in FindNarrowPlaces())
        {
            player.Movement.Teleport(place, Angles.FromEuler(0, random.Next(360)));
            player.Graphic.UpdateTransformInstantly();
            player.PersonCamera.Teleport();
            float since = 0;
            for (float time = 0; time < 20; time += FrameTime)
            {
                life.satiety.CurSatiety = life.satiety.maxSatiety;
                life.combat.damageTaker.CurHealth = life.combat.damageTaker.MaxHealth;
                SimplePlayer.TakeTalents();
                Drag(time);
                Frames(1, FrameTime);
                all += FrameTime;
                since = IsSeen(player) ? 0 : since + FrameTime;
                unseen += since > 0 ? FrameTime : 0;
                longest = MathF.Max(longest, since);
            }
        }
        Assert.True(longest < 2.5f && unseen < all * 0.01f, $"Unseen for {longest:0.0} s on end, and {unseen:0.0} of {all:0} s in all.");
    }

    /// <summary>Back and forth near the upper middle of the screen, now in short strokes, now held for long.</summary>
    private void Drag(float time)
    {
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
        hand = Vector2.Lerp(hand, target, 0.2f);
        Pointers.Move(0, hand);
    }

    /// <summary>The caves, and wherever else rocks are close on all sides.</summary>
    internal static List<Vector3> FindNarrowPlaces()
    {
        var places = Cave.SimpleCaves.Select(static cave => cave.Transform.Position).ToList();
        var random = new Random(1);
        var all = new List<(float Room, Vector3 Place)>();
        for (int i = 0; i < 10_000; i++)
        {
            var anywhere = new Vector3(random.Next(-215, 215), random.Next(70), random.Next(-215, 215));
            if (Navigation.FindNearest(anywhere, 8, out var hit)) { all.Add((RoomAt(hit.Position + new Vector3(0, 2, 0)), hit.Position)); }
        }
        foreach (var (_, place) in all.OrderBy(static one => one.Room))
        {
            if (places.TrueForAll(one => Vector3.Distance(one, place) > 12)) { places.Add(place); }
            if (places.Count == 28) { break; }
        }
        return places;
    }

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

    /// <summary>At least two fifths of the body are in the picture, with no rock before them, and not faded away.</summary>
    private static bool IsSeen(Player player)
    {
        var (body, eye) = (player.MeshRenderer!, Camera.Main!);
        if (body.Opacity < 0.4f) { return false; }
        int seen = 0;
        for (int part = -2; part <= 2; part++)
        {
            var place = body.WorldBounds.Center + (body.Transform.Forward * (body.LocalBounds.Size.Z * part / 5));
            var onScreen = eye.WorldToScreen(place);
            bool isInPicture = onScreen.Z > 0 && onScreen.X > 0 && onScreen.X < Screen.Width && onScreen.Y > 0 && onScreen.Y < Screen.Height;
            var way = place - eye.Transform.Position;
            bool isHidden = Physics.CastRay(eye.Transform.Position, way, way.Length(), Layers.Solid, out var solid) && solid.Collider.SceneObject.Tag != Tags.GivesWay;
            if (isInPicture && !isHidden) { seen++; }
        }
        return seen >= 2;
    }
}
