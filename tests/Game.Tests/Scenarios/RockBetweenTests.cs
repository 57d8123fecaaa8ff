using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody swims over a cave in which an enemy lives.</summary>
public class RockBetweenTests : WorldTest
{
    private static PlayerModel Player => ProjectContext.Container!.Resolve<RootModel>().player;

    [Fact]
    public void Nobody_bites_through_the_roof_of_a_cave()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var cave = Cave.SimpleCaves.Find(static cave => cave.Name == "Deep cave")!.Transform.Position;
        var (ceiling, roof) = FindThinnest(cave);
        PlayerSpawner.Player!.Movement.Teleport(roof + (Vector3.UnitY * 0.5f), Quaternion.Identity);
        var enemy = LoneEnemy.Bring("Anglerfish", cave);

        int bites = 0;
        Player.combat.damageTaker.DamageTaken += (_, _) => bites++;
        enemy.NpcModel.combat.damageTaker.DamageTaken += (_, _) => bites++;
        for (float time = 0; time < 10; time += 1 / 30f)
        {
            // As near as they can be with the rock between them.
            var place = ceiling - (Vector3.UnitY * 0.6f);
            enemy.Transform.Position = place;
            PlayerSpawner.Player!.Movement.Teleport(roof + (Vector3.UnitY * 0.5f), Quaternion.Identity);
            Tovik.Input.OnAttack();
            Frames(1, 1 / 30f);
        }
        Assert.Equal((0, true), (bites, Player.combat.IsInCombat));
    }

    /// <summary>Where least rock is between the cave and the sea above it.</summary>
    private static (Vector3 Ceiling, Vector3 Roof) FindThinnest(Vector3 cave)
    {
        var thinnest = (Ceiling: default(Vector3), Roof: new Vector3(0, 1000, 0));
        for (int i = 0; i < 400; i++)
        {
            var place = cave + new Vector3((i % 20) - 10, 2, (i / 20) - 10);
            if (!Physics.CastRay(place, Vector3.UnitY, 20, Layers.Solid, out var ceiling)) { continue; }
            if (!Physics.CastRay(place + (Vector3.UnitY * 40), -Vector3.UnitY, 40, Layers.Solid, out var roof)) { continue; }
            if (ceiling.Point.Y - place.Y > 1 && roof.Point.Y - ceiling.Point.Y is > 0.3f and var thickness && thickness < thinnest.Roof.Y - thinnest.Ceiling.Y) { thinnest = (ceiling.Point, roof.Point); }
        }
        return thinnest;
    }
}
