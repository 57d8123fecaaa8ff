using System.Runtime.Serialization;
using Newtonsoft.Json;

/// <summary>The player's spouse and children, and how they fare together.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class FamilyModel : IDeserializationCallback
{
    /// <summary>In the order in which they came; the spouse is the first.</summary>
    [JsonProperty, ManualMerge] public List<FamilyMemberModel> members = [];

    /// <summary>Who has a creature in the world, in the order of spawning. The maps below hold the same members.</summary>
    public List<FamilyMemberModel> spawnedMembers = [];

    public Dictionary<FamilyMemberModel, NpcModel> familyMemberToNpcModel = [];

    public Dictionary<NpcModel, FamilyMemberModel> npcToFamilyMemberModel = [];

    public Dictionary<FamilyMemberModel, SquadModel> familyMemberToSquadModel = [];

    public Dictionary<SquadModel, FamilyMemberModel> squadToFamilyMemberModel = [];

    public event EventHandler<FamilyMemberCreatedArgs>? FamilyMemberCreated;

    public event EventHandler<FamilyMemberSpawnedArgs>? FamilyMemberSpawned;

    /// <summary>Raised while the maps still hold the member.</summary>
    public event EventHandler<FamilyMemberDespawnedArgs>? FamilyMemberDespawned;

    /// <summary>A child has grown up.</summary>
    public event EventHandler<ChildRaisedArgs>? ChildRaised;

    /// <summary>Somebody is before the player and glad.</summary>
    public event EventHandler<GreetedArgs>? Greeted;

    public FamilyMemberModel? Spouse => members.Count > 0 ? members[0] : null;

    public FamilyMemberModel? GrowingChild
    {
        get
        {
            foreach (var member in members)
            {
                if (!member.IsAdult) { return member; }
            }
            return null;
        }
    }

    public bool HasGrowingChild => GrowingChild is not null;

    public int CurChildCount => members.Count - 1;

    /// <summary>
    /// Health of all who are in the world. Writing it spreads the change: each loses in proportion to the health it
    /// has, and gains in proportion to the health it lacks.
    /// </summary>
    public float CurHealth
    {
        get => SumInWorld(static (_, npc) => npc.combat.damageTaker.CurHealth);
        set
        {
            var change = new Change(CurHealth, MaxHealth, value);
            if (change.IsNone) { return; }
            foreach (var member in members)
            {
                if (!familyMemberToNpcModel.TryGetValue(member, out var npc)) { continue; }
                var health = npc.combat.damageTaker;
                health.CurHealth += change.ShareOf(health.CurHealth, health.MaxHealth);
            }
        }
    }

    public float MaxHealth => SumInWorld(static (_, npc) => npc.combat.damageTaker.MaxHealth);

    public float NormalizedCurHealth => Ratio(CurHealth, MaxHealth);

    /// <summary>The health there will be after all that is being eaten.</summary>
    public float PotentialHealth => Math.Clamp(CurHealth + Sum(HealthOfMeal), 0, MaxHealth);

    public float NormalizedPotentialHealth => Ratio(PotentialHealth, MaxHealth);

    public float AdultCurHealth => SumInWorld(static (member, npc) => member.IsAdult ? npc.combat.damageTaker.CurHealth : 0);

    public float AdultMaxHealth => SumInWorld(static (member, npc) => member.IsAdult ? npc.combat.damageTaker.MaxHealth : 0);

    public float AdultPotentialHealth =>
        Math.Clamp(AdultCurHealth + Sum(static member => member.IsAdult ? HealthOfMeal(member) : 0), 0, AdultMaxHealth);

    /// <summary>Adults in the world.</summary>
    public int AdultCount => (int)SumInWorld(static (member, _) => member.IsAdult ? 1 : 0);

    /// <summary>Adults in the world who lie wounded.</summary>
    public int IncapacitatedCount =>
        (int)SumInWorld(static (member, npc) => member.IsAdult && npc.combat.incapacitation.IsIncapacitated ? 1 : 0);

    /// <summary>Satiety of all members. Writing it spreads the change as <see cref="CurHealth"/> does.</summary>
    public float CurSatiety
    {
        get => Sum(static member => member.satiety.CurSatiety);
        set
        {
            var change = new Change(CurSatiety, MaxSatiety, value);
            if (change.IsNone) { return; }
            foreach (var member in members)
            {
                member.satiety.CurSatiety += change.ShareOf(member.satiety.CurSatiety, member.satiety.maxSatiety);
            }
        }
    }

    public float MaxSatiety => Sum(static member => member.satiety.maxSatiety);

    public float NormalizedCurSatiety => Ratio(CurSatiety, MaxSatiety);

    /// <summary>The satiety there will be after all that is being eaten.</summary>
    public float PotentialSatiety =>
        Math.Clamp(CurSatiety + Sum(static member => member.satiety.consumedFood?.satiety ?? 0), 0, MaxSatiety);

    public float NormalizedPotentialSatiety => Ratio(PotentialSatiety, MaxSatiety);

    public void NotifyFamilyMemberCreated(FamilyMemberModel member) =>
        FamilyMemberCreated?.Invoke(this, new FamilyMemberCreatedArgs(member));

    public void NotifyFamilyMemberSpawned(FamilyMemberModel member) =>
        FamilyMemberSpawned?.Invoke(this, new FamilyMemberSpawnedArgs(member));

    public void NotifyFamilyMemberDespawned(FamilyMemberModel member) =>
        FamilyMemberDespawned?.Invoke(this, new FamilyMemberDespawnedArgs(member));

    public void NotifyChildRaised(FamilyMemberModel child) => ChildRaised?.Invoke(this, new ChildRaisedArgs(child));

    public void NotifyGreeted(FamilyMemberModel member) => Greeted?.Invoke(this, new GreetedArgs(member));

    public void OnDeserialization(object? sender)
    {
        spawnedMembers = [];
        familyMemberToNpcModel = [];
        npcToFamilyMemberModel = [];
        familyMemberToSquadModel = [];
        squadToFamilyMemberModel = [];
    }

    private float Sum(Func<FamilyMemberModel, float> value)
    {
        float sum = 0;
        foreach (var member in members)
        {
            sum += value(member);
        }
        return sum;
    }

    /// <summary>Over the members that are in the world.</summary>
    private float SumInWorld(Func<FamilyMemberModel, NpcModel, float> value)
    {
        float sum = 0;
        foreach (var (member, npc) in familyMemberToNpcModel)
        {
            sum += value(member, npc);
        }
        return sum;
    }

    private static float HealthOfMeal(FamilyMemberModel member) =>
        member.satiety.consumedFood is { } food ? food.hp * FoodManager.Required.FamilyHpMul : 0;

    private static float Ratio(float value, float maximum) => maximum == 0 ? 0 : value / maximum;

    public readonly record struct FamilyMemberCreatedArgs(FamilyMemberModel familyMember);

    public readonly record struct FamilyMemberSpawnedArgs(FamilyMemberModel familyMember);

    public readonly record struct FamilyMemberDespawnedArgs(FamilyMemberModel familyMember);

    public readonly record struct GreetedArgs(FamilyMemberModel member);

    public readonly record struct ChildRaisedArgs(FamilyMemberModel child);

    /// <summary>A change of the family's total that is to be spread over its members.</summary>
    private readonly struct Change(float total, float maximum, float target)
    {
        private readonly float delta = Math.Clamp(target, 0, maximum) - total;

        public bool IsNone => delta == 0 || float.IsNaN(delta);

        public float ShareOf(float current, float limit) =>
            delta < 0 ? delta * (current / total) : delta * ((limit - current) / (maximum - total));
    }
}
