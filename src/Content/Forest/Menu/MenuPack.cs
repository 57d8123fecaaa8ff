using System.Linq;
using Shoalkin.Engine.Animation;
using static MenuWolf;

namespace Shoalkin.Content;

/// <summary>The player's wolf in the menu with all of its family, and the one that tries on coats.</summary>
internal static class MenuPack
{
    /// <summary>Where each of them rests (to the right, away from the eye), which way it looks, and how. The player is the first.</summary>
    private static readonly (float Right, float Away, float Yaw, IdleAnimation Grown, CubIdleAnimation Cub)[] places =
    [
        (0.95f, 0.3f, 226, IdleAnimation.Stand, CubIdleAnimation.Stand),
        (1.85f, 0.75f, 216, IdleAnimation.Sit, CubIdleAnimation.Sit),
        (0.1f, -0.5f, 222, IdleAnimation.LieBelly, CubIdleAnimation.Sit),
        (-0.75f, 0.7f, 160, IdleAnimation.Sit, CubIdleAnimation.Stand),
        (1.98f, -0.2f, 230, IdleAnimation.LieBelly, CubIdleAnimation.Stand),
        (0.6f, -1.25f, 200, IdleAnimation.LieBelly, CubIdleAnimation.Sit),
    ];

    /// <summary>A little before each paw, as the viewer sees it; to the right and away from the eye.</summary>
    public static IEnumerable<Vector2> Paws
    {
        get
        {
            foreach (var (right, away, yaw, pose, _) in places)
            {
                var (ahead, aside) = MathF.SinCos(yaw * Angles.ToRadians);
                float fore = pose switch { IdleAnimation.LieBelly => 0.86f, IdleAnimation.Sit => 0.44f, _ => 0.58f };
                for (int i = 0; i < 4; i++)
                {
                    var (along, side) = (i < 2 ? fore : -0.22f, i % 2 == 0 ? -0.13f : 0.13f);
                    yield return new Vector2(right + (ahead * along) + (aside * side), away + (aside * along) - (ahead * side) - 0.1f);
                }
            }
        }
    }

    [OutlivesWorld]
    private static readonly Lazy<AnimationController> grown = new(static () =>
    {
        var moves = BeastLooks.Of(ForestKinds.Wolf).Movements;
        return BeastController.MakeResting("Resting wolf", moves, [moves.Stand, moves.Pastimes["LieBelly"], moves.Pastimes["LieSide"], moves.Pastimes["Sit"], moves.Sleep, moves.Pastimes["Doze"]]);
    });

    [OutlivesWorld]
    private static readonly Lazy<AnimationController> small = new(static () =>
    {
        var moves = BeastLooks.Of(ForestKinds.Cub).Movements;
        return BeastController.MakeResting("Resting cub", moves, [moves.Stand, moves.Pastimes["Sit"], moves.Sleep]);
    });

    public static void AddTo(SceneObject hill, Transform viewer)
    {
        var mirror = AddWolf(hill.AddChild("Coats"), ForestKinds.Wolf, places[0], viewer);
        var family = hill.AddChild("Family");
        // Two of the young ones have eyes for a brother or sister only.
        var (brother, sister) = (SpotOf(2), SpotOf(5));
        // The player and its mate are always there.
        for (int size = 2; size <= places.Length; size++)
        {
            var group = family.AddChild($"Pack of {size}");
            foreach (var (i, spot) in places[..size].Index())
            {
                AddWolf(group, i == 0 ? ForestKinds.Wolf : ForestKinds.Mate, spot, i switch { 3 => brother, 4 => sister, _ => viewer });
            }
        }
        family.Add(new MenuFamilySpawner { BrowsedSkinCharacter = mirror });

        Transform SpotOf(int index) => hill.AddChild("Spot", new Vector3(places[index].Right, 0, places[index].Away)).Transform;
    }

    private static MenuWolf AddWolf(SceneObject group, BeastKind kind, (float Right, float Away, float Yaw, IdleAnimation Grown, CubIdleAnimation Cub) place, Transform viewer)
    {
        var wolf = group.AddChild("Wolf", new Vector3(place.Right, 0, place.Away));
        wolf.Transform.LocalRotation = Angles.FromEuler(0, place.Yaw);
        wolf.Transform.Position = ForestMenuScene.OnGround(wolf.Transform.Position);
        return wolf.Add(new MenuWolf
        {
            adultAwakeAnimation = place.Grown,
            cubAwakeAnimation = place.Cub,
            // As small as it is at home it would be lost in the picture.
            cubScale = 1.3f,
            largestCub = 0.75f,
            WolfAdultGO = AddBody("Adult", kind, grown.Value),
            WolfCubGO = AddBody("Cub", ForestKinds.Cub, small.Value),
        });

        SceneObject AddBody(string name, BeastKind body, AnimationController resting)
        {
            var place = wolf.AddChild(name);
            var beast = Beast.AddTo(place, body);
            beast.Animator.Controller = resting;
            beast.Viewer = viewer;
            return place;
        }
    }
}
