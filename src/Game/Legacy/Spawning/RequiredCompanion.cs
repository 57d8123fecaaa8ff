/// <summary>The kind of ally whose company something asks for.</summary>
public sealed class RequiredCompanion(string allySchemeId)
{
    public AllyScheme? Scheme => AllyManager.Instance.IdToScheme.GetValueOrDefault(allySchemeId);
}
