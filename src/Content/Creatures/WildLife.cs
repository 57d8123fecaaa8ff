namespace Shoalkin.Content;

/// <summary>
/// The wild kinds as the player meets them, from the first prey to what a young fish had better flee from. Whoever only bites
/// back wins against the first and loses to the last. Squads are as mighty as the family allows, but never less than one
/// creature of their kind, so the strongest kinds must be rare.
/// </summary>
internal static class WildLife
{
    public static readonly Kind[] Kinds =
    [
        new(WildKinds.Bannerfish, Health: 62, Attack: 30, Speed: 0.85f, Share: 22, MightOffset: 45, ChampionStrength: 1.8f, Dart: 6, Blow: Blows.Flurry, ChampionTalent: "KeenEye"),
        new(WildKinds.Turtle, Health: 170, Attack: 33, Speed: 0.7f, Share: 15, MightOffset: 35, Coins: 2, Blow: Blows.Whirl, ChampionTalent: "HardScales"),
        new(WildKinds.Triggerfish, Health: 105, Attack: 43, Speed: 0.9f, Share: 16, MightOffset: 45, Coins: 1, Dart: 6, Blow: Blows.Flurry, ChampionTalent: "SharpTeeth"),
        new(WildKinds.Stingray, Health: 130, Attack: 45, Speed: 0.8f, Share: 18, MightOffset: 50, Coins: 2, Blow: Blows.Whirl, ChampionTalent: "TailSlap"),
        new(WildKinds.Barracuda, Health: 125, Attack: 46, Speed: 1.05f, Share: 17, MightOffset: 50, Coins: 2, Blow: Blows.Rush, ChampionTalent: "StrongFins"),
        new(WildKinds.Anglerfish, Health: 165, Attack: 52, Speed: 0.6f, Share: 10, MightOffset: 15, Coins: 3, Blow: Blows.Rush, ChampionTalent: "Ambush"),
        new(WildKinds.Moray, Health: 185, Attack: 46, Speed: 0.95f, Share: 12, MightOffset: 20, Coins: 3, HuntsFrom: 3, Blow: Blows.Flurry, ChampionTalent: "BloodScent"),
        new(WildKinds.Sawfish, Health: 215, Attack: 57, Speed: 0.9f, Share: 12, MightOffset: 25, Coins: 4, ChampionSize: 0.67f, LivesFrom: 13, HuntsFrom: 13, Blow: Blows.Saw, ChampionTalent: "QuickBite"),
        new(WildKinds.Octopus, Health: 165, Attack: 50, Speed: 0.85f, Share: 14, MightOffset: 40, Coins: 3, ChampionSize: 0.6f, LivesFrom: 8, HuntsFrom: 8, Blow: Blows.Lash, ChampionTalent: "Shade"),
        new(WildKinds.Shark, Health: 235, Attack: 53, Speed: 1.05f, Share: 8, MightOffset: 25, Coins: 5, ChampionSize: 0.67f, HuntsFrom: 4, Blow: Blows.Rush, ChampionTalent: "Crusher"),
    ];

    /// <summary>Tells the creatures' manager on this object, which finds the kinds below itself.</summary>
    public static void AddTo(SceneObject npcManager)
    {
        foreach (var kind in Kinds)
        {
            npcManager.AddChild(kind.Species.Id).Add(new NpcArchetype
            {
                maxHealth = new(kind.Health),
                attackPower = new(kind.Attack),
                speedMult = kind.Speed,
                minibossScaleMult = kind.ChampionSize,
                championAttackMult = kind.ChampionStrength,
                extraDropResources = kind.Coins > 0 ? [new DropResource(ResourceType.Coin, kind.Coins, 100)] : [],
                blow = kind.Blow,
                dart = kind.Dart,
                huntsFromLevel = kind.HuntsFrom,
                championTalent = kind.ChampionTalent,
                template = CreatureTemplates.Wild(kind.Species),
                icon = Portrait.Of(kind.Species),
                infoPanelOffset = new Vector3(0, kind.Species.Measures.Top + 0.5f, 0),
            });
        }
    }

    /// <param name="Species">What it looks like and how large it is.</param>
    /// <param name="Health">Before reinforcement.</param>
    /// <param name="Attack">Damage of one blow.</param>
    /// <param name="Speed">Compared with the others. The player outswims all of them, those who hunt only just.</param>
    /// <param name="Share">How common it is, compared with the others.</param>
    /// <param name="MightOffset">Percentage points by which its squads are mightier than those of others: more for a kind that is less of a danger than its might says.</param>
    /// <param name="ChampionTalent">What one learns from the first of its champions that one beats.</param>
    /// <param name="Coins">What it yields besides the common drops.</param>
    /// <param name="ChampionSize">Of its champions, compared with those of others: the largest kind's must still fit between the rocks.</param>
    /// <param name="ChampionStrength">The same for its blows: the weakest kind's must be feared, too.</param>
    /// <param name="Dart">Metres that it darts off after each blow at the player: who is small does not stay to be bitten.</param>
    /// <param name="LivesFrom">The level of the player from which it comes to the reef: who has met all others still has somebody to meet.</param>
    /// <param name="HuntsFrom">The level of the player from which it comes for it. Nobody is to lose its first fight before it has chosen one.</param>
    /// <param name="Blow">What it does besides biting.</param>
    public sealed record Kind(
        Species Species,
        float Health,
        float Attack,
        float Speed,
        float Share,
        float MightOffset,
        string ChampionTalent,
        int Coins = 0,
        float ChampionSize = 1,
        float ChampionStrength = 1,
        float Dart = 0,
        int LivesFrom = 1,
        int HuntsFrom = 1,
        Blow? Blow = null);
}
