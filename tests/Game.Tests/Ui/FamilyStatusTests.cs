/*
 * Runs a field with the player and its family and checks what the screen says of them: the child
 * panel, the flock's health count and the panels over the members. The constructor starts the
 * field, opens the game window and lets two frames pass. The tests then change the models or press
 * keys, and run frames before they read a panel, because the panels follow the models with the
 * frames.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class FamilyStatusTests : WorldTest
{
    private static RootModel Root => ProjectContext.Container!.Resolve<RootModel>();

    private static FamilyModel Family => Root.player.family;

    private static ChildPanel Nursery => Scenes.FindFirst<ChildPanel>(inactive: true)!;

    public FamilyStatusTests()
    {
        Field.Start(200, () =>
        {
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            PlayerBody.AddSpawner();
            FamilyLife.AddSpawner();
        });
        GameWindow.Required.Open();
        Frames(2);
    }

    [Fact]
    public void A_child_is_offered_bought_and_seen_to_grow_up()
    {
        // The lock names the level that the next child needs: 2 for the first one, and 5 for the
        // second once the first has grown up.
        Assert.Equal((true, "2", false, false), (Nursery.LevelLockPanel.IsActive, Nursery.LevelText.Text, IsOffered(), IsGrowing()));

        Root.player.progress.level = 2;
        Frames(2);
        SimplePlayer.TakeTalents();
        Frames(2);
        // At level 2 the child is offered, but without the coins the button cannot be used and the
        // key buys nothing.
        Assert.Equal((false, true, false), (Nursery.LevelLockPanel.IsActive, IsOffered(), Nursery.GetChildButton.IsInteractable));
        PressButton();
        Assert.Equal(0, Family.CurChildCount);

        // The price is read from the label and 3 coins more are given, so the 3 coins left at the
        // end prove that exactly the shown price was paid.
        int price = int.Parse(Nursery.GetChildCostText.Text, null);
        Root.currencySystem.AddCurrency(ResourceType.Coin, price + 3, ResourceOrigin.Quest);
        Frames(2);
        // So soon nobody has read the price.
        PressButton();
        // The same key that bought nothing 2 frames after the coins came does buy after this wait.
        Frames(60);
        SimplePlayer.TakeTalents();
        Frames(2);
        Assert.Equal(0, Family.CurChildCount);
        PressButton();
        // The sea waits while the child is welcomed.
        Frames(70, 0.1f);
        Assert.Equal((1, 3, false, true), (Family.CurChildCount, Root.currencySystem.CurCoins, IsOffered(), IsGrowing()));
        Assert.Equal(2, Family.spawnedMembers.Count);

        Family.GrowingChild!.xp = FamilyManager.Required.childXpMaximum / 2;
        Frames(1);
        Assert.Equal(0.5f, Nursery.ChildExpBar.CurValuePart, 2);
        ProjectContext.Container!.Resolve<ChildLevelController>().AddXp(10_000);
        Frames(2);
        Assert.Equal((true, "5", false, false), (Nursery.LevelLockPanel.IsActive, Nursery.LevelText.Text, IsOffered(), IsGrowing()));

        // Only the first condition stays, and its child is there already. No further child can be
        // had, so the whole panel goes.
        FamilyManager.Required.makeChildConditions.RemoveRange(1, FamilyManager.Required.MaxChildCount - 1);
        Frames(2);
        Assert.False(Nursery.SceneObject.IsActive);
    }

    /// <summary>
    /// Of 4 fighters one wounded leaves 3/4, which still counts as good; two leave 2/4, and the
    /// font turns to the negative one.
    /// </summary>
    [Theory]
    [InlineData(1, "3/4", true)]
    [InlineData(2, "2/4", false)]
    public void In_a_fight_it_counts_who_can_still_fight(int wounded, string count, bool isGood)
    {
        var factory = ProjectContext.Container!.Resolve<FamilyMemberModelFactory>();
        // With the spouse, who is there from the start, these four make five members, yet the
        // panel counts 4.
        foreach (var scheme in new[] { FamilyMemberScheme.AdultChild, FamilyMemberScheme.AdultChild, FamilyMemberScheme.AdultChild, FamilyMemberScheme.GrowingChild })
        {
            factory.Create(Root.player, scheme);
        }
        var panel = Scenes.FindFirst<FlockHealthPanel>()!;
        Frames(2);
        Assert.Equal(("4", true, false), (panel.FlockCountText.Text, panel.FlockCountIcon.SceneObject.IsActive, panel.CombatFlockCountText.SceneObject.IsActive));

        var enemy = Newcomer.Add("Shark", new Vector3(90, 0, 90)).SquadModel;
        Root.npcSystem.SpawnedSquads.Add(enemy);
        enemy.IsInCombat = true;
        Frames(10);
        foreach (var member in Family.members.Take(wounded))
        {
            // Health of 1 keeps the member alive, so the count must fall for being hurt and not
            // for being dead.
            Family.familyMemberToNpcModel[member].combat.damageTaker.CurHealth = 1;
        }
        Frames(3);
        Assert.Equal((count, true, false), (panel.CombatFlockCountText.Text, panel.CombatFlockCountText.SceneObject.IsActive, panel.FlockCountText.SceneObject.IsActive));
        Assert.Same(isGood ? panel.SimpleFontMaterial : panel.NegativeFontMaterial, panel.CombatFlockCountText.Style);
    }

    [Fact]
    public void Over_a_member_stands_how_it_is()
    {
        var health = Family.familyMemberToNpcModel[Family.Spouse!].combat.damageTaker;
        Frames(60);
        var panel = Scenes.FindAll<FamilyPanel>().Single();
        Assert.Equal((false, false), (panel.NpcShortPanel.IsActive, panel.ChildPanel.IsActive));

        health.CurHealth = health.MaxHealth * 0.2f;
        Frames(2);
        Assert.True(panel.NpcShortPanel.IsActive);
        ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(Root.player, FamilyMemberScheme.GrowingChild);
        Frames(60);
        Assert.Single(Scenes.FindAll<FamilyPanel>(), static one => one.ChildPanel.IsActive && !one.HealthBar.MainMask.Enabled);

        Scenes.FindFirst<FamilySpawner>()!.Despawn(Family.Spouse!);
        Frames(2);
        // The spouse and the child each had a panel; the one left shows that a panel goes with its
        // member.
        Assert.Single(Scenes.FindAll<FamilyPanel>());
    }

    private static bool IsOffered() => Nursery.GetChildButton.SceneObject.IsActive;

    private static bool IsGrowing() => Nursery.ChildExpBar.SceneObject.IsActive;

    private static void PressButton()
    {
        Press(KeyCode.C);
    }
}
