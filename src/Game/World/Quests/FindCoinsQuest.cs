using System.Linq;

/// <summary>To pick up coins that lie in the sea. What others lose or pay does not count.</summary>
public sealed class FindCoinsQuest : Quest
{
    private CurrencySystemModel currencySystemModel = null!;

    protected override int MaxTargetValueAvailable => int.MaxValue;

    public void Construct(CurrencySystemModel currencySystemModel) => this.currencySystemModel = currencySystemModel;

    public override Vector3? FindNearest(Vector3 place) =>
        ResourceSpawnPoint.Instances.Where(static point => point.IsBusy).MinBy(point => Vector3.DistanceSquared(point.Transform.Position, place))?.Transform.Position;

    protected override void BeforeStart() => currencySystemModel.CurrencyAcquired += OnPickCoin;

    protected override void OnEnd() => currencySystemModel.CurrencyAcquired -= OnPickCoin;

    /// <summary>One find is one, however much it is worth.</summary>
    private void OnPickCoin(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args)
    {
        if (args.origin == ResourceOrigin.Forest) { CurProgress++; }
    }
}
