/// <summary>Lets the child learn from every creature's death and grow with time.</summary>
public sealed class ChildXpEventsHandler(ChildLevelController childLevelController, FamilyManager familyManager, MightManager mightManager)
    : IInitializedService, ITickedService, IDisposable
{
    public void Initialize() => NpcModel.Died += OnNpcDied;

    /// <summary>
    /// The event is static and would otherwise hold on to this handler and go on calling it.
    /// </summary>
    public void Dispose() => NpcModel.Died -= OnNpcDied;

    public void Tick()
    {
        // In childPassiveGrowTime this alone adds up to the whole maximum: with 100 points and a
        // time of 200, a step of 0.5 gives 0.25.
        if (Time.Delta > 0) { childLevelController.AddXp(familyManager.childXpMaximum * Time.Delta / familyManager.childPassiveGrowTime); }
    }

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        var combat = args.npc.combat;
        float might = mightManager.CalculateMight(combat.damageTaker.MaxHealth, combat.damageDealer.attackPower);
        // The stronger the dead creature was in health and attack, the more the child gains.
        childLevelController.AddXp(familyManager.childXpPerEnemyMight * might);
    }
}
