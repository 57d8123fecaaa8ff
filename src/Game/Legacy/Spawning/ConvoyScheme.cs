/// <summary>How strong those are who go with a boss.</summary>
public sealed class ConvoyScheme : Component
{
    public int Reinforce { get; init; }
}
