/// <summary>
/// One bit for each kind, so a mask can join them: Sand | Stone is 9.
/// </summary>
[Flags]
public enum HeapType
{
    None = 0,
    Sand = 1,
    Ground = 2,
    Stick = 4,
    Stone = 8,
}
