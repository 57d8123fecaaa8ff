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

        /// <summary>How crooked the boughs are, 0..1.</summary>
        public float Gnarl { get; init; }

        /// <summary>How densely the leaves stand; less lets more sky through.</summary>
        public float Density { get; init; } = 1;

        public int Seed { get; init; } = 1;
    }

    public static Tree Make(string name, Growth growth, Material bark, Material foliage)
    {
        var random = new Random(growth.Seed);
        var wood = new Wood(growth.Bark, growth.Moss);
        float rise = growth.Height - growth.Fork;
        var middle = new Vector3(0, growth.Fork + (rise * 0.4f), 0);
        var crown = new Crown(middle, new Vector3(growth.Spread, rise * 0.62f, growth.Spread), growth.Shade, growth.Sun, new Random(growth.Seed + 9));

        var trunk = Trunk(growth);
        wood.AddLimb(12, trunk, growth.Buttress, growth.Mossiness);

        var fork = trunk[^2].AsVector3();
        for (int i = 0; i < growth.Boughs; i++)
        {
            // The last one goes on upwards.
            bool isTop = i == growth.Boughs - 1;
            float angle = (i * MathF.Tau * 0.382f) + (random.NextSingle() * 0.5f);
            float level = i / (growth.Boughs - 1f);
            float far = isTop ? 0.1f : 0.78f - (level * 0.4f) + (random.NextSingle() * 0.1f);
            float high = isTop ? 0.84f : 0.22f + (level * 0.52f) + (random.NextSingle() * 0.12f);
            var tip = new Vector3(MathF.Cos(angle) * growth.Spread * far, growth.Fork + (rise * high), MathF.Sin(angle) * growth.Spread * far);
            var bough = Bough(fork, tip, growth.Trunk * (0.62f - (level * 0.25f)), growth.Gnarl);
            wood.AddLimb(5, bough, 0, growth.Mossiness);

            float radius = growth.Spread * (0.36f - (level * 0.05f)) * (0.9f + (random.NextSingle() * 0.25f));
            AddPuff(tip, radius);
            for (int twin = 0; twin < 3; twin++)
            {
                // Smaller ones around it, or it would be a ball on a stick.
                float turn = angle + ((twin - 1) * (1.5f + random.NextSingle()));
                var aside = new Vector3(MathF.Cos(turn), (random.NextSingle() * 0.6f) - 0.3f, MathF.Sin(turn)) * (radius * 1.2f);
                AddPuff(tip + aside, radius * (0.55f + (random.NextSingle() * 0.2f)));
                if (twin != 1) { AddBranch(bough[2 + (twin / 2)], tip + aside); }
            }
        }
        return new Tree(name, wood.Finish("Wood"), crown.Finish("Leaves"), bark, foliage, growth.Trunk, growth.Spread, growth.Fork + 0.5f);

        // It bears leaves of its own: without it the bough would end like a stump.
        void AddBranch(Vector4 root, Vector3 end) => wood.AddLimb(3, [root with { W = root.W * 0.65f }, new Vector4(end, root.W * 0.1f)], 0, growth.Mossiness);

        void AddPuff(Vector3 heart, float radius)
        {
            float sprays = radius * radius / (growth.Spray * growth.Spray) * growth.Density * 8.5f;
            crown.AddPuff(heart, radius, Math.Max((int)MathF.Round(sprays), 5), growth.Spray);
        }
    }

    private static Vector4[] Trunk(Growth growth)
    {
        const int Parts = 8;
        var trunk = new Vector4[Parts + 2];
        for (int i = 0; i <= Parts; i++)
        {
            // Closer together at the foot, where it widens.
            float share = MathF.Pow(i / (float)Parts, 1.7f);
            float height = i == 0 ? -0.3f : share * growth.Fork;
            float turn = share * 2.2f;
            var aside = new Vector2(MathF.Sin(turn + growth.Seed) - MathF.Sin(growth.Seed), MathF.Sin((turn * 0.8f) + (growth.Seed * 2)) - MathF.Sin(growth.Seed * 2)) * growth.Bend;
            float width = growth.Trunk * (1 - (share * 0.25f)) * (1 + (0.4f * MathF.Exp(MathF.Max(height, 0) / growth.Trunk * -0.8f)));
            trunk[i] = new Vector4(aside.X, height, aside.Y, width);
        }
        // It closes among the boughs.
        trunk[^1] = trunk[^2] + new Vector4(0, growth.Trunk * 0.6f, 0, growth.Trunk * -0.5f);
        return trunk;
    }

    /// <summary>It leaves the trunk steeply and bends outwards.</summary>
    private static Vector4[] Bough(Vector3 from, Vector3 to, float radius, float gnarl)
    {
        const int Joints = 4;
        var line = new Vector4[Joints + 1];
        float length = Vector3.Distance(from, to);
        for (int i = 0; i <= Joints; i++)
        {
            float share = i / (float)Joints;
            // On into the leaves, where nobody sees its end.
            var place = Vector3.Lerp(from, to, share * 1.12f);
            float bow = MathF.Sin(share * MathF.PI) * length;
            float wind = bow * (0.06f + (0.05f * gnarl));
            place += new Vector3(MathF.Sin((share * 6) + length) * wind, bow * (0.08f - (0.14f * gnarl)), MathF.Cos((share * 5) + length) * wind);
            line[i] = new Vector4(place - new Vector3(0, i == 0 ? radius * 2.5f : 0, 0), radius * (i == 0 ? 0.4f : MathF.Pow(1 - (share * 0.88f), 1.2f)));
        }
        return line;
    }
}
