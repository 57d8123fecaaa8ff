/// <summary>
/// Tells male from female, where a value never set reads as Male, being zero.
/// </summary>
public enum Gender
{
    Male = 0,
    Female = 1,
}
