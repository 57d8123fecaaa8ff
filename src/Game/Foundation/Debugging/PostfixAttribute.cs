/// <summary>Names the unit of a field for tools that show it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PostfixAttribute(PostfixAttribute.Id id) : Attribute
{
    public readonly Id id = id;

    public enum Id
    {
        Percents = 0,
        Seconds = 1,
        Minutes = 2,
        Hours = 3,

        /// <summary>Grows with the level between two values.</summary>
        PBI = 4,

        /// <summary>Grows by a percentage with each level.</summary>
        PBS = 5,
        Milliseconds = 6,
        Coins = 7,
    }
}
