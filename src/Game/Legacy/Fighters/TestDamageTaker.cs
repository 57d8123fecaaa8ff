/// <summary>Something to strike at while trying out attacks.</summary>
public sealed class TestDamageTaker : DamageTaker_Legacy;
