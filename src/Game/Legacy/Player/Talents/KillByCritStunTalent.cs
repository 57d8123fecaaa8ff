/// <summary>Critical hits on the stunned may kill.</summary>
public sealed class KillByCritStunTalent : Talent_Legacy;
