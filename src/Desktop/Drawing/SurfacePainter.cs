using Raylib_cs;
using Shoalkin.Engine.Graphics;
using Material = Shoalkin.Engine.Graphics.Material;
using Mesh = Shoalkin.Engine.Mesh;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Draws meshes, animals and billboards in their materials.</summary>
internal sealed class SurfacePainter : IDisposable
{
    private const int PictureSlot = 0;
    private const int MirrorSlot = 3;
    private const int BedSlot = 6;

    // Outer faces go round clockwise, which the card takes for the back.
    private const int CullInner = 0, CullOuter = 1;

    // OpenGL's own numbers.
    private const int Zero = 0, NewOpacity = 0x0302, OldOpacity = 0x0304, OldClearness = 0x0305;

    /// <summary>Nobody looks through rocks whose middle is farther away than this, metres.</summary>
    private const float InsideRange = 60;

    private readonly SceneLighting light;
    private readonly SurfaceShaders shaders;
    private readonly ShaderWarmUp looks;
    private readonly GpuMeshes meshes = new();
    private readonly GpuTextures textures = new();
    private ShaderProgram? wayOut, hollow;
    private Mesh? rock;
    private Vector3 rockColor;
    private readonly Vector4[] bones = new Vector4[SurfaceShaders.MostBones * 3];

    public SurfacePainter(SceneLighting light)
    {
        this.light = light;
        shaders = new SurfaceShaders(light);
        looks = new ShaderWarmUp(shaders);
    }

    public int Triangles { get; private set; }

    /// <summary>What <see cref="BeginFrame"/> found that the card has never drawn.</summary>
    public IReadOnlyList<Look> NewLooks => looks.Looks;

    public void BeginFrame()
    {
        shaders.BeginFrame();
        looks.Find();
        meshes.FreeUnused();
        textures.FreeUnused();
        Triangles = 0;
    }

    /// <summary>Has the card make all that a look needs, though there is nothing to be seen.</summary>
    public void TryOut(in Look look, Billboards billboards)
    {
        if (look.Pass is not (SurfacePass.Solid or SurfacePass.CutAway)) { BeginBlending(); }
        if (look.Pass == SurfacePass.Transparent) { Rlgl.DisableDepthMask(); }
        bool hasColors = look.Pass != SurfacePass.FadedDepth;
        Rlgl.ColorMask(hasColors, hasColors, hasColors, hasColors);
        Use(look.Material, look.IsSkinned, isFaded: look.Pass is SurfacePass.FadedDepth or SurfacePass.Faded or SurfacePass.CutAway);
        billboards.DrawNothing();
        if (look.Pass == SurfacePass.CutAway)
        {
            BeginBlending();
            billboards.DrawNothing();
            PrepareHollow();
            wayOut!.Use();
            billboards.DrawNothing();
            hollow!.Use();
            billboards.DrawNothing();
        }
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    /// <summary>
    /// Gives the shaders back. What a software renderer keeps of one for later starts depends on what else it has made of that
    /// shader before, so that it is found again only if that was nothing.
    /// </summary>
    public void ForgetShaders()
    {
        shaders.Dispose();
        shaders.BeginFrame();
    }

    public void DrawBodies(RenderQueue queue)
    {
        foreach (var body in queue.Bodies)
        {
            if (!body.Renderer.Material.HasFins) { DrawBody(queue, body); }
        }
    }

    /// <summary>Those whose fins show what was drawn before. The farthest come first, and of each one its trunk.</summary>
    public void DrawFish(RenderQueue queue)
    {
        BeginBlending();
        for (int i = queue.Bodies.Count - 1; i >= 0; i--)
        {
            var body = queue.Bodies[i];
            if (!body.Renderer.Material.HasFins) { continue; }
            var shader = Use(body.Renderer.Material, isSkinned: true, isFaded: true);
            shader.Set("opacity", 1f);
            shader.Set("bonePoses", PosesOf(body.Renderer.BoneMatrices));
            Draw(body.Mesh, queue.Placements.Id, body.Placement, 1);
        }
        Rlgl.DisableColorBlend();
    }

    public void DrawBatches(RenderQueue queue, int first, int end)
    {
        Material? inUse = null;
        for (int i = first; i < end; i++)
        {
            var batch = queue.Batches[i];
            if (IsCutAway(batch))
            {
                var shader = Use(batch.Material, isSkinned: false, isFaded: true);
                shader.Set("opacity", 1f);
                shader.Set("cutAway", light.CutAway);
                inUse = null;
            }
            else if (batch.Material != inUse)
            {
                Use(batch.Material, isSkinned: false);
                inUse = batch.Material;
            }
            Draw(batch.Mesh, queue.Placements.Id, batch.FirstPlacement, batch.Count);
        }
    }

    /// <summary>What is left of rock beside whom it would hide.</summary>
    public void DrawCutAway(RenderQueue queue)
    {
        if (light.CutAway.X == 0) { return; }
        BeginBlending();
        foreach (var batch in queue.Batches)
        {
            if (!IsCutAway(batch)) { continue; }
            var shader = Use(batch.Material, isSkinned: false, isFaded: true);
            shader.Set("opacity", 1f);
            shader.Set("cutAway", light.CutAway with { W = 1 });
            Draw(batch.Mesh, queue.Placements.Id, batch.FirstPlacement, batch.Count);
        }
        Rlgl.DisableColorBlend();
    }

    /// <summary>
    /// Covers what one would see through a hill when the eye is within it: all but the directions in which the rock ends and what
    /// is beyond its skin can be seen from the subject, too.
    /// </summary>
    public void DrawHollow(RenderQueue queue, in ViewFrustum eye, FullScreenPass fullScreen)
    {
        if (eye.InRock == 0 || eye.Subject is not { } subject || queue.FindNearest(IsRock) is not { } nearest) { return; }
        var (mesh, material) = (nearest.Mesh, nearest.Material);
        PrepareHollow();
        // How much of it is to be seen is put down in the picture's opacity, which nobody else needs.
        Rlgl.ColorMask(false, false, false, true);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        hollow!.Use();
        light.Apply(hollow);
        light.SetView(hollow);
        hollow.Set("opacity", eye.InRock);
        hollow.Set("picture", PictureSlot, textures.Of(material.Texture!).Id);
        hollow.Set("tiles", material.TextureScale.X * 2);
        hollow.Set("tone", ColorOf(mesh));
        fullScreen.Draw();

        Blending.Begin(Zero, NewOpacity);
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(CullOuter);
        wayOut!.Use();
        light.Apply(wayOut);
        // Seen from a little beyond: a wall that the subject touches would turn away from it beside its head.
        wayOut.Set("subject", subject + ((subject - eye.Position) * 0.6f));
        foreach (var part in queue.Batches)
        {
            if (IsRock(part)) { Draw(part.Mesh, queue.Placements.Id, part.FirstPlacement, part.Count); }
        }
        Rlgl.SetCullFace(CullInner);
        Rlgl.EnableDepthMask();

        Rlgl.ColorMask(true, true, true, true);
        Blending.Begin(OldOpacity, OldClearness);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        hollow.Use();
        fullScreen.Draw();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();

        // Nobody gets into a root.
        static bool IsRock(Batch batch) => batch.Material is { IsCutAway: true, IsTextureProjected: true } && batch.Distance < InsideRange;
    }

    /// <summary>What shows the things behind it. The nearest of its own sides hides the others.</summary>
    public void DrawFaded(RenderQueue queue)
    {
        if (queue.Faded.Count == 0) { return; }
        // Each change of the way of blending takes the shader off, so there is one for all.
        BeginBlending();
        foreach (var thing in queue.Faded)
        {
            var shader = Use(thing.Material, isSkinned: thing.Body is not null, isFaded: true);
            shader.Set("opacity", thing.Opacity);
            shader.Set("cutAway", Vector4.UnitZ);
            if (thing.Body is { } body) { shader.Set("bonePoses", PosesOf(body.BoneMatrices)); }
            // First its depth alone.
            Rlgl.ColorMask(false, false, false, false);
            Draw(thing.Mesh, queue.Placements.Id, thing.Placement, 1);
            Rlgl.ColorMask(true, true, true, true);
            Draw(thing.Mesh, queue.Placements.Id, thing.Placement, 1);
        }
        Rlgl.DisableColorBlend();
    }

    /// <summary>See-through things, from the farthest to the nearest: they cover each other but hide nothing.</summary>
    public void DrawTransparent(RenderQueue queue)
    {
        int overWater = queue.Transparent.FindLastIndex(static thing => thing.Renderer.Material.Mirror is not null) + 1;
        Rlgl.DisableDepthMask();
        DrawTransparent(queue, 0, overWater);
        if (overWater > 0) { DrawWading(queue, overWater); }
        DrawTransparent(queue, overWater, queue.Transparent.Count);
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    public void Dispose()
    {
        wayOut?.Dispose();
        hollow?.Dispose();
        shaders.Dispose();
        meshes.Dispose();
        textures.Dispose();
    }

    private void DrawTransparent(RenderQueue queue, int first, int end)
    {
        BeginBlending();
        // Water comes in many pieces.
        Material? inUse = null;
        for (int i = first; i < end; i++)
        {
            var thing = queue.Transparent[i];
            var material = thing.Renderer.Material;
            var skinned = thing.Renderer as SkinnedMeshRenderer;
            bool isPosed = skinned is { BoneMatrices.Length: > 0 };
            if (material != inUse || isPosed || thing.Renderer.Opacity < 1)
            {
                var shader = Use(material, isPosed, opacity: thing.Renderer.Opacity);
                if (isPosed) { shader.Set("bonePoses", PosesOf(skinned!.BoneMatrices)); }
            }
            inUse = thing.Mesh is not null && !isPosed && thing.Renderer.Opacity == 1 ? material : null;
            if (thing.Mesh is { } mesh) { Draw(mesh, queue.Placements.Id, thing.First, thing.Count); }
            else
            {
                Rlgl.DisableBackfaceCulling();
                queue.Billboards.Draw(thing.First, thing.Count);
                Triangles += thing.Count / 3;
            }
        }
    }

    /// <summary>
    /// Once more the animals in the water, which has covered them as if they lay on its bed: their legs were ghosts. What is
    /// above the water looks as before.
    /// </summary>
    /// <param name="end">The water is before this number of what is see-through.</param>
    private void DrawWading(RenderQueue queue, int end)
    {
        bool isBlending = false;
        foreach (var body in queue.Bodies)
        {
            if (!IsWading(body.Renderer.WorldBounds, queue, end)) { continue; }
            if (!isBlending) { Blending.Begin(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA); }
            isBlending = true;
            DrawBody(queue, body);
        }
    }

    private static bool IsWading(in Bounds body, RenderQueue queue, int end)
    {
        for (int i = 0; i < end; i++)
        {
            var thing = queue.Transparent[i].Renderer;
            if (thing.Material.Mirror is not null && body.Intersects(thing.WorldBounds)) { return true; }
        }
        return false;
    }

    private void DrawBody(RenderQueue queue, in Body body)
    {
        var shader = Use(body.Renderer.Material, isSkinned: true);
        shader.Set("bonePoses", PosesOf(body.Renderer.BoneMatrices));
        Draw(body.Mesh, queue.Placements.Id, body.Placement, 1);
    }

    /// <summary>It may reach to where rock gives way.</summary>
    private bool IsCutAway(in Batch batch) =>
        light.CutAway is { X: > 0 } cut && batch.Material.IsCutAway && batch.Distance < cut.X + batch.Mesh.Bounds.Center.Length() + batch.Mesh.Bounds.Extents.Length();

    private void PrepareHollow()
    {
        wayOut ??= new ShaderProgram("wayout.vert", "wayout.frag");
        hollow ??= new ShaderProgram("screen.vert", "hollow.frag");
    }

    /// <summary>Mixed from all of it.</summary>
    private Vector3 ColorOf(Mesh mesh)
    {
        if (mesh == rock) { return rockColor; }
        (rock, rockColor) = (mesh, Vector3.Zero);
        foreach (Vector4 color in mesh.Colors) { rockColor += new Vector3(color.X, color.Y, color.Z) / mesh.Colors.Length; }
        return rockColor;
    }

    /// <summary>For colours that are multiplied by their opacity already.</summary>
    private static void BeginBlending()
    {
        Blending.Begin(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA);
    }

    private ShaderProgram Use(Material material, bool isSkinned, bool isFaded = false, float opacity = 1)
    {
        var shader = shaders.Use(material, isSkinned, isFaded);
        var color = material.Color;
        shader.Set("materialColor", new Vector4(color.R, color.G, color.B, color.A * opacity));
        shader.Set("finish", new Vector4(material.Glow, material.Gloss, material.Cutoff, 0));
        if (material.IsSkin)
        {
            shader.Set("rim", new Vector3(material.Rim.R, material.Rim.G, material.Rim.B));
            shader.Set("across", new Vector4(material.RimAcross, material.RimSharpness));
        }
        shader.Set("textureFrame", new Vector4(material.TextureScale, material.TextureOffset.X, material.TextureOffset.Y));
        shader.Set("sway", material.Sway);
        if (material.Texture is { } texture) { shader.Set("picture", PictureSlot, textures.Of(texture).Id); }

        if (material.Mirror is { } mirror)
        {
            shader.Set("mirror", MirrorSlot, textures.Of(mirror).Id);
            shader.Set("shore", material.MirrorShore);
            shader.Set("bed", BedSlot, textures.Of(material.Bed ?? mirror).Id);
        }
        if (material.IsTwoSided) { Rlgl.DisableBackfaceCulling(); }
        else { Rlgl.EnableBackfaceCulling(); }
        return shader;
    }

    private void Draw(Mesh mesh, uint placements, int first, int count)
    {
        meshes.Of(mesh).Draw(placements, first, count);
        Triangles += mesh.Triangles.Length / 3 * count;
    }

    private ReadOnlySpan<Vector4> PosesOf(Matrix4x4[] matrices)
    {
        int count = Math.Min(matrices.Length, SurfaceShaders.MostBones);
        for (int i = 0; i < count; i++)
        {
            var pose = new Placement(matrices[i]);
            (bones[i * 3], bones[(i * 3) + 1], bones[(i * 3) + 2]) = (pose.X, pose.Y, pose.Z);
        }
        return bones.AsSpan(0, count * 3);
    }
}
