/// <summary>What makes a child grow up.</summary>
public sealed class FamilyMemberExperienceController : Component, IInitializable
{
    public static event EventHandler<GotExperienceFromDemandEventArgs>? GotExperienceFromDemand;

    public void Initialize() => throw new NotImplementedException();

    /// <returns>What it was worth.</returns>
    public float AddExperienceForDemand() => throw new NotImplementedException();

    public readonly record struct GotExperienceFromDemandEventArgs(float experience);
}
