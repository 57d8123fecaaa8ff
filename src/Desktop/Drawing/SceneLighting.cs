using Raylib_cs;
using Shoalkin.Engine.Graphics;
using Color = Shoalkin.Engine.Color;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The light of this frame: sun, lamps, and what the water makes of them.</summary>
internal sealed class SceneLighting(FullScreenPass fullScreen, BlobShadows shadows) : IDisposable
{
    private const int MostLamps = 4;

    // Slots that all surface shaders share; 0 is the material's own picture.
    private const int NetSlot = 1;
    private const int BackdropSlot = 2;
    private const int ShadowSlot = 5;

    private static readonly Atmosphere plain = new();

    /// <summary>White sunlight is warm against the blue of the water.</summary>
    private static readonly Vector3 SunStrength = new(2.15f, 1.8f, 1.45f);

    private readonly ShaderProgram causticsShader = new("screen.vert", "caustics.frag");
    private readonly ShaderProgram neighboursShader = new("screen.vert", "neighbours.frag");
    private readonly ShaderProgram backdropShader = new("screen.vert", "backdrop.frag");
    private readonly ShaderProgram overheadShader = new("overhead.vert", "overhead.frag");
    private readonly ShaderProgram copyShader = new("screen.vert", "copy.frag");
    private readonly DoubleBufferedTarget caustics = new(128, 128, repeats: true);

    /// <summary>The caustics as surfaces look at them: with each pixel's neighbours in it.</summary>
    private readonly DoubleBufferedTarget net = new(128, 128, repeats: true, isSmooth: false);

    private readonly DoubleBufferedTarget backdrop = new(240, 135);
    private readonly Vector4[] lampPlaces = new Vector4[MostLamps];
    private readonly Vector3[] lampColors = new Vector3[MostLamps];

    private Sky? sky;
    private ViewFrustum eye;
    private Vector2 pixel;
    private Vector4 windows;
    private Atmosphere atmosphere = plain;
    private Vector3 sunDirection;
    private Vector3 sunColor;
    private Vector3 fromAbove;
    private Vector3 fromBelow;
    private int lampCount;
    private bool? netIsOfAir;

    private Vector3 Whiteness => IsAir ? new Vector3(SunStrength.Y) : SunStrength;

    /// <summary>The way the sunlight goes.</summary>
    public Vector3 SunDirection => sunDirection;

    public bool HasLamps => lampCount > 0;

    /// <summary>
    /// How far from the eye rock gives way, how far beside whom it hides, in heights of the picture, and how far away that is.
    /// </summary>
    public Vector4 CutAway
    {
        get
        {
            if (eye.CutAway == 0 || eye.Subject is not { } subject) { return Vector4.Zero; }
            float distance = Vector3.Distance(subject, eye.Position);
            float reach = eye.SubjectReach / (2 * eye.ToTop.Length() * MathF.Max(distance, 1));
            return new Vector4(eye.CutAway, reach, MathF.Max(eye.CutAway, distance), 0);
        }
    }

    /// <inheritdoc cref="Camera.InRock"/>
    public float InRock => eye.InRock;

    public bool IsAir => atmosphere.Air is not null;

    /// <summary>Distance at which nothing is left to be seen.</summary>
    public static float Sight => (Atmosphere.Current ?? plain).FogEnd;

    public void Prepare(in ViewFrustum newEye, int width, int height)
    {
        eye = newEye;
        pixel = new Vector2(1f / width, 1f / height);
        var subject = FindInPicture(eye.Subject ?? eye.Position + eye.Forward);
        windows = new Vector4(subject, 0, 0);
        (windows.Z, windows.W) = eye.Opponent is { } opponent && Vector3.Dot(opponent - eye.Position, eye.Forward) > 1 ? (FindInPicture(opponent).X, FindInPicture(opponent).Y) : (subject.X, subject.Y);
        atmosphere = Atmosphere.Current ?? plain;
        if (IsAir) { sky ??= new Sky(); }
        sunDirection = Vector3.Normalize(new Vector3(0.25f, -1, 0.35f));
        sunColor = Whiteness;
        var reflected = Linear(atmosphere.ReflectedLight);
        fromAbove = (Vector3.Lerp(Linear(atmosphere.ShallowColor), Vector3.One, 0.25f) * 0.42f) + reflected;
        fromBelow = (Vector3.Lerp(Linear(atmosphere.HorizonColor), new Vector3(0.4f), 0.35f) * 0.4f) + reflected;
        FindLights();
    }

    /// <summary>Begins the small picture of the open water that everything else is drawn with, once it is shown.</summary>
    public void PaintBackdrop()
    {
        bool isNew = netIsOfAir != IsAir;
        if (isNew) { PaintNet(); }
        caustics.Show();
        if (isNew) { PaintNeighbours(); }
        net.Show();

        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        backdrop.Begin();
        var openShader = IsAir ? sky!.Backdrop : backdropShader;
        openShader.Use();
        Apply(openShader);
        SetView(openShader);
        openShader.Set("shallowColor", Screened(atmosphere.ShallowColor));
        openShader.Set("horizonColor", Screened(atmosphere.HorizonColor));
        openShader.Set("deepColor", Screened(atmosphere.DeepColor));
        openShader.Set("shafts", atmosphere.LightShafts);
        fullScreen.Draw();
    }

    public void ShowBackdrop() => backdrop.Show();

    /// <summary>How the waves, or the leaves, will spread the sunlight in the next frame.</summary>
    public void PaintNet()
    {
        // Leaves stir so little that every other frame will do.
        if (IsAir && netIsOfAir == true && Time.Frame % 2 == 0)
        {
            PaintNeighbours();
            return;
        }
        if (!IsAir) { PaintNeighbours(); }
        netIsOfAir = IsAir;
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        caustics.Begin();
        var shader = IsAir ? sky!.LeafLight : causticsShader;
        shader.Use();
        shader.Set("time", Time.UnscaledNow);
        fullScreen.Draw();
    }

    /// <summary>Fills what nothing covers with the surface overhead and the water around, or with the sky.</summary>
    public void DrawOpenWater()
    {
        Rlgl.DisableBackfaceCulling();
        if (atmosphere.Air is { } air)
        {
            var skyShader = sky!.Use(air);
            Apply(skyShader);
            SetView(skyShader);
            fullScreen.Draw();
            return;
        }
        overheadShader.Use();
        Apply(overheadShader);
        overheadShader.Set("caustics", 0, caustics.Texture);
        overheadShader.Set("skyColor", Vector3.Lerp(Screened(atmosphere.ShallowColor), Vector3.One, 0.3f) * 0.92f);
        fullScreen.DrawCorners(6);

        copyShader.Use();
        copyShader.Set("source", BackdropSlot, backdrop.Texture);
        fullScreen.Draw();
    }

    /// <summary>Tells a shader that takes in sea.glsl, which must be in use.</summary>
    public void Apply(ShaderProgram shader)
    {
        shader.Set("viewProjection", eye.ViewProjection);
        shader.Set("eye", eye.Position);
        shader.Set("time", Time.UnscaledNow);
        shader.Set("pixel", pixel);
        shader.Set("windows", windows);
        shader.Set("sunDirection", sunDirection);
        shader.Set("sunColor", sunColor);
        shader.Set("lightFromAbove", fromAbove);
        shader.Set("lightFromBelow", fromBelow);
        shader.Set("sea", new Vector4(atmosphere.SurfaceHeight, atmosphere.FogStart, 1 / MathF.Max(atmosphere.FogEnd - atmosphere.FogStart, 0.01f), 0.69f / atmosphere.HalfLightDepth));
        shader.Set("causticScale", new Vector2(1 / 5.2f, atmosphere.Caustics));
        shader.Set("lampCount", lampCount);
        shader.Set("lampPlace", lampPlaces);
        shader.Set("lampColor", lampColors);
        shader.Set("net", NetSlot, net.Texture);
        shader.Set("backdrop", BackdropSlot, backdrop.Texture);
        shader.Set("shadowFrame", shadows.Frame);
        shader.Set("shadows", ShadowSlot, shadows.Texture);
        if (atmosphere.Air is { } air) { sky!.Apply(shader, air); }
        foreach (var (name, value) in Shaders.Floats)
        {
            shader.Set(name, value);
        }
    }

    public void Dispose()
    {
        sky?.Dispose();
        causticsShader.Dispose();
        neighboursShader.Dispose();
        backdropShader.Dispose();
        overheadShader.Dispose();
        copyShader.Dispose();
        caustics.Dispose();
        net.Dispose();
        backdrop.Dispose();
    }

    /// <summary>From the lower left at 0 to the upper right at 1.</summary>
    private Vector2 FindInPicture(Vector3 place)
    {
        var seen = Vector4.Transform(place, eye.ViewProjection);
        return (new Vector2(seen.X, seen.Y) / (2 * MathF.Max(seen.W, 0.1f))) + new Vector2(0.5f);
    }

    private void PaintNeighbours()
    {
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        net.Begin();
        neighboursShader.Use();
        neighboursShader.Set("source", 0, caustics.Texture);
        fullScreen.Draw();
    }

    /// <summary>Tells a shader that covers the whole picture where the eye looks.</summary>
    public void SetView(ShaderProgram shader)
    {
        shader.Set("lineOfSight", eye.Forward);
        shader.Set("toRight", eye.ToRight);
        shader.Set("toTop", eye.ToTop);
    }

    private void FindLights()
    {
        lampCount = 0;
        bool hasSun = false, hasAmbient = false;
        foreach (var light in Light.Active)
        {
            var color = Linear(light.Color) * light.Intensity;
            switch (light.Kind)
            {
                case LightKind.Sun when !hasSun:
                    hasSun = true;
                    var direction = light.Transform.Forward;
                    // The waves can only gather light that comes from above.
                    sunDirection = Vector3.Normalize(direction with { Y = MathF.Min(direction.Y, -0.2f) });
                    sunColor = color * Whiteness;
                    break;

                case LightKind.Ambient when !hasAmbient:
                    hasAmbient = true;
                    fromAbove = color;
                    fromBelow = color * Linear(atmosphere.HorizonColor);
                    break;

                case LightKind.Point:
                    AddLamp(light, color);
                    break;
            }
        }
    }

    /// <summary>Keeps the lamps that are nearest to the eye.</summary>
    private void AddLamp(Light light, Vector3 color)
    {
        var place = light.Transform.Position;
        if (light.Range <= 0 || light.Intensity <= 0) { return; }
        int slot = lampCount;
        if (lampCount == MostLamps)
        {
            slot = 0;
            for (int i = 1; i < MostLamps; i++)
            {
                if (DistanceToLamp(i) > DistanceToLamp(slot)) { slot = i; }
            }
            if (Vector3.DistanceSquared(place, eye.Position) >= DistanceToLamp(slot)) { return; }
        }
        else { lampCount++; }
        lampPlaces[slot] = new Vector4(place, 1 / light.Range);
        lampColors[slot] = color;
    }

    private float DistanceToLamp(int index) => Vector3.DistanceSquared(lampPlaces[index].AsVector3(), eye.Position);

    private static Vector3 Screened(Color color) => new(color.R, color.G, color.B);

    private static Vector3 Linear(Color color) => new(color.R * color.R, color.G * color.G, color.B * color.B);
}
