using System.Globalization;

namespace Tovik;

/// <summary>Numbers as they stand on the screen. In a fight many of them change in every frame, so small ones are written only once.</summary>
public static class NumberTexts
{
    [OutlivesWorld]
    private static readonly string?[] known = new string[1000];

    public static string Of(float number)
    {
        int place = (int)number;
        return place == number && place >= 0 && place < known.Length
            ? known[place] ??= place.ToString(CultureInfo.InvariantCulture)
            : number.ToString(CultureInfo.InvariantCulture);
    }
}
