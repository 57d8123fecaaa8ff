/// <summary>The blow that the player has just got out of by itself. One key does not lead it back into that before it has fallen.</summary>
public sealed class DodgedBlow(Player_Legacy player)
{
    private NPCDamageDealer_Legacy? striker;
    private bool wasInWay;
    private bool hasSteered;

    /// <summary>It is still to fall, and misses whoever stays where it is.</summary>
    public bool IsPending => striker is not null && wasInWay && hasSteered && !IsInWay(striker);

    /// <summary>To be called every frame.</summary>
    public void Update(Vector2 stick)
    {
        var now = FindStriker();
        if (now != striker) { (striker, wasInWay, hasSteered) = (now, false, false); }
        if (now is null) { return; }
        hasSteered |= stick != Vector2.Zero;
        wasInWay |= IsInWay(now);
    }

    private bool IsInWay(NPCDamageDealer_Legacy dealer) => dealer.IsInWay(player.DamageTaker, player.Transform.Position);

    private static NPCDamageDealer_Legacy? FindStriker()
    {
        foreach (var dealer in DamageDealer_Legacy.Instances)
        {
            if (dealer is NPCDamageDealer_Legacy { IsDangerForPlayer: true } striker) { return striker; }
        }
        return null;
    }
}
