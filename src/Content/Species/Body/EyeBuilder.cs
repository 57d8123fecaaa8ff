namespace Shoalkin.Content;

/// <summary>Makes the eyes, and the lids that roll down over them.</summary>
internal sealed class EyeBuilder(Blueprint plan, MeshDraft draft, bool isCoarse)
{
    public void Build()
    {
        foreach (bool isLeft in (ReadOnlySpan<bool>)[true, false])
        {
            var socket = EyeSocket.Of(plan.Species, plan.Hull, isLeft);
            string side = isLeft ? "Left" : "Right";
            AddEye(socket, isLeft, Bones.Only(plan.Bones.IndexOf(side + "Eye")));
            if (!isCoarse) { AddLid(socket, isLeft, Bones.Only(plan.Bones.IndexOf(side + "Lid"))); }
        }
    }

    private void AddEye(EyeSocket socket, bool isLeft, BoneWeights bones) => draft.Sheet(isCoarse ? 2 : 4, isCoarse ? 6 : 12, (ring, turn) =>
    {
        // A little more than half a ball, the rest is never seen.
        var (away, ahead) = MathF.SinCos(ring * 1.75f);
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var outwards = Vector3.Transform(new Vector3(cos * away, sin * away, ahead), socket.Rotation);
        // The light in an eye stands towards the nose on both sides.
        var seen = new Vector2(isLeft ? cos : -cos, sin) * ring;
        return new Corner(socket.Middle + (outwards * socket.Radius), outwards, plan.Atlas.OfEye(seen), Color.White, bones);
    });

    /// <summary>A piece of a ball just larger than the eye; most of it waits inside the head.</summary>
    private void AddLid(EyeSocket socket, bool isLeft, BoneWeights bones)
    {
        const float Behind = 165;
        var eyes = plan.Species.Eyes;
        // Of the colour above the eye.
        var picture = plan.Atlas.OfTrunk(plan.Hull.Along(eyes.At), MathF.Max(eyes.Around - 0.17f, 0));
        var turn = socket.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, eyes.Scowl * Angles.ToRadians * (isLeft ? -1 : 1));
        draft.Sheet(4, 6, (height, across) =>
        {
            bool isEdge = height == 0;
            var (up, ahead) = MathF.SinCos((eyes.Lid + (height * (Behind - eyes.Lid))) * Angles.ToRadians);
            var (aside, middle) = MathF.SinCos((across - 0.5f) * 2.9f);
            var outwards = Vector3.Transform(new Vector3(aside, middle * up, middle * ahead), turn);
            return new Corner(socket.Middle + (outwards * (socket.Radius * (isEdge ? 1.02f : 1.08f))), outwards, picture, Color.White * (isEdge ? 0.6f : 0.92f), bones);
        });
    }
}
