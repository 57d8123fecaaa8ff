/// <summary>What a member of the older generation's family strikes with.</summary>
public sealed class FamilyMemberDamageDealer : DamageDealer_Legacy;
