/// <summary>
/// Gives the older generation's quests, one after another, as soon as there is a player. Whoever asks for the spawner of
/// quests in the forest gets this one.
/// </summary>
public sealed class QuestSpawner_Legacy : QuestSpawner
{
    public override bool IsPlayerInCombat => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    protected override void OnUpdate()
    {
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { base.OnUpdate(); }
    }
}
