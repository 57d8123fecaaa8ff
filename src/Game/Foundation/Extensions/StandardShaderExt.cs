using Shoalkin.Engine.Graphics;

public static class StandardShaderExt
{
    public enum BlendMode
    {
        Opaque = Blend.Opaque,
        Cutout = Blend.Cutout,
        Fade = Blend.Fade,
        Transparent = Blend.Transparent,
    }

    /// <summary>Changes how a surface covers what is behind it, and with that when it is drawn.</summary>
    public static void ChangeRenderMode(this Material standardShaderMaterial, BlendMode blendMode)
    {
        standardShaderMaterial.Blend = (Blend)blendMode;
        standardShaderMaterial.Queue = -1;
    }
}
