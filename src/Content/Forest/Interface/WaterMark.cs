/*
 * Leads a thirsty wolf to the nearest water that is no swamp. AddTo builds the sign and hands its
 * group and pointer to the component, which then works in OnLateUpdate: it looks for a shore now
 * and then, fades the sign in or out, and moves it to the shore's place on the screen. The last
 * shore is kept while the sign fades, so that it still has a place to stand.
 */
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Shows a thirsty wolf the nearest water: where it is seen from near at any time, elsewhere when it longs for some.</summary>
internal sealed class WaterMark : Component
{
    private const float Size = 70;

    /// <summary>Metres.</summary>
    private const float NearDistance = 35;

    /// <summary>Seconds in which it comes and goes.</summary>
    private const float FadeTime = 0.4f;

    /// <summary>
    /// Starts expired, so the first thirst is answered at once and not after half a second.
    /// </summary>
    private readonly Timer search = new(0.5f, Timer.StartState.Expired);
    private Vector3? shore;

    public required CanvasGroup Group { get; init; }

    /// <summary>To water outside the picture.</summary>
    public required Image Pointer { get; init; }

    public static void AddTo(SceneObject screen)
    {
        var layer = screen.AddRectangle("Water").SceneObject;
        layer.Add<SignSize>();
        var root = layer.AddRectangle("Nearest water").SceneObject;
        var group = WorldPanels.AddRoot(root, Size);
        group.Alpha = 0;
        var pointer = root.AddImage("Pointer", Theme.Pointer, Theme.Sky, Size * 1.6f);
        root.AddImage("Ground", Theme.GlassDisc, size: Size);
        root.AddImage("Ring", Theme.Ring, Theme.Sky, Size);
        root.AddImage("Drop", ForestIcons.Water, size: Size * 0.7f);
        layer.Add(new WaterMark { Group = group, Pointer = pointer });
    }

    protected override void OnLateUpdate()
    {
        var wolf = PlayerSpawner_Legacy.Player.OrNull();
        bool isWanted = wolf is { CanMove: true, DamageDealer.IsInCombat: false, Drinker: { IsThirsty: true, IsDrinking: false }, WaterFinder.HasDrinkWater: false };
        // Runs on even while no water is wanted, so a search is mostly due as soon as thirst
        // returns.
        search.Tick(Time.Delta);
        if (isWanted && search.Expired)
        {
            search.Restart();
            shore = FindShore(wolf!.Transform.Position);
        }
        if (shore is not { } water || Camera.Main is not { } camera) { return; }

        var place = water + new Vector3(0, 0.8f, 0);
        bool isSeen = CameraUtils.IsInPicture(place);
        // A wolf that longs for water is shown it at any distance; one that is merely thirsty only
        // if it is in the picture and nearer than 35 metres.
        bool isShown = isWanted && (wolf!.Drinker.IsLongingForWater || (isSeen && (place - wolf.Transform.Position).IsShorter(NearDistance)));
        // A frame of 0.1 seconds moves the alpha by 0.1 / 0.4 = 0.25, so a whole fade takes 0.4
        // seconds.
        Group.Alpha = MathUtils.MoveTowards(Group.Alpha, isShown ? 1 : 0, Time.Delta / FadeTime);
        if (Group.Alpha == 0) { return; }
        Pointer.Enabled = !isSeen;
        Group.Transform.Position = FindPlace(CameraUtils.WorldToScreenBounded(camera, place));
        var way = Group.Transform.Position - (new Vector3(Screen.Width, Screen.Height, 0) / 2);
        // Zero degrees is straight up. For water to the right, way is (1, 0) and Atan2(-1, 0)
        // gives -90, a quarter turn clockwise.
        Pointer.Transform.LocalRotation = Angles.FromEuler(0, 0, MathF.Atan2(-way.X, way.Y) * Angles.ToDegrees);
    }

    private static Vector3? FindShore(Vector3 place)
    {
        (Vector3? nearest, float least) = (null, float.MaxValue);
        foreach (var (collider, water) in Water.ColliderToWater)
        {
            if (water.IsSwamp) { continue; }
            // Asks at the height of the surface, so that the point lies on the shore and not
            // somewhere down the collider.
            var near = collider.ClosestPoint(place with { Y = water.SurfaceY });
            float distance = Vector3.DistanceSquared(place, near);
            if (distance < least) { (nearest, least) = (near, distance); }
        }
        return nearest;
    }

    /// <summary>Wholly in the picture, and beside what stands there.</summary>
    private Vector3 FindPlace(Vector3 seen)
    {
        // Measured by the pointer, the widest part: 70 * 1.6 = 112, times the scale.
        var size = new Vector2(Size * 1.6f * Transform.Scale.X);
        var corner = new Vector2(seen.X, seen.Y) - (size / 2);
        return seen + new Vector3(SignFreeArea.FindWayOut(new Rect(corner.X, corner.Y, size.X, size.Y)), 0);
    }
}
