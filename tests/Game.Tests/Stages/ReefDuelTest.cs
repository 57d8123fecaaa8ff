using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>A player of some level and its family against one squad, on a flat seabed.</summary>
public abstract class ReefDuelTest : WorldTest
{
    protected static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    protected static PlayerModel Player => Model.player;

    /// <summary>Puts the player into the sea with one squad in front of it.</summary>
    protected List<NpcModel> Meet(string kind, bool isChampion, int children, int level, int seed)
    {
        EndProgram();
        // Nobody brings along the family and the talents of the last fight.
        Application.Data.List().ForEach(Application.Data.Delete);
        Dice.Seed(seed);
        Field.Start(200, () =>
        {
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            PlayerBody.AddSpawner();
            FamilyLife.AddSpawner();
            var habitat = new SceneObject("Habitat") { Transform = { Position = new Vector3(0, 0, 9), LocalScale = new Vector3(4, 1, 4) } };
            habitat.Add<NPCPatrolZone>();
            habitat.Add<HabitatArea>();
            var spawner = EnemySquads.AddSpawner();
            spawner.archetypesPriorities = [new(kind, 1)];
            // As mighty as the player and its family together, where the kind allows it.
            spawner.mightRange = new FloatRange(-20, 10);
            spawner.mightRangesPBIAdd = new(0, 0);
            spawner.outgrownShare = 0;
            spawner.minibossCountMax = isChampion ? new IntPBI(1, 1) : new IntPBI(0, 0);
            spawner.squadCountMin = 1;
            spawner.squadCountMax = new IntPBI(1, 1);
            spawner.habitatCooldown = 1000;
        });
        GrowUp(level, children);
        Scenes.FindFirst<EnemySpawner>()!.FullRespawn();
        PlayerSpawner.Player!.Movement.Teleport(Vector3.Zero, Quaternion.Identity);
        Frames(30, 1 / 30f);
        return [.. Model.npcSystem.Npcs.Where(npc => npc.ArchetypeId == kind)];
    }

    /// <summary>
    /// Makes the player what it would be at a level: it has chosen among talents, and taken both at every tenth level, has learned
    /// from some champions, wears the best look that it can have, and has a family.
    /// </summary>
    internal static void GrowUp(int level, int children)
    {
        var talents = TalentManager.Required;
        for (int next = 2; next <= level; next++)
        {
            var (first, second) = talents.CombineTalents(next);
            bool isFirst = Dice.Float(0, 1) < 0.5f;
            if (isFirst || next % 10 == 0 || second is null) { first?.LevelUp(TalentBase.LevelUpCause.Other); }
            if (!isFirst || next % 10 == 0 || first is null) { second?.LevelUp(TalentBase.LevelUpCause.Other); }
        }
        foreach (var champion in Cast.Wild.OrderBy(static _ => Dice.Float(0, 1)).Take(level / 3)) { talents.Learn(NpcManager.Required.ArchetypeIdToConfig[champion.Id].championTalent); }
        talents.lastTalentChooseLevel = Player.progress.level = level;
        Player.progress.NotifyXpGained(0, 0, level - 1, XpOrigin.Other);
        for (int i = 0; i < children; i++) { ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(Player, FamilyMemberScheme.AdultChild); }
        var looks = SkinManager.Required;
        looks.CheatGetAllSkins();
        looks.SetSkinForAll(looks.Skins.FindLast(static look => look.unlockLevel <= Player.progress.level)!);
        Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
    }
}
