using System.Runtime.InteropServices;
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
    private const int NewOpacity = 0x0302, OldOpacity = 0x0304, OldClearness = 0x0305, ReverseSubtract = 0x800B;

    /// <summary>Nobody looks through rocks whose middle is farther away than this, metres.</summary>
    private const float InsideRange = 60;

    /// <summary>A rock whose box is so much farther away than the nearest one does not colour what is around the eye, metres.</summary>
    private const float SkinRange = 3;

    /// <summary>So much is seen through water of whoever wades.</summary>
    private const float SeenInWater = 0.4f;

    /// <summary>The pose of what has no bones.</summary>
    private static readonly Vector4[] atRest = [Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ];

    private readonly SceneLighting light;
    private readonly FullScreenPass fullScreen;
    private readonly Billboards billboards;
    private readonly SurfaceShaders shaders;
    private readonly ShaderWarmUp looks;
    private readonly GpuMeshes meshes = new();
    private readonly GpuTextures textures = new();
    private readonly ShaderProgram hollowShare = new("screen.vert", "hollowshare.frag");
    private readonly ShaderProgram wayOut = new("wayout.vert", "wayout.frag");
    private readonly ShaderProgram hollow = new("screen.vert", "hollow.frag");
    private readonly Vector4[] bones = new Vector4[SurfaceShaders.MostBones * 3];

    public SurfacePainter(SceneLighting light, FullScreenPass fullScreen, Billboards billboards)
    {
        (this.light, this.fullScreen, this.billboards) = (light, fullScreen, billboards);
        shaders = new SurfaceShaders(light);
        looks = new ShaderWarmUp(shaders);
    }

    public int Triangles { get; private set; }

    /// <summary>What <see cref="BeginFrame"/> found that the card has never drawn.</summary>
    public Queue<Look> NewLooks => looks.Looks;

    public void BeginFrame()
    {
        shaders.BeginFrame();
        looks.Find();
        meshes.FreeUnused();
        textures.FreeUnused();
        Triangles = 0;
    }

    /// <summary>Has the card make all that a look needs, though there is nothing to be seen.</summary>
    /// <returns>Seconds of the processor that the driver took.</returns>
    public double TryOut(in Look look)
    {
        double before = ThreadClock.Now;
        Begin(look.Pass);
        Use(look);
        billboards.DrawNothing();
        End();
        if (look is { Pass: SurfacePass.CutAway, Material.IsTextureProjected: true }) { DrawHollow(look.Material, default, 0, queue: null); }
        return ThreadClock.Now - before;
    }

    public void DrawBodies(RenderQueue queue)
    {
        foreach (var body in queue.Bodies)
        {
            if (!body.Renderer.Material.HasFins) { DrawBody(queue, body, SurfacePass.Solid); }
        }
    }

    /// <summary>Those whose fins show what was drawn before. The farthest come first, and of each one its trunk.</summary>
    public void DrawFish(RenderQueue queue)
    {
        Begin(SurfacePass.Faded);
        for (int i = queue.Bodies.Count - 1; i >= 0; i--)
        {
            var body = queue.Bodies[i];
            if (body.Renderer.Material.HasFins) { DrawBody(queue, body, SurfacePass.Faded); }
        }
        End();
    }

    public void DrawBatches(RenderQueue queue, int first, int end)
    {
        Material? inUse = null;
        for (int i = first; i < end; i++)
        {
            var batch = queue.Batches[i];
            if (IsCutAway(batch))
            {
                var shader = Use(new Look(batch.Material, SurfacePass.CutAway));
                shader.Set("cutAway", light.CutAway);
                shader.Set("inRock", light.InRock);
                inUse = null;
            }
            else if (batch.Material != inUse)
            {
                Use(new Look(batch.Material, SurfacePass.Solid));
                inUse = batch.Material;
            }
            Draw(batch.Mesh, queue.Placements.Id, batch.FirstPlacement, batch.Count);
        }
    }

    /// <summary>What is left of rock beside whom it would hide.</summary>
    public void DrawCutAway(RenderQueue queue)
    {
        if (light.CutAway.X == 0) { return; }
        Begin(SurfacePass.Faded);
        foreach (var batch in queue.Batches)
        {
            if (!IsCutAway(batch)) { continue; }
            var shader = Use(new Look(batch.Material, SurfacePass.Faded));
            shader.Set("cutAway", light.CutAway with { W = 1 });
            shader.Set("inRock", light.InRock);
            Draw(batch.Mesh, queue.Placements.Id, batch.FirstPlacement, batch.Count);
        }
        End();
    }

    /// <summary>
    /// Covers what one would see through a hill when the eye is within it, as if the rock were cut off where it gives way: all but
    /// the directions in which one is out of it there.
    /// </summary>
    public void DrawHollow(RenderQueue queue, in ViewFrustum eye)
    {
        if (eye.InRock == 0 || eye.IsRockThin || FindRockAround(eye.Position, queue) is not ({ } rock, var tone)) { return; }
        DrawHollow(rock, tone, eye.InRock, queue);
    }

    /// <summary>What shows the things behind it. The nearest of its own sides hides the others.</summary>
    public void DrawFaded(RenderQueue queue)
    {
        if (queue.Faded.Count == 0) { return; }
        // Each change of the way of blending takes the shader off, so there is one for all.
        Begin(SurfacePass.Faded);
        foreach (var thing in queue.Faded)
        {
            var shader = Use(new Look(thing.Material, SurfacePass.Faded, thing.Body is not null));
            shader.Set("cutAway", Vector4.Zero);
            if (thing.Body is { } body) { shader.Set("bonePoses", PosesOf(body.BoneMatrices)); }
            // First its depth alone: nothing is to be seen of it. For a mask that keeps its colours out, the driver would make another shader.
            shader.Set("opacity", 0f);
            Draw(thing.Mesh, queue.Placements.Id, thing.Placement, 1);
            shader.Set("opacity", thing.Opacity);
            Draw(thing.Mesh, queue.Placements.Id, thing.Placement, 1);
        }
        End();
    }

    /// <summary>See-through things, from the farthest to the nearest: they cover each other but hide nothing.</summary>
    public void DrawTransparent(RenderQueue queue)
    {
        int overWater = queue.Transparent.FindLastIndex(static thing => thing.Renderer.Material.Mirror is not null) + 1;
        DrawTransparent(queue, 0, overWater);
        if (overWater > 0) { DrawWading(queue, overWater); }
        DrawTransparent(queue, overWater, queue.Transparent.Count);
    }

    public void Dispose()
    {
        hollowShare.Dispose();
        wayOut.Dispose();
        hollow.Dispose();
        shaders.Dispose();
        meshes.Dispose();
        textures.Dispose();
    }

    private void DrawTransparent(RenderQueue queue, int first, int end)
    {
        Begin(SurfacePass.Transparent);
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
                var shader = Use(new Look(material, SurfacePass.Transparent, isPosed), thing.Renderer.Opacity);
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
        End();
    }

    /// <summary>
    /// Once more the animals in the water, which has covered them as if they lay on its bed: their legs were ghosts. What is
    /// above the water looks as before.
    /// </summary>
    /// <param name="end">The water is before this number of what is see-through.</param>
    private void DrawWading(RenderQueue queue, int end)
    {
        Begin(SurfacePass.Faded);
        foreach (var body in queue.Bodies)
        {
            if (IsWading(body.Renderer.WorldBounds, queue, end)) { DrawBody(queue, body, SurfacePass.Faded, SeenInWater); }
        }
        // The dead move no more, and are among the things.
        foreach (var batch in queue.Batches)
        {
            if (!batch.Material.IsSkin) { continue; }
            var place = queue.Placements.Items[batch.FirstPlacement];
            // In any pose: on its side, whoever has died swimming is just below the water.
            var room = new Bounds(place.ToWorld(batch.Mesh.Bounds.Center), new Vector3(batch.Mesh.Bounds.Size.Length() * place.Scale));
            if (!IsWading(room, queue, end)) { continue; }
            Use(new Look(batch.Material, SurfacePass.Faded)).Set("opacity", SeenInWater);
            Draw(batch.Mesh, queue.Placements.Id, batch.FirstPlacement, batch.Count);
        }
        End();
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

    private void DrawBody(RenderQueue queue, in Body body, SurfacePass pass, float share = 1)
    {
        var shader = Use(new Look(body.Renderer.Material, pass, IsBody: true));
        if (share < 1) { shader.Set("opacity", share); }
        shader.Set("bonePoses", PosesOf(body.Renderer.BoneMatrices));
        Draw(body.Mesh, queue.Placements.Id, body.Placement, 1);
    }

    /// <summary>It may reach to where rock gives way.</summary>
    private bool IsCutAway(in Batch batch) =>
        light.CutAway is { X: > 0 } cut && batch.Material.IsCutAway && batch.Distance < cut.X + batch.Mesh.Bounds.Center.Length() + batch.Mesh.Bounds.Extents.Length();

    // Nobody gets into a root.
    private static bool IsRock(Batch batch) => batch.Material is { IsCutAway: true, IsTextureProjected: true } && batch.Distance < InsideRange;

    /// <param name="tone">The colour of the rock.</param>
    /// <param name="share">How much of it is to be seen.</param>
    /// <param name="queue">Has the rock. Without one there is nothing to be seen.</param>
    private void DrawHollow(Material rock, Vector3 tone, float share, RenderQueue? queue)
    {
        // How much of it is to be seen is put down in the picture's opacity, which nobody else needs.
        Rlgl.ColorMask(false, false, false, true);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        SetShare(0.5f, hasWindow: false);

        // Each skin through which one gets out of a rock takes off a half, and each through which one gets into another adds one.
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.EnableBackfaceCulling();
        foreach (var (faces, equation) in (ReadOnlySpan<(int, int)>)[(CullInner, Rlgl.FUNC_ADD), (CullOuter, ReverseSubtract)])
        {
            Blending.Begin(Rlgl.ONE, Rlgl.ONE, equation);
            wayOut.Use();
            light.Apply(wayOut);
            wayOut.Set("cutAway", light.CutAway);
            Rlgl.SetCullFace(faces);
            if (queue is null) { billboards.DrawNothing(); }
            else { DrawRock(queue); }
        }
        Rlgl.SetCullFace(CullInner);
        Rlgl.EnableDepthMask();

        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        // Twice the old one times the new one.
        Blending.Begin(OldOpacity, NewOpacity);
        SetShare(share, hasWindow: true);

        Rlgl.ColorMask(true, true, true, true);
        Blending.Begin(OldOpacity, OldClearness);
        hollow.Use();
        light.Apply(hollow);
        light.SetView(hollow);
        hollow.Set("picture", PictureSlot, textures.Of(rock.Texture!).Id);
        hollow.Set("tiles", rock.TextureScale.X * 2);
        hollow.Set("shift", rock.TextureOffset * 2);
        hollow.Set("tone", tone);
        fullScreen.Draw();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
    }

    /// <param name="opacity">How much of the rock is to be seen.</param>
    /// <param name="hasWindow">None of it before whom it would hide.</param>
    private void SetShare(float opacity, bool hasWindow)
    {
        hollowShare.Use();
        light.Apply(hollowShare);
        hollowShare.Set("opacity", opacity);
        hollowShare.Set("windowShare", hasWindow ? 1f : 0);
        fullScreen.Draw();
    }

    private void DrawRock(RenderQueue queue)
    {
        foreach (var part in queue.Batches)
        {
            if (IsRock(part)) { Draw(part.Mesh, queue.Placements.Id, part.FirstPlacement, part.Count); }
        }
    }

    /// <summary>What the eye is in looks like the skin that is nearest to it: within a burrow's wall like the wall, and not like the moss on the mound.</summary>
    private static (Material? Rock, Vector3 Color) FindRockAround(Vector3 eye, RenderQueue queue)
    {
        Material? rock = null;
        var color = Vector3.Zero;
        float all = 0, most = 0;
        float range = (queue.FindNearest(IsRock)?.Distance ?? 0) + SkinRange;
        foreach (var part in queue.Batches)
        {
            if (!IsRock(part) || part.Distance > range) { continue; }
            foreach (var place in CollectionsMarshal.AsSpan(queue.Placements.Items).Slice(part.FirstPlacement, part.Count))
            {
                float share = 0;
                for (int i = 0; i < part.Mesh.Vertices.Length; i++)
                {
                    float near = 1 / (0.2f + Vector3.DistanceSquared(place.ToWorld(part.Mesh.Vertices[i]), eye));
                    near *= near;
                    Vector4 paint = part.Mesh.Colors[i];
                    share += near;
                    color += paint.AsVector3() * near;
                }
                all += share;
                if (share > most) { (rock, most) = (part.Material, share); }
            }
        }
        return (rock, color / MathF.Max(all, float.Epsilon));
    }

    /// <summary>Whatever is drawn from now on belongs to this part of the picture.</summary>
    private static void Begin(SurfacePass pass)
    {
        if (pass is SurfacePass.Solid or SurfacePass.CutAway) { return; }
        // Colours are multiplied by their opacity already.
        Blending.Begin(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA);
        if (pass == SurfacePass.Transparent) { Rlgl.DisableDepthMask(); }
    }

    /// <summary>Whatever is drawn from now on is solid.</summary>
    private static void End()
    {
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    /// <param name="opacity">Of what is see-through by its material.</param>
    private ShaderProgram Use(in Look look, float opacity = 1)
    {
        var material = look.Material;
        var shader = shaders.Use(look);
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
        if (material.Mirror is { } mirror)
        {
            shader.Set("mirror", MirrorSlot, textures.Of(mirror).Id);
            shader.Set("shore", material.MirrorShore);
            shader.Set("bed", BedSlot, textures.Of(material.Bed ?? mirror).Id);
        }
        // Last, since whatever comes to the card on the way takes its slot.
        if (material.Texture is { } texture) { shader.Set("picture", PictureSlot, textures.Of(texture).Id); }

        if (look is { IsSkinned: true, IsBody: false }) { shader.Set("bonePoses", atRest); }
        shader.Set("opacity", 1f);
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
