/// <summary>The name of a text in the language tables, as a value that is set where something is built.</summary>
public readonly record struct LocalizationTerm(string term)
{
    public static implicit operator string(LocalizationTerm value) => value.term;
}
