/// <summary>Critical hits on the stunned may kill.</summary>
public sealed class KillByCritStunTalent : Talent_Legacy
{
    /// <summary>Percent, by the player's level.</summary>
    public FloatPBI chance = new(50, 30);

    public Template? killVfxTemplate;
}
