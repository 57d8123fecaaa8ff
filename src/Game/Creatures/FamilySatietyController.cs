/// <summary>Makes the family hungry.</summary>
public sealed class FamilySatietyController;
