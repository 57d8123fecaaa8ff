using Tovik.UI;

/// <summary>The health of one creature after the other.</summary>
public sealed class ActorHealthPanel : Component
{
    private DamageTakerModel? damageTaker;

    public required Bar Bar { get; init; }

    public void Spawn(DamageTakerModel damageTaker)
    {
        if (this.damageTaker is not null)
        {
            Log.Error("ActorHealthPanel не была сброшена перед переиспользованием");
            Unspawn();
        }
        this.damageTaker = damageTaker;
        damageTaker.DamageTaken += OnDamageTaken;
        damageTaker.HealthRestored += OnHealthRestored;
        ShowAtOnce();
    }

    public void Unspawn()
    {
        if (damageTaker is null) { return; }
        damageTaker.DamageTaken -= OnDamageTaken;
        damageTaker.HealthRestored -= OnHealthRestored;
        damageTaker = null;
    }

    protected override void OnEnable() => ShowAtOnce();

    protected override void OnDestroy() => Unspawn();

    private void ShowAtOnce()
    {
        if (damageTaker is not null) { Bar.SetValueInstantly(damageTaker.CurHealth, damageTaker.MaxHealth); }
    }

    private void Show() => Bar.SetValue(damageTaker!.CurHealth, damageTaker.MaxHealth);

    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args) => Show();

    private void OnHealthRestored(object? sender, EventArgs args) => Show();
}
