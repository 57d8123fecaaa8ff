/*
 * Fells hundreds of animals on steep ground, one after the other, and checks how each body comes
 * to lie. Fell spawns a squad beside the wolf, lets them fight, kills the first one alive and
 * follows its fall until a new dead body turns up. The test then compares the skin of that body
 * with the height of the terrain and looks for obstacles along its spine. Single cases are written
 * out, and the limits are checked at the end over all of them.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Fights on wooded slopes and the banks of the brook: others push whoever is beaten there, and it still comes to lie as a body does.</summary>
public class DeadInTheForestTests(ITestOutputHelper output) : WorldTest
{
    private const int Fights = 400;

    private static readonly string[] kinds = ["Tusker", "Bear", "Tusker", "Boar"];

    private readonly WolfFighter fighter = new();
    /// <summary>
    /// Room for one is enough, as only whether anything is hit matters.
    /// </summary>
    private readonly Collider[] solids = new Collider[1];

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    [Theory]
    [Seeds(1)]
    public void Whoever_is_beaten_comes_to_lie_on_the_ground_and_beside_trees(int seed)
    {
        Wilds.EnterForest(seed);
        Clearing.SkipIntroduction();
        PlayerManager_Legacy.Required.deadpool = true;
        Wilds.Run(1);
        TalentManager_Legacy.Required.lastTalentChooseLevel = int.MaxValue;
        var ground = Scenes.FindFirst<Terrain>()!;
        var random = new Random(seed);
        int bodies = 0, hanging = 0, buried = 0, stuck = 0;
        float farthest = 0;
        for (int i = 0; i < Fights; i++)
        {
            // Those without a body to judge are passed over, which is why more than half of the
            // fights must yield one. Their fall still counts in farthest.
            if (Fell(kinds[i % kinds.Length], FindSlope(), 1 + (random.NextSingle() * 3), ref farthest) is not { } body) { continue; }
            var heights = body.Mesh!.Vertices.Select(body.Transform.ToWorld).Select(skin => skin.Y - ground.HeightAt(skin)).Order().ToList();
            // Heights are sorted: a body hangs if even its lowest point is over 0.15 m up, and is
            // buried if its middle value is below -0.05 m. A paw in the ground is thus no fault.
            bool hangs = heights[0] > 0.15f, isBuried = heights[heights.Count / 2] < -0.05f, sticks = SticksInSomething(body);
            bodies++;
            hanging += hangs ? 1 : 0;
            buried += isBuried ? 1 : 0;
            stuck += sticks ? 1 : 0;
            if (hangs || isBuried || sticks) { output.WriteLine($"{kinds[i % kinds.Length]} at {body.Transform.Position:0.0}: its skin is from {heights[0]:0.00} to {heights[^1]:0.00} m above the ground{(sticks ? ", and its spine in something solid" : "")}."); }
        }
        output.WriteLine($"Of {bodies} bodies {hanging} hang in the air, {buried} lie in the ground, {stuck} in something solid. The longest way in a picture: {farthest:0.00} m.");
        Assert.True(bodies > Fights / 2);
        Assert.Equal(0, hanging);
        // A whole number: 380 bodies allow 3. One that is both buried and stuck counts twice.
        Assert.InRange(buried + stuck, 0, bodies / 100);
        Assert.InRange(farthest, 0, 0.5f);

        Vector3 FindSlope()
        {
            while (true)
            {
                var place = Wilds.FindPlace(random);
                float east = ground.HeightAt(place + Vector3.UnitX) - place.Y, north = ground.HeightAt(place + Vector3.UnitZ) - place.Y;
                // A rise of 0.65 m per metre is about 33 degrees. 0.5 east and 0.5 north make 0.71
                // and will do. The search has no end if the forest has no such place.
                if (new Vector2(east, north).Length() > 0.65f) { return place; }
            }
        }
    }

    /// <param name="farthest">Metres that a falling one went in a frame.</param>
    /// <returns>What is left of it, unless it got away.</returns>
    private MeshRenderer? Fell(string kind, Vector3 place, float seconds, ref float farthest)
    {
        Wolf.Movement.TeleportAndGround(place + Vector3.UnitY, Quaternion.Identity);
        // Nobody falls asleep in between.
        PlayerManager_Legacy.Required.sleepTimer = 500;
        var scheme = EnemyManager_Legacy.Required.Schemes.First(scheme => scheme.Id == kind);
        var squad = EnemySpawner_Legacy.Required.SpawnSquad([(scheme, 0)], place, HabitatArea_Legacy.Instances[0], forSkirmish: false);
        Wilds.Run(seconds, Fight);
        if (squad.spawnedObject?.AliveMembers is not [var npc, ..]) { return null; }
        // A copy, as the list itself grows: a body that is not in it is new.
        var before = NPCDeadBody.Instances.ToList();
        var last = npc.GraphicGO.Transform.Position;
        npc.DamageTaker.Die(withAnimation: true);
        bool swims = false;
        for (int frame = 0; frame < 150 && NPCDeadBody.Instances.TrueForAll(before.Contains); frame++)
        {
            Wilds.Run(1 / 30f, Fight);
            if (npc.DamageTaker.CurLifeState != DamageTaker_Legacy.LifeState.Dying) { continue; }
            swims = npc.Graphic.IsSwimming;
            farthest = MathF.Max(farthest, Vector3.Distance(last, npc.GraphicGO.Transform.Position));
            last = npc.GraphicGO.Transform.Position;
        }
        WolfPilot.Stop();
        // Another animal may have died meanwhile, so the new body must also lie within 1 m of
        // where the falling one was last seen. One that was swimming as it died is left out.
        return swims ? null : NPCDeadBody.Instances.Find(body => !before.Contains(body) && (body.Transform.Position - last).IsShorter(1))?.MeshRenderer;

        void Fight() => fighter.Act(WolfFighter.Manner.Hold);
    }

    private bool SticksInSomething(MeshRenderer body)
    {
        var middle = body.WorldBounds.Center;
        for (int i = -4; i <= 4; i++)
        {
            var place = BodyStick.NearestOn(body, middle + (body.Transform.Forward * (i * 0.3f)), out float girth);
            // Nine places from 1.2 m behind the middle to 1.2 m ahead are tried, each with only
            // 0.3 of the girth there, so that a trunk that merely touches the skin does not count.
            if (Physics.FindInSphere(place, girth * 0.3f, LayerMask.Of(Layers.Obstacle), solids) > 0) { return true; }
        }
        return false;
    }
}
