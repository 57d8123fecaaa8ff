using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Straight trees with a skirt of drooping boughs on every floor.</summary>
internal static class Spruces
{
    /// <param name="Foot">Height of the lowest boughs.</param>
    /// <param name="Spread">Length of the lowest boughs.</param>
    public sealed record Growth(float Height, float Foot, float Spread, float Trunk, Color Bark, Color Moss, Color Shade, Color Sun)
    {
        /// <summary>How far the boughs hang down, as a share of their length.</summary>
        public float Droop { get; init; } = 0.5f;

        public int Seed { get; init; } = 1;
    }

    public static Tree Make(string name, Growth growth, Material bark, Material foliage)
    {
        var (wood, leaves) = Grow(growth);
        return new Tree(name, wood, leaves, bark, foliage, growth.Trunk, growth.Spread * 0.8f, growth.Foot + 1);
    }

    private static (Mesh Wood, Mesh Leaves) Grow(Growth growth)
    {
        var random = new Random(growth.Seed);
        var wood = new Wood(growth.Bark, growth.Moss);
        Vector4[] trunk = [new(0, -0.3f, 0, growth.Trunk * 1.5f), new(0, 0.3f, 0, growth.Trunk * 1.2f), new(0, 1.2f, 0, growth.Trunk), new(0, growth.Height * 0.5f, 0, growth.Trunk * 0.6f), new(0, growth.Height * 0.97f, 0, 0.02f)];
        wood.AddLimb(9, trunk, 0.35f, 0.25f);

        var draft = new MeshDraft();
        float rise = growth.Height - growth.Foot;
        // A young tree has as many as an old one had then, only closer together.
        float gap = 0.2f + (growth.Height * 0.034f);
        int floors = (int)(rise / gap), number = 0;
        for (int floor = 0; floor < floors; floor++)
        {
            float share = floor / (float)floors;
            float height = growth.Foot + (rise * share);
            float length = growth.Spread * (1 - (share * 0.86f)) * (floor == 0 ? 0.75f : 1);
            int boughs = 5 + (int)((1 - share) * 2.5f);
            for (int i = 0; i < boughs; i++)
            {
                float angle = ((i + (floor * 0.43f)) * MathF.Tau / boughs) + (random.NextSingle() * 0.4f);
                AddBough(new Vector3(0, height + (random.NextSingle() * gap * 0.5f), 0), angle, length * (0.82f + (random.NextSingle() * 0.3f)), share);
            }
        }
        AddBough(new Vector3(0, growth.Height - (growth.Spread * 0.35f), 0), 0, growth.Spread * 0.36f, 1, isTop: true);
        AddBough(new Vector3(0, growth.Height - (growth.Spread * 0.35f), 0), MathF.PI / 2, growth.Spread * 0.36f, 1, isTop: true);
        return (wood.Finish("Wood"), draft.Finish("Boughs"));

        void AddBough(Vector3 foot, float angle, float length, float share, bool isTop = false)
        {
            var outwards = isTop ? Vector3.UnitY : new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle));
            float width = length * 0.62f * (isTop ? 0.5f : 1);
            float tone = 0.88f + (random.NextSingle() * 0.24f);
            // Each hangs to one side: level ones would be lines to whoever looks from below. The lowest leave room to walk.
            float slack = isTop ? 1 : 0.4f + MathF.Min(share * 2, 0.6f);
            float tilt = slack * (number++ % 2 == 0 ? 1 : -1) * (0.7f + (0.4f * random.NextSingle()));
            draft.Sheet(isTop ? 1 : 2, 1, (along, across) =>
            {
                // Cut to the shape of a bough, since also what is see-through takes time.
                float cut = isTop ? 1 : along == 0 ? 0.45f : along == 1 ? 0.2f : 1;
                across = 0.5f + ((across - 0.5f) * cut);
                float wide = (across - 0.5f) * width;
                float fall = isTop ? 0 : length * growth.Droop * slack * ((along * 0.35f) + (along * along * 0.65f)) - (0.12f * length * MathF.Sin(along * MathF.PI));
                // The sides hang lower than the middle.
                float hang = isTop ? 0 : MathF.Abs(wide) * 0.35f;
                var place = foot + (outwards * (length * along)) + (side * wide) - new Vector3(0, fall + hang - (wide * tilt), 0);
                var normal = Vector3.Normalize(outwards + new Vector3(0, 0.65f, 0) + (side * (across - 0.5f)));
                float open = Math.Clamp((along * 0.75f) + (share * 0.35f), 0, 1);
                return new Corner(place, normal, new Vector2(along, across), (Color.Lerp(growth.Shade, growth.Sun, open) * tone).WithAlpha(0.2f + (0.8f * open)), default);
            });
        }
    }
}
