/// <summary>The first hit stuns.</summary>
public sealed class StunByFirstHitTalent : CompanionTalent;
