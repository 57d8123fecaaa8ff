/*
 * Tests how the older family is bought, raised, dressed and released, against a small set of
 * managers built in the constructor. The constructor hangs them below one inactive object, fills
 * in skins, schemes and a first family member, and switches that object on last. Handlers on the
 * family's events write to one list of news, so a test can compare the order of events as well as
 * the state they leave. Coins put in the purse decide what can be bought.
 */
namespace Shoalkin.Game.Tests;

/// <summary>The older generation's family and its skins.</summary>
public class OlderFamilyTests : WorldTest
{
    private readonly List<string> news = [];
    private readonly SceneObject managers;
    private readonly FamilyManager_Legacy family;
    private readonly SkinManager_Legacy skins;
    private readonly ResourceManager_Legacy purse;
    private readonly PlayerManager_Legacy player;

    public OlderFamilyTests()
    {
        var root = new SceneObject("Managers");
        root.Add<Managers>();
        // Stays inactive until the constructor's last line, so that the managers wake with their
        // children and settings in place.
        managers = root.AddChild("Older generation", active: false);
        player = managers.AddChild("Player").Add(new PlayerManager_Legacy { level = 1 });
        managers.AddChild("Save").Add<SaveManager_Legacy>();
        managers.AddChild("Creatures").Add<NPCManager_Legacy>();
        managers.AddChild("Enemies").Add<EnemyManager_Legacy>();
        purse = managers.AddChild("Purse").Add<ResourceManager_Legacy>();
        skins = managers.AddChild("Skins").Add<SkinManager_Legacy>();
        skins.SceneObject.AddChild("White").Add<Skin_Legacy>();
        skins.SceneObject.AddChild("Grey").Add(new Skin_Legacy { isAcquiredByDefault = true });

        // The second numbers are prices in coins: 100 coins fall to 90 for the first child and to
        // 60 for the second.
        family = managers.AddChild("Family").Add(new FamilyManager_Legacy { AutoChildMaking = false, getChildConditions = [new(1, 10), new(2, 30)] });
        foreach (var id in Enum.GetValues<FamilyMemberScheme_Legacy.Id>())
        {
            // Scale follows the id, so that size shows the stage: 1 at the start, 2 in the middle,
            // 3 at the end.
            family.SceneObject.AddChild($"{id}").Add(new FamilyMemberScheme_Legacy { id = id, scale = (int)id + 1 });
        }
        family.familySaveData.Add(new() { schemeId = FamilyMemberScheme_Legacy.Id.Spouse });
        FamilyManager_Legacy.StageChanged += member => news.Add($"{member.schemeId}");
        FamilyManager_Legacy.ChildRaised += (_, _) => news.Add("raised");
        FamilyManager_Legacy.FamilyMemberAdded += (_, _) => news.Add("added");
        FamilyManager_Legacy.FamilyMemberRemoved += (_, _) => news.Add("removed");
        FamilyManager_Legacy.ExperienceReceived += (_, experience, percent) => news.Add($"+{experience} {percent}%");
        managers.SetActive(true);
    }

    [Fact]
    public void Children_come_grow_up_and_go()
    {
        purse.AddResource(ResourceType.Coin, 100, ResourceOrigin.Other);
        family.MakeChild();
        // Refused while the first child is growing: no second child appears and no coins are
        // taken.
        family.MakeChild();
        var first = Assert.Single(family.ChildrenData);
        Assert.Equal((90, "Grey", 1), (purse._accumulatedResources[ResourceType.Coin], first.CurSkin!.Id, first.ScaleMult));
        family.AddExperience(500, first);
        // 500 experience is half of the first stage, so the scale lies halfway between 1 and 2.
        Assert.Equal(1.5f, first.ScaleMult);
        family.AddExperience(500, first);
        family.AddExperience(2500, first);
        // A change of stage is announced before the experience that caused it. The percentage is
        // what a single call added, hence 50 twice rather than 50 and 100.
        Assert.Equal(["added", "+500 50%", "ChildMidStage", "+500 50%", "ChildEndStage", "raised", "+2500 100%"], news);
        Assert.Equal((0, 3, 1), (first.experience, first.ScaleMult, family.AdultChildCount));

        family.MakeChild();
        var second = family.GrowingChild!;
        Assert.Equal((60, true), (purse._accumulatedResources[ResourceType.Coin], first.gender != second.gender));
        family.AddExperience(5000, second);
        news.Clear();
        // There is no room for a third one.
        family.MakeChild();
        // The second child goes back to its first stage instead, which is announced as an addition
        // although the count stays at 2.
        Assert.Equal(["ChildStartStage", "added"], news);
        Assert.Equal((second, 2, 210), (family.GrowingChild, family.CurChildCount, purse._accumulatedResources[ResourceType.Coin]));
        family.ReleaseChild();
        Assert.Equal([second], family.ChildrenData);
    }

    [Fact]
    public void A_demand_remembers_the_one_before_and_knows_minibosses()
    {
        var child = new FamilyManager_Legacy.FamilyMemberData { CurDemand = "Mushroom" };
        // The demand is matched with the name of the archetype's scene object.
        EnemyManager_Legacy.Required.ArchetypeToRank[new SceneObject("Bear").Add<FighterArchetype>()] = EnemyRank.MiniBoss;
        child.CurDemand = "Bear";
        Assert.Equal(("Mushroom", true, true), (child._previousDemand, child.HasMinibossDemand, child.HasDemand));
        child.CurDemand = null;
        Assert.Equal(("Bear", false, false), (child._previousDemand, child.HasMinibossDemand, child.HasDemand));
    }

    [Fact]
    public void Each_is_seen_in_its_own_coat_until_all_wear_another()
    {
        var black = skins.SceneObject.AddChild("Black").Add<Skin_Legacy>();
        // The managers are awake by now, so this late skin is registered by hand.
        skins.IdToSkin["Black"] = black;
        family.birthSkins = ["", "Black"];
        purse.AddResource(ResourceType.Coin, 10, ResourceOrigin.Other);
        family.MakeChild();
        Assert.Equal([skins.DefaultSkin, black], family.familySaveData.ConvertAll(static member => member.SeenSkin));
        var white = skins.IdToSkin["White"];
        skins.AcquiredSkins.Add(white);
        skins.SetSkinForAll(white);
        Assert.Equal([white, white], family.familySaveData.ConvertAll(static member => member.SeenSkin));
    }

    [Fact]
    public void Skins_are_bought_before_they_are_worn()
    {
        var (white, grey) = (skins.IdToSkin["White"], skins.IdToSkin["Grey"]);
        Assert.Equal((grey, "Grey"), (player.CurSkin, skins.playerSkinId));
        // One coin short of the price of 200, so the purchase fails and the skin cannot be worn.
        // CanBuySkin is still true at that point.
        purse.AddResource(ResourceType.Coin, 199, ResourceOrigin.Other);
        skins.BuySkin(white);
        skins.SetSkin(player, white);
        Assert.Equal((grey, true), (player.CurSkin, SkinManager_Legacy.CanBuySkin(white)));
        purse.AddResource(ResourceType.Coin, 1, ResourceOrigin.Other);
        skins.BuySkin(white);
        skins.SetSkin(player, white);
        // The 200 coins spent also reach the player as 200 experience.
        Assert.Equal((white, 0, 200), (player.CurSkin, purse._accumulatedResources[ResourceType.Coin], player.curExperience));

        // A skin that is gone by now.
        skins.playerSkinId = "Black";
        Assert.Equal(grey, player.CurSkin);
    }
}
