/*
 * Checks which marks the guide puts on the screen: the rings around enemies, the fingers that
 * point at the stick, and the ring for a meal. GuideSystem keeps ids and kinds per context, and a
 * mark is on when at least one context asks for it without excluding the kind in question. The
 * tests either fill it directly or let a quest or the player's state do so, then look through
 * GuideElement.Instances after some frames.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class GuideTests : ScreenTest
{
    private static GuideSystem System => GuideSystem.Required;

    private static bool IsShown(GuideElementId id) => GuideElement.Instances.Exists(element => element.Id == id && element.IsActive);

    [Fact]
    public void A_mark_is_limited_only_while_every_reason_limits_it()
    {
        int changes = 0;
        GuideSystem.ActiveIdsChanged += (_, _) => changes++;
        // Adding returns true only when something changes; the second call returns false and
        // raises no event, so the count stays at 1.
        Assert.True(System.AddId(GuideElementId.Enemy, GuideContext.Quest));
        Assert.False(System.AddId(GuideElementId.Enemy, GuideContext.Quest));
        Assert.Equal((1, true, true), (changes, Marks("Shark"), Marks()));

        // A kind narrows the quest's request to sharks, so a turtle and a mark without a kind are
        // refused.
        System.AddStrId("Shark", GuideElementId.Enemy, GuideContext.Quest);
        Assert.Equal((true, false, false), (Marks("Shark"), Marks("Turtle"), Marks()));
        // The player's request names no kind, so it lets all of them through until it is taken
        // back.
        System.AddId(GuideElementId.Enemy, GuideContext.Player);
        Assert.True(Marks("Turtle"));
        System.RemoveId(GuideElementId.Enemy, GuideContext.Player);
        Assert.False(Marks("Turtle"));
        // Taking the ids away leaves the quest's kinds behind, which is why the next call still
        // finds something to remove and returns true.
        System.RemoveId(GuideElementId.AllMask, GuideContext.Quest);
        Assert.True(System.RemoveAllStrIds(GuideContext.Quest));
        Assert.False(Marks("Shark"));

        static bool Marks(params string[] kinds) => System.IsActive(GuideElementId.Enemy, [.. kinds]);
    }

    [Fact]
    public void Only_the_hunted_kind_wears_a_ring()
    {
        Newcomer.Add("Shark", new Vector3(3, 0, 9));
        Newcomer.Add("Turtle", new Vector3(-3, 0, 9));
        // The kind may come before the id; the test above adds them the other way round.
        System.AddStrId("Turtle", GuideElementId.Enemy, GuideContext.Quest);
        System.AddId(GuideElementId.Enemy, GuideContext.Quest);
        Frames(60);
        var ringed = GuideElement.Instances.Where(static element => element is { IsActive: true, Id: GuideElementId.Enemy })
            .Select(static element => element.FindInParents<NpcPanel>()!.GuideStrIds.Single());
        Assert.Equal(["Turtle"], ringed);
    }

    [Fact]
    public void Who_is_to_beat_a_champion_sees_which_ones_are()
    {
        Newcomer.Add("Shark", new Vector3(3, 0, 9));
        Newcomer.Add("Turtle", new Vector3(-3, 0, 9), NpcRank.MiniBoss);
        QuestManager.Required.NameToQuest["Duel"].StartQuest();
        Frames(60);
        var ringed = GuideElement.Instances.Where(static element => element is { IsActive: true, Id: GuideElementId.Enemy })
            .Select(static element => element.FindInParents<NpcPanel>()!.GuideStrIds[0]);
        // Only the turtle is a champion, so the quest's ring goes by rank here and not by kind.
        Assert.Equal(["Turtle"], ringed);
    }

    [Fact]
    public void The_stick_is_pointed_at_until_the_player_can_swim_or_for_a_while()
    {
        var manager = GuideManager.Required;
        Frames(2);
        Assert.True(IsShown(GuideElementId.JoystickFinger));
        Keys.Press(KeyCode.W);
        Frames(3);
        Assert.Equal((false, true), (IsShown(GuideElementId.JoystickFinger), IsShown(GuideElementId.SwipeFinger)));
        // A few frames of swimming hide the finger only while they last; after half a second at
        // rest it points again.
        Keys.Release(KeyCode.W);
        Frames(30);
        Assert.True(IsShown(GuideElementId.JoystickFinger));
        // The limit is in minutes, and a minute has 3600 frames. The time counted for the finger
        // stops when it goes, so it ends within one second above the limit.
        Frames((int)(manager.tutorialSessionLimit * 3600));
        Assert.False(IsShown(GuideElementId.JoystickFinger));
        Assert.InRange(manager.idToGlobalActiveTime[GuideElementId.JoystickFinger], manager.tutorialSessionLimit * 60, (manager.tutorialSessionLimit * 60) + 1);
    }

    [Fact]
    public void Low_health_puts_a_ring_about_the_meal_that_is_in_reach()
    {
        var health = Player.combat.damageTaker;
        // Without its body the player's senses cannot replace the meal set by hand below.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        health.CurHealth = health.MaxHealth * 0.35f;
        Frames(2);
        Assert.False(IsShown(GuideElementId.Eat));
        Player.satiety.NearestFoodToEat = new FoodModel { foodType = FoodType.Zooplankton };
        (Player.satiety.CanEat, Player.combat.opponentReason) = (true, PlayerOpponent.Reason.Meal);
        Frames(2);
        Assert.True(IsShown(GuideElementId.Eat));
        // The meal is still in reach, so the ring goes because of the health alone: it needs both.
        health.CurHealth = health.MaxHealth;
        Frames(2);
        Assert.False(IsShown(GuideElementId.Eat));
    }
}
