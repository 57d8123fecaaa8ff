/*
 * Pins down how the model becomes text and how text is put back into a model that is already in
 * use. One test compares the saved text as a whole, two feed in damaged or partial text, and the
 * last shows with two small classes which objects survive being filled. The common rule is that a
 * bad value costs only itself: what surrounds it is still read, and objects that others hold on to
 * stay the same ones.
 */
using System.Linq;
using Newtonsoft.Json;

namespace Shoalkin.Game.Tests;

public class ModelSaveTests : SavedGameTest
{
    [Fact]
    public void The_text_holds_the_marked_members_and_leaves_out_what_is_nothing()
    {
        Start();
        var player = Model.player;
        player.progress.level = 3;
        player.combat.damageTaker.CurHealth = 55.5f;
        player.combat.damageTaker.CurLifeState = EntityLifeState.Collapsing;
        player.satiety.CurSatiety = 10;
        player.family.members[0].skinId = "grey";
        player.family.members.Add(new FamilyMemberModel { skinId = "striped" });
        SaveManager.Required.SaveToLocal();

        // Values at their default are left out while empty objects stay: the second member has no
        // scheme because GrowingChild is the default, and curXp is missing because it is zero.
        // Enums appear as numbers, such as 1 for Collapsing.
        Assert.Equal("""
            {
              "npcSystem": {},
              "foodSystem": {},
              "currencySystem": {},
              "player": {
                "progress": {
                  "level": 3
                },
                "family": {
                  "members": [
                    {
                      "satiety": {},
                      "scheme": 2,
                      "skinId": "grey"
                    },
                    {
                      "satiety": {},
                      "skinId": "striped"
                    }
                  ]
                },
                "combat": {
                  "damageDealer": {},
                  "damageTaker": {
                    "_curHealth": 55.5,
                    "_lifeState": 1
                  }
                },
                "satiety": {
                  "_satiety": 10.0
                }
              }
            }
            """, Folder.ReadText("ModelData.json"), ignoreLineEndingDifferences: true);
    }

    /// <summary>Before, the player has level 3, experience 2 and 9 coins.</summary>
    [Theory]
    [InlineData("""{ }""", 3, 2, 9)]
    [InlineData("""{ "player": { "progress": { "level": 7 } }, "currencySystem": { } }""", 7, 0, 0)]
    [InlineData("""{ "player": { "progress": { "lvl": 7, "curXp": 5 } } }""", 1, 5, 9)]
    [InlineData("""{ "player": { "progress": { "level": "high", "curXp": 5 } } }""", 3, 5, 9)]
    [InlineData("""{ "player": { "progress": { "level": [7, { "a": 1 }], "curXp": 5 } } }""", 3, 5, 9)]
    [InlineData("""{ "player": { "progress": 7 }, "currencySystem": { "CurCoins": 4 } }""", 3, 2, 4)]
    [InlineData("""{ "player": { "progress": null, "combat": { "damageTaker": { "_lifeState": 9, "_curHealth": "NaN" } } } }""", 3, 2, 9)]
    [InlineData("""{ "player": { "progress": { "level": 99999999999, "curXp": 1e99 } }, "weather": "fair" }""", 3, 2, 9)]
    public void The_living_model_takes_what_fits(string text, int level, float experience, int coins)
    {
        // An object that is present resets the members it does not name, while an absent, null or
        // unreadable one changes nothing. With "lvl" in place of "level", the level falls back
        // from 3 to 1, its default; with "level": "high" it stays 3. In both cases curXp is still
        // read as 5, and the 9 coins stay because currencySystem is not mentioned.
        Start();
        var player = Model.player;
        var health = player.combat.damageTaker;
        (player.progress.level, player.progress.curXp, health.CurHealth) = (3, 2, 50);
        Model.currencySystem.AddCurrency(ResourceType.Coin, 9, ResourceOrigin.Quest);

        SaveManager.Required.ApplyJsonToModel(text, Model);
        Assert.Equal((level, experience, coins), (player.progress.level, player.progress.curXp, Model.currencySystem.CurCoins));
        // Holds for each row, also where the text gives the undefined life state 9 and a health of
        // "NaN": both are refused and the old values stay.
        Assert.Equal((50, EntityLifeState.Active), (health.CurHealth, health.CurLifeState));
        // The model is filled in place, so whoever already holds the player or its health sees the
        // loaded values.
        Assert.Same(player, Model.player);
        Assert.Same(health, player.combat.damageTaker);
    }

    [Fact]
    public void A_family_member_keeps_its_place_however_little_is_left_of_its_record()
    {
        // Four records must give four members. The bare 5 still yields a Spouse in the first
        // place, the unreadable xp of the second becomes 0, and a scheme that is undefined or too
        // large for its type becomes GrowingChild.
        Folder.WriteText("ModelData.json", """
            { "player": { "family": { "members": [
                5,
                { "scheme": 1, "xp": "much", "skinId": "grey" },
                { "scheme": 99, "xp": 3 },
                { "scheme": 99999999999999999999999999 }
            ] } } }
            """);
        Start();
        var members = Model.player.family.members;
        Assert.Equal([FamilyMemberScheme.Spouse, FamilyMemberScheme.AdultChild, FamilyMemberScheme.GrowingChild, FamilyMemberScheme.GrowingChild], members.Select(member => member.scheme));
        // The xp is rounded because a growing child may gain a little during the start.
        Assert.Equal(("grey", 0, 3), (members[1].skinId, members[1].xp, MathF.Round(members[2].xp)));
    }

    [Fact]
    public void Filling_a_model_keeps_the_objects_within_it_unless_they_are_marked_to_be_replaced()
    {
        // Hunger shows which object is found afterwards. It is not in the text, so 80 can never
        // come back: 60 means the object was kept, and 100 means a new Meal was made.
        var eater = new Eater { Replaced = { Hunger = 80 }, Reused = { Hunger = 80 }, Others = { new Meal { Hunger = 80 } } };
        string text = JsonConvert.SerializeObject(eater, SaveManager.jsonSettings);
        eater.Replaced.Hunger = eater.Reused.Hunger = eater.Others[0].Hunger = 60;

        JsonConvert.PopulateObject(text, eater, SaveManager.jsonSettings);
        // Elements of a list are added to those that are there.
        Assert.Equal((100, 60, 2, 60, 100), (eater.Replaced.Hunger, eater.Reused.Hunger, eater.Others.Count, eater.Others[0].Hunger, eater.Others[^1].Hunger));
    }

    private sealed class Eater
    {
        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public Meal Replaced = new();

        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Reuse)]
        public Meal Reused = new();

        public List<Meal> Others = [];
    }

    private sealed class Meal
    {
        /// <summary>A property, which is not saved.</summary>
        public float Hunger { get; set; } = 100;
    }
}
