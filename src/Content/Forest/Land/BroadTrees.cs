using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Trees that part into boughs, each with its own clouds of leaves.</summary>
internal static class BroadTrees
{
    /// <param name="Height">Of the highest leaf, metres.</param>
    /// <param name="Fork">Height at which the trunk parts.</param>
    /// <param name="Spread">Half the width of the crown.</param>
    /// <param name="Spray">Width of a spray of leaves.</param>
    public sealed record Growth(float Height, float Fork, float Spread, float Trunk, int Boughs, float Spray, Color Bark, Color Moss, Color Shade, Color Sun)
    {
        public float Buttress { get; init; } = 0.5f;

        public float Mossiness { get; init; } = 0.3f;

        /// <summary>How far the trunk winds aside, metres.</summary>
        public float Bend { get; init; } = 0.5f;

        /// <summary>How densely the leaves stand; less lets more sky through.</summary>
        public float Density { get; init; } = 1;

        public int Seed { get; init; } = 1;
    }

    public static Tree Make(string name, Growth growth, Material bark, Material foliage)
    {
        var (wood, leaves) = Grow(growth, isNear: true);
        var (farWood, farLeaves) = Grow(growth, isNear: false);
        return new Tree(name, wood, farWood, leaves, farLeaves, bark, foliage, growth.Trunk, growth.Spread, growth.Fork + 0.5f);
    }

    private static (Mesh Wood, Mesh Leaves) Grow(Growth growth, bool isNear)
    {
        var random = new Random(growth.Seed);
        var wood = new Wood(growth.Bark, growth.Moss);
        float rise = growth.Height - growth.Fork;
        var middle = new Vector3(0, growth.Fork + (rise * 0.4f), 0);
        var crown = new Crown(middle, new Vector3(growth.Spread, rise * 0.62f, growth.Spread), growth.Shade, growth.Sun, new Random(growth.Seed + 9));

        var trunk = Trunk(growth, isNear ? 8 : 2);
        wood.AddLimb(isNear ? 12 : 5, trunk, isNear ? growth.Buttress : 0, growth.Mossiness);

        var fork = trunk[^1].AsVector3();
        for (int i = 0; i < growth.Boughs; i++)
        {
            // The last one goes on upwards.
            bool isTop = i == growth.Boughs - 1;
            float angle = (i * MathF.Tau * 0.382f) + (random.NextSingle() * 0.5f);
            float level = i / (growth.Boughs - 1f);
            float far = isTop ? 0.1f : 0.78f - (level * 0.4f) + (random.NextSingle() * 0.1f);
            float high = isTop ? 0.84f : 0.12f + (level * 0.6f) + (random.NextSingle() * 0.12f);
            var tip = new Vector3(MathF.Cos(angle) * growth.Spread * far, growth.Fork + (rise * high), MathF.Sin(angle) * growth.Spread * far);
            wood.AddLimb(isNear ? 6 : 3, Bough(fork, tip, growth.Trunk * (0.62f - (level * 0.25f)), isNear ? 4 : 1), 0, growth.Mossiness * 0.6f);

            float radius = growth.Spread * (0.44f - (level * 0.08f)) * (0.9f + (random.NextSingle() * 0.25f));
            AddPuff(tip, radius);
            for (int twin = 0; twin < 2; twin++)
            {
                // Smaller ones beside it, or it would be a ball on a stick.
                float turn = angle + ((twin == 0 ? 1 : -1) * (0.9f + random.NextSingle()));
                var aside = new Vector3(MathF.Cos(turn), (random.NextSingle() * 0.5f) - 0.35f, MathF.Sin(turn)) * radius;
                AddPuff(tip + aside, radius * (0.55f + (random.NextSingle() * 0.2f)));
            }
        }
        return (wood.Finish("Wood"), crown.Finish("Leaves"));

        void AddPuff(Vector3 heart, float radius)
        {
            float size = isNear ? growth.Spray : growth.Spray * 2;
            float sprays = radius * radius / (size * size) * growth.Density * (isNear ? 8.5f : 11);
            crown.AddPuff(heart, radius, Math.Max((int)MathF.Round(sprays), isNear ? 5 : 2), size);
        }
    }

    private static Vector4[] Trunk(Growth growth, int parts)
    {
        var trunk = new Vector4[parts + 1];
        for (int i = 0; i <= parts; i++)
        {
            // Closer together at the foot, where it widens.
            float share = MathF.Pow(i / (float)parts, parts > 3 ? 1.7f : 1);
            float height = i == 0 ? -0.3f : share * growth.Fork;
            float turn = share * 2.2f;
            var aside = new Vector2(MathF.Sin(turn + growth.Seed) - MathF.Sin(growth.Seed), MathF.Sin((turn * 0.8f) + (growth.Seed * 2)) - MathF.Sin(growth.Seed * 2)) * growth.Bend;
            float width = growth.Trunk * (1 - (share * 0.25f)) * (1 + (0.4f * MathF.Exp(MathF.Max(height, 0) / growth.Trunk * -0.8f)));
            trunk[i] = new Vector4(aside.X, height, aside.Y, width);
        }
        return trunk;
    }

    /// <summary>It leaves the trunk steeply and bends outwards.</summary>
    private static Vector4[] Bough(Vector3 from, Vector3 to, float radius, int joints)
    {
        var line = new Vector4[joints + 1];
        float length = Vector3.Distance(from, to);
        for (int i = 0; i <= joints; i++)
        {
            float share = i / (float)joints;
            var place = Vector3.Lerp(from, to, share);
            float bow = MathF.Sin(share * MathF.PI) * length;
            place += new Vector3(MathF.Sin((share * 6) + length) * bow * 0.06f, bow * 0.08f, MathF.Cos((share * 5) + length) * bow * 0.06f);
            line[i] = new Vector4(place - new Vector3(0, i == 0 ? radius : 0, 0), radius * (1 - (share * 0.85f)));
        }
        return line;
    }
}
