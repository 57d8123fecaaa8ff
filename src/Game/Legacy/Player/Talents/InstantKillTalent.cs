/// <summary>Finishes off one weakened enemy of each squad.</summary>
public sealed class InstantKillTalent : CompanionTalent
{
    public Template? killVfxTemplate;
}
