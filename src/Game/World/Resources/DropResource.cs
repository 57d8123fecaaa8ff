/// <summary>One row of a drop table.</summary>
/// <param name="Type">What drops.</param>
/// <param name="Amount">How many at once.</param>
/// <param name="Chance">Percent, before luck.</param>
public readonly record struct DropResource(ResourceType Type, int Amount, float Chance);
