public static class IListExtension
{
    /// <summary>Brings the elements into a random order.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (int left = list.Count; left > 1; left--)
        {
            int picked = Dice.Int(0, left);
            (list[picked], list[left - 1]) = (list[left - 1], list[picked]);
        }
    }
}
