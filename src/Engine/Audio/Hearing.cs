namespace Shoalkin.Engine;

/// <summary>How a sound reaches the ears: its strength in each, and how much of its high notes gets through.</summary>
internal readonly record struct Hearing(float Left, float Right, float Clarity)
{
    /// <summary>Closer than this a sound moves to the middle instead of jumping from ear to ear, in metres.</summary>
    private const float Close = 3;

    /// <summary>A sound from the side is still heard a little by the other ear.</summary>
    private const float Width = 0.8f;

    /// <summary>The highest notes that pass from close by, in hertz.</summary>
    private const float CloseTone = 18000;

    /// <summary>Softer than 80 decibels below full, or no number at all after a division by zero.</summary>
    public bool IsSilent => !(Left + Right >= 1e-4f);

    public static Hearing Of(Playback playback, AudioListener? listener, int rate)
    {
        var source = playback.Source;
        float loudness = playback.Volume * source.Volume * AudioMixer.Main.FactorOf(source.Group);
        float blend = source.SpatialBlend;
        if (blend <= 0) { return Lean(loudness, 0, 1); }
        if (listener is null) { return Lean(loudness * (1 - blend), 0, 1); }

        var place = listener.Transform.DirectionToLocal(source.Transform.Position - listener.Transform.Position);
        float distance = place.Length();
        float nearness = Math.Clamp(1 - distance / source.MaxDistance, 0, 1);
        float side = Width * blend * place.X / Math.Max(distance, Close);
        float tone = CloseTone * MathF.Pow(listener.FarTone / CloseTone, blend * (1 - nearness));
        return Lean(loudness * float.Lerp(1, nearness * nearness, blend), side, 1 - MathF.Exp(-MathF.Tau * tone / rate));
    }

    /// <summary>Shares a sound out so that its power is the same on every side.</summary>
    private static Hearing Lean(float loudness, float side, float clarity)
    {
        var (right, left) = MathF.SinCos((side + 1) * MathF.PI / 4);
        return new Hearing(loudness * left, loudness * right, clarity);
    }
}
