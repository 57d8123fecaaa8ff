/// <summary>Brings squads into the world, and keeps the creatures of those that left it for the next ones.</summary>
public sealed class SquadFactory
{
    /// <param name="squadTemplate">Makes the squad's object.</param>
    /// <param name="squadModel">The squad, with the members that are to appear.</param>
    /// <param name="habitat">Where it lives.</param>
    /// <param name="parent">Holds the squad's object.</param>
    /// <param name="poolParent">Holds its creatures once they are out of the world.</param>
    public Squad Create(Template squadTemplate, SquadModel squadModel, HabitatArea? habitat, Transform parent, Transform poolParent) => throw new NotImplementedException();

    public void Destroy(Squad squad) => throw new NotImplementedException();
}
