using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class ActionButtonTests : ScreenTest
{
    private int attacks;
    private int meals;

    public ActionButtonTests()
    {
        Tovik.Input.attackPressedEvent += () => attacks++;
        Tovik.Input.eatPressedEvent += () => meals++;
        // Otherwise the player's own senses would decide.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
    }

    private static (bool Attack, bool Eat) Shown => (Find<AttackButton>().SceneObject.IsActive, Find<EatButton>().SceneObject.IsActive);

    [Fact]
    public void To_strike_takes_the_place_of_to_eat_while_there_is_whom()
    {
        Assert.Equal((false, true), Shown);
        Fight(true);
        Assert.Equal((false, true), Shown);
        Player.combat.AttackTarget = new DamageTakerModel(100);
        Assert.Equal((true, false), Shown);
        Fight(false);
        Assert.Equal((false, true), Shown);
        Fight(true);
        Player.combat.AttackTarget = null;
        Assert.Equal((false, true), Shown);
    }

    [Fact]
    public void Held_down_it_strikes_every_frame()
    {
        Fight(true);
        Player.combat.AttackTarget = new DamageTakerModel(100);
        Keys.Press(KeyCode.F);
        Frames(1);
        int first = attacks;
        Frames(5);
        Assert.Equal(5, attacks - first);
        Keys.Release(KeyCode.F);
        Frames(1);
        int last = attacks;
        Frames(5);
        Assert.Equal((last, 0), (attacks, meals));
    }

    [Fact]
    public void Only_what_can_be_eaten_is_eaten()
    {
        var place = CenterOf(Find<EatButton>());
        Pointers.Tap(place);
        Frames(1);
        Assert.Equal(0, meals);

        Player.satiety.CanEat = true;
        Frames(1);
        Pointers.Tap(place);
        Frames(1);
        Assert.Equal(1, meals);

        Player.satiety.isEating = true;
        Frames(1);
        Pointers.Tap(place);
        Frames(1);
        Assert.Equal(1, meals);
    }

    private static void Fight(bool isInCombat)
    {
        Player.combat.IsInCombat = isInCombat;
        Player.combat.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.EnteredFight);
    }
}
