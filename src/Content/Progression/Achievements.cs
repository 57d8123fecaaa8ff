using Tovik;

namespace Shoalkin.Content;

/// <summary>What there is to achieve, from a newcomer's first errand to the deeds of a legend.</summary>
internal static class Achievements
{
    public static void AddTo(SceneObject manager)
    {
        Add<CompleteQuestAchievement>("FirstErrand", 1, "Quest");
        Add<CompleteQuestAchievement>("GoodNeighbour", 5, "Quests");
        Add<CompleteQuestAchievement>("Dependable", 15, "Quests");
        Add<CompleteQuestAchievement>("FriendOfTheReef", 30, "Quests");
        Add<CompleteQuestAchievement>("PillarOfTheReef", 60, "Quests");
        Add<CompleteQuestAchievement>("LegendOfTheReef", 100, "Quests");
        Add<LevelingAchievement>("HalfGrown", 5, "Level");
        Add<LevelingAchievement>("BigFish", 15, "Level");
        Add<LevelingAchievement>("AncientOfTheSea", 40, "Level");
        Add<DefeatAnyAchievement>("FirstBlood", 1, "Victory");
        Add<DefeatAnyAchievement>("Hunter", 50, "Victories");
        Add<DefeatAnyAchievement>("TerrorOfTheDeep", 500, "Victories");
        Add<StealthAttackAchievement>("OutOfTheBlue", 25, "Ambush");
        Add<EatDrinkAchievement>("HealthyAppetite", 50, "Meals");
        Add<SwimAchievement>("LongWayFromHome", 10_000, "Distance");
        Add<MakeChildAchievement>("NewLife", 1, "Child");
        Add<RaiseChildAchievement>("ProudParent", 3, "Grown");
        Add<AcquireTalentAchievement>("AllRounder", 8, "Common").talentQuality = Quality.Simple;
        Add<AcquireTalentAchievement>("BornHero", 1, "Heroic").talentQuality = Quality.Hero;
        Add<MaximizeTalentLevelAchievement>("Specialist", 1, "Mastered").talentQuality = Quality.Rare;
        Add<AccumulateResourceAchievement>("TreasureChest", 500, "Hoard").resourceType = ResourceType.Coin;
        Add<CollectResourceAchievement>("Magpie", 3000, "Coins").resourceType = ResourceType.Coin;
        Add<BuySkinAchievement>("NewClothes", 1, "Look");
        Add<BuySkinAchievement>("FullWardrobe", 6, "Looks");

        T Add<T>(string name, float target, string task) where T : Achievement, new() => manager.AddChild(name).Add(new T
        {
            androidId = name,
            targetProgress = target,
            description = $"Achievements/Task_{task}",
        });
    }
}
