using System.Globalization;
using System.Linq;

namespace Tovik;

/// <summary>Numbers as they stand on the screen. In a fight many of them change in every frame, so small ones are written only once.</summary>
public static class NumberTexts
{
    [OutlivesWorld]
    private static readonly string[] known = [.. Enumerable.Range(0, 1000).Select(static number => Write(number))];

    [OutlivesWorld]
    private static readonly string[] knownPercents = [.. Enumerable.Range(0, 101).Select(static number => $"{number}%")];

    public static string Of(float number) => Find(known, number) ?? Write(number);

    public static string Percent(float number) => Find(knownPercents, number) ?? $"{Write(number)}%";

    private static string? Find(string[] texts, float number)
    {
        int place = (int)number;
        return place == number && place >= 0 && place < texts.Length ? texts[place] : null;
    }

    private static string Write(float number) => number.ToString(CultureInfo.InvariantCulture);
}
