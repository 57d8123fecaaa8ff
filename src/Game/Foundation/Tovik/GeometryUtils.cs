namespace Tovik;

public static class GeometryUtils
{
    /// <summary>Spreads angles over a sector, each into the widest gap that the others leave.</summary>
    /// <param name="anglesCount">How many; the last one stands at the end, the others are in rising order.</param>
    /// <param name="sectorAngle">They lie between 0 and this, in degrees.</param>
    /// <param name="dispersion">0 puts each into the middle of its gap, 1 anywhere in it.</param>
    public static List<float> GetSectorRandomAngles(int anglesCount, float sectorAngle, float dispersion)
    {
        var angles = new List<float> { 0, sectorAngle };
        for (int i = 0; i < anglesCount; i++)
        {
            angles.Sort();
            int widest = 0;
            for (int gap = 1; gap < angles.Count - 1; gap++)
            {
                if (angles[gap + 1] - angles[gap] > angles[widest + 1] - angles[widest]) { widest = gap; }
            }
            angles.Add(angles[widest] + GetSectorRandomAngle(angles[widest + 1] - angles[widest], dispersion));
        }
        angles.Remove(0);
        angles.Remove(sectorAngle);
        return angles;
    }

    /// <summary>An angle near the middle of a sector.</summary>
    /// <param name="sectorRange">Degrees.</param>
    /// <param name="noisePart">0 is the very middle, 1 anywhere in the sector.</param>
    public static float GetSectorRandomAngle(float sectorRange, float noisePart)
    {
        if (noisePart is < 0 or > 1)
        {
            Log.Info("Noise out of range");
            noisePart = Math.Clamp(noisePart, 0, 1);
        }
        if (sectorRange <= 0)
        {
            Log.Info("sectorAngle out of range");
            sectorRange = 180;
        }
        float half = sectorRange / 2;
        return Dice.Float(half - (noisePart * half), half + (noisePart * half));
    }
}
