using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Tells the dead what they died of, and how to do better, on the text of its object.</summary>
public sealed class DeathCause : Component
{
    private PlayerModel player = null!;
    private NpcSystemModel creatures = null!;

    /// <summary>Seconds after a bite in which whoever dies of hunger was beaten by that.</summary>
    private const float Memory = 15;

    /// <summary>The kind that struck last.</summary>
    private string enemy = "";

    private float bittenAt;

    public void Construct(PlayerModel playerModel, NpcSystemModel npcSystemModel)
    {
        player = playerModel;
        creatures = npcSystemModel;
        player.combat.damageTaker.DamageTaken += OnDamageTaken;
    }

    protected override void OnEnable()
    {
        SceneObject.Get<TextParameters>().Set("enemy", $"Enemies/{enemy}", isTerm: true);
        bool isBeaten = enemy.Length > 0 && Time.Now - bittenAt < Memory;
        SceneObject.Get<LocalisedLabel>().Term = isBeaten ? "Death/Defeated" : player.satiety.CurSatiety == 0 ? "Death/Starved" : "Death/Text";
    }

    protected override void OnDestroy() => player?.combat.damageTaker.DamageTaken -= OnDamageTaken;

    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        if (args.damageInfo.damageDealer is null) { return; }
        bittenAt = Time.Now;
        // Whoever struck may be gone when the text is read.
        foreach (var npc in creatures.Npcs)
        {
            if (npc.combat.damageDealer == args.damageInfo.damageDealer) { enemy = npc.ArchetypeId; }
        }
    }
}
