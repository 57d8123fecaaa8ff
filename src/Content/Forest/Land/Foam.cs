/*
 * Sets up one shared template: a root that follows its target, and under it a ring of soft,
 * drifting particles that is also handed to the component that works with the water's depth.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The white water around whoever wades or swims.</summary>
internal static class Foam
{
    public static Template Template { get; } = new("Foam", static root =>
    {
        // Its rotation is held to the world's, so the ring does not tilt or turn with the body it
        // follows.
        root.Add(new VFXEffect { loop = true, changeLocationByTarget = true, locationJoint = LocationJoint.ApplyRootPivot, useSpecialRotation = true, specialRotation = SpecialRotation.WorldIdentity });
        var foam = root.AddChild("Waves");
        // At 36 a second and at most 1.5 seconds of life, about 54 live at once, just under the
        // limit of 60; a higher rate or longer life needs a higher limit too.
        var drops = foam.Add(new ParticleSystem
        {
            Material = new Material
            {
                Name = "Foam",
                Shading = Shading.Unlit,
                Blend = Blend.Fade,
                // Over the water, wherever its middle is.
                Queue = 3100,
                Texture = Texture.Paint(64, 64, static (x, y) =>
                {
                    // Full in the middle and 0 from half the width outwards: a quarter of the
                    // width off gives 0.5, and the corners, below 0, are clamped.
                    float near = Math.Clamp(1 - (Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2), 0, 1);
                    // The pattern only scales the fade, so the rim stays clear and no square edge
                    // shows.
                    return Color.White.WithAlpha(near * (0.35f + (0.65f * GroundPictures.Hills(x, y, 5))));
                }),
            },
            IsInWorld = true,
            Shape = EmissionShape.Ring,
            ShapeSize = new Vector3(0.42f),
            Rate = 36,
            Limit = 60,
            Lifetime = new Spread(0.7f, 1.5f),
            Speed = new Spread(0.15f, 0.5f),
            Drag = 1.2f,
            Size = new Spread(0.2f, 0.55f),
            SizeOverLife = [0.3f, 0.8f, 1],
            Color = Color.Hex(0xEAF6F6),
            ColorOverLife = [Color.White.WithAlpha(0.8f), Color.White.WithAlpha(0.5f), Color.White.WithAlpha(0)],
            HasShadow = false,
        });
        // Where it is so shallow that no water is to be seen, nothing foams.
        foam.Add(new SwimVFXA { ParticleSystem = drops, alphaDepthRange = new FloatRange(12, 70), alphaRange = new FloatRange(0, 1) });
    });
}
