using Newtonsoft.Json;

/// <summary>The player's purse. It holds coins alone; the type is passed on to the listeners.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class CurrencySystemModel
{
    public event EventHandler<CorrencyAcquiredArgs>? CurrencyAcquired;

    public event EventHandler<CorrencySpentArgs>? CurrencySpent;

    [JsonProperty] public int CurCoins { get; private set; }

    /// <summary>All coins ever acquired.</summary>
    [JsonProperty] public int TotalAcquiredCoins { get; private set; }

    public void AddCurrency(ResourceType type, int amount, ResourceOrigin origin)
    {
        CurCoins += amount;
        TotalAcquiredCoins += amount;
        CurrencyAcquired?.Invoke(this, new CorrencyAcquiredArgs(type, amount, origin));
    }

    /// <summary>Spends the amount, whatever its sign, or nothing at all and returns false.</summary>
    public bool SpendCurrency(ResourceType type, int amount)
    {
        amount = Math.Abs(amount);
        if (CurCoins < amount) { return false; }
        CurCoins -= amount;
        CurrencySpent?.Invoke(this, new CorrencySpentArgs(type, amount));
        return true;
    }

    public readonly record struct CorrencyAcquiredArgs(ResourceType type, int amount, ResourceOrigin origin);

    public readonly record struct CorrencySpentArgs(ResourceType type, int amount);
}
