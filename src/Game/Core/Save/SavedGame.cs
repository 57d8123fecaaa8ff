/// <summary>A saved game as it was read: the files' contents, as far as they could be read.</summary>
/// <param name="Managers">What the managers keep.</param>
/// <param name="Model">The state model as text.</param>
/// <param name="File">Where the managers' part was.</param>
public readonly record struct SavedGame(Dictionary<string, object?>? Managers, string? Model, string? File)
{
    public bool IsWhole => Managers is not null && Model is not null;
}
