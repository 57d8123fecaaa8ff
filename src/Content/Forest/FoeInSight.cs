using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Keeps reeds, bushes and trees from hiding whoever the player's wolf fights.</summary>
internal sealed class FoeInSight : Component
{
    /// <summary>What is farther off is another's fight, metres.</summary>
    private const float Sight = 14;

    /// <summary>How quickly the view opens onto somebody else, in a second.</summary>
    private const float Haste = 7;

    private Vector3 shown;

    /// <summary>The nearest enemy that fights. One that the player sees counts for more than one behind it.</summary>
    public static NPC_Legacy? FindFoe(Player_Legacy wolf)
    {
        PlayerDamageDealer_Legacy.TargetInfo? nearest = null;
        foreach (var info in wolf.DamageDealer.TargetInfos)
        {
            if (info.NPC.Squad is { IsEnemy: true, IsInCombat: true } && (nearest is null || Rate(info) < Rate(nearest))) { nearest = info; }
        }
        return nearest?.NPC;

        static float Rate(PlayerDamageDealer_Legacy.TargetInfo info) => info.SqrDistance * (1 + (info.Angle / 60));
    }

    protected override void OnLateUpdate()
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { } wolf || Camera.Main is not { Subject: { } subject } eye) { return; }
        var foe = (wolf.DamageDealer.Quarry as NPCDamageTaker_Legacy)?.Npc ?? FindFoe(wolf);
        bool isNear = foe is not null && (foe.Position - subject).IsShorter(Sight);
        var wanted = isNear ? foe!.Position + new Vector3(0, foe.NavAgentScaledHeight / 2, 0) : subject;
        if (eye.Opponent is null) { shown = subject; }
        shown = Vector3.Lerp(wanted, shown, MathF.Exp(-Haste * Time.Delta));
        eye.Opponent = isNear || (shown - subject).IsLonger(0.3f) ? shown : null;
    }
}
