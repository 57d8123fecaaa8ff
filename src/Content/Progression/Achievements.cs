/*
 * Fills the achievements' manager with one child object per row, each carrying a single
 * achievement component. AchievementList.Add makes the child and sets its id, target and task
 * text. Rows that need a quality or a resource set it on the component that Add returns.
 */
namespace Shoalkin.Content;

/// <summary>What there is to achieve in the reef, from a newcomer's first errand to the deeds of a legend.</summary>
internal static class Achievements
{
    public static void AddTo(SceneObject manager)
    {
        var list = new AchievementList(manager);
        list.Add<CompleteQuestAchievement>("FirstErrand", 1, "Quest");
        // Name is both the child's name and its androidId, so it must stay unique; the task may be
        // shared, as "Achievements/Task_Quests" is by five rows.
        list.Add<CompleteQuestAchievement>("GoodNeighbour", 5, "Quests");
        list.Add<CompleteQuestAchievement>("Dependable", 15, "Quests");
        list.Add<CompleteQuestAchievement>("FriendOfTheReef", 30, "Quests");
        list.Add<CompleteQuestAchievement>("PillarOfTheReef", 60, "Quests");
        list.Add<CompleteQuestAchievement>("LegendOfTheReef", 100, "Quests");
        list.Add<LevelingAchievement>("HalfGrown", 5, "Level");
        list.Add<LevelingAchievement>("BigFish", 15, "Level");
        list.Add<LevelingAchievement>("AncientOfTheSea", 40, "Level");
        list.Add<DefeatAnyAchievement>("FirstBlood", 1, "Victory");
        list.Add<DefeatAnyAchievement>("Hunter", 50, "Victories");
        list.Add<DefeatAnyAchievement>("TerrorOfTheDeep", 500, "Victories");
        list.Add<StealthAttackAchievement>("OutOfTheBlue", 25, "Ambush");
        list.Add<EatDrinkAchievement>("HealthyAppetite", 50, "Meals");
        list.Add<SwimAchievement>("LongWayFromHome", 10_000, "Distance");
        list.Add<MakeChildAchievement>("NewLife", 1, "Child");
        list.Add<RaiseChildAchievement>("ProudParent", 3, "Grown");
        // Eight is also the number of Simple rows in Talents, so a change there alters how much of
        // them this target covers.
        list.Add<AcquireTalentAchievement>("AllRounder", 8, "Common").talentQuality = Quality.Simple;
        list.Add<AcquireTalentAchievement>("BornHero", 1, "Heroic").talentQuality = Quality.Hero;
        list.Add<MaximizeTalentLevelAchievement>("Specialist", 1, "Mastered").talentQuality = Quality.Rare;
        list.Add<AccumulateResourceAchievement>("TreasureChest", 500, "Hoard").resourceType = ResourceType.Coin;
        list.Add<CollectResourceAchievement>("Magpie", 3000, "Coins").resourceType = ResourceType.Coin;
        list.Add<BuySkinAchievement>("NewClothes", 1, "Look");
        // Skins lists seven bodies, and Garibaldi is acquired by default at price 0, which leaves
        // six to buy.
        list.Add<BuySkinAchievement>("FullWardrobe", 6, "Looks");
    }
}
