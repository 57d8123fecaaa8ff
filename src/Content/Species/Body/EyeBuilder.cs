namespace Shoalkin.Content;

/// <summary>Makes the eyes, and the lids that roll down over them.</summary>
internal sealed class EyeBuilder(Blueprint plan, MeshDraft draft, bool isCoarse)
{
    /// <summary>One looks into both eyes at once.</summary>
    private readonly bool isFace = plan.Species.Eyes.Ahead > 45;

    /// <summary>Lids that meet in corners, as part of the skin around them.</summary>
    private readonly bool isAlmond = plan.Species.Eyes.Corners < 90;

    public void Build()
    {
        foreach (bool isLeft in (ReadOnlySpan<bool>)[true, false])
        {
            var socket = EyeSocket.Of(plan.Species, plan.Hull, isLeft);
            string side = isLeft ? "Left" : "Right";
            AddEye(socket, isLeft, Bones.Only(plan.Bones.IndexOf(side + "Eye")));
            if (isCoarse) { continue; }
            AddLid(socket, isLeft, Bones.Only(plan.Bones.IndexOf(side + "Lid")));
            if (plan.Species.Eyes.LowerLid < 90) { AddLid(socket, isLeft, Bones.Only(plan.Bones.Head), isUpper: false); }
        }
    }

    private void AddEye(EyeSocket socket, bool isLeft, BoneWeights bones) => draft.Sheet(isCoarse ? 2 : 3, isCoarse ? 6 : 16, (ring, turn) =>
    {
        // A little more than half a ball, the rest is never seen.
        var (away, ahead) = MathF.SinCos(ring * 1.75f);
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var outwards = Vector3.Transform(new Vector3(cos * away, sin * away, ahead), socket.Rotation);
        // The light in an eye stands towards the nose. In a face it comes from one side for both eyes, or they would stare; the
        // pupils stay where they are.
        var seen = new Vector2(isLeft && !isFace ? cos : -cos, sin) * ring;
        if (isAlmond) { seen.X += isLeft ? plan.Species.Eyes.Inwards : -plan.Species.Eyes.Inwards; }
        else if (isLeft && isFace) { seen.X += 0.16f * (1 - ring); }
        return new Corner(socket.Middle + (outwards * socket.Radius), outwards, plan.Atlas.OfEye(seen), Color.White, bones);
    });

    /// <summary>A piece of a ball just larger than the eye; most of it waits inside the head.</summary>
    /// <param name="isUpper">The lower one never moves.</param>
    private void AddLid(EyeSocket socket, bool isLeft, BoneWeights bones, bool isUpper = true)
    {
        // The lower lid of an almond ends below the skin: it never rolls up.
        float behind = isAlmond && !isUpper ? 80 : 165;
        var eyes = plan.Species.Eyes;
        float edge = isUpper ? eyes.Lid : eyes.LowerLid;
        // Of the colour of the skin beside the eye.
        var picture = plan.Atlas.OfTrunk(plan.Hull.Along(eyes.At), MathF.Max(eyes.Around + (isUpper ? -0.17f : 0.14f), 0));
        float slant = isUpper ? eyes.Scowl : eyes.Scowl * 0.7f;
        var turn = socket.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, slant * Angles.ToRadians * (isLeft ? -1 : 1));
        draft.Sheet(isAlmond ? isUpper ? 5 : 3 : isUpper ? 4 : 2, isAlmond ? 12 : 6, (height, across) =>
        {
            float sideways = (across - 0.5f) * 2.9f;
            // The rim is narrow. Around an almond it runs out softly.
            bool isEdge = height == 0;
            float light = isEdge ? eyes.Rim : isAlmond ? MathF.Min(eyes.Rim + (4.4f * height), 1) : 0.92f;
            float corner = sideways * Angles.ToDegrees / eyes.Corners;
            float from = isAlmond ? edge * MathF.Max(1 - (corner * corner), -0.3f) : edge;
            float degrees = from + (MathF.Pow(height, 1.6f) * (behind - from));
            var (up, ahead) = MathF.SinCos(degrees * Angles.ToRadians);
            var (aside, middle) = MathF.SinCos(sideways);
            var outwards = Vector3.Transform(new Vector3(aside, isUpper ? middle * up : -middle * up, middle * ahead), turn);
            var place = socket.Middle + (outwards * (socket.Radius * (isAlmond ? isUpper ? 1.045f : 1.02f : isEdge ? 1.06f : 1.1f)));
            // The lower one would be a dark bag.
            var normal = isAlmond && !isUpper ? Vector3.Normalize(outwards + (Vector3.UnitY * 0.5f)) : outwards;
            return new Corner(place, normal, isAlmond ? SkinAt(socket.Middle + (outwards * (socket.Radius * 1.12f))) : picture, (Color.White * light) with { A = 1 }, bones);
        });
    }

    /// <summary>The picture of the skin where a place beside the eye is.</summary>
    private Vector2 SkinAt(Vector3 place)
    {
        float along = plan.Hull.Along(plan.Species.Middle - (place.Z / plan.Unit));
        var ring = plan.Hull.RingAt(along);
        float angle = MathF.Atan2(MathF.Abs(place.X) / ring.Width, (place.Y - ring.Middle.Y) * 2 / (ring.Top - ring.Bottom));
        return plan.Atlas.OfTrunk(along, MathF.Min(angle / ring.LipAngle, 1) * Hull.Lip);
    }
}
