/// <summary>Brings the members of the family into the world, each as a squad of its own.</summary>
public sealed class FamilySpawner : Component
{
    public void Initialize() => throw new NotImplementedException();

    public void SpawnFamily() => throw new NotImplementedException();

    public void Spawn(FamilyMemberModel familyMember) => throw new NotImplementedException();

    public void Despawn(FamilyMemberModel familyMember) => throw new NotImplementedException();
}
