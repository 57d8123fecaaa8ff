using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// A creature as a danger to the player. Whoever is about to strike it has red light along its outline: among many bodies a
/// pose alone is overlooked.
/// </summary>
internal abstract class Threat : Component
{
    /// <summary>Of those that are about to strike. Nobody looks out for more at once.</summary>
    public const int MostSigns = 3;

    /// <summary>Seconds for which it is white after a hit: too short to be taken for the warning.</summary>
    private const float FlashTime = 0.14f;

    /// <summary>It takes away the skin's own green and blue: a moray would glow as orange as the player is.</summary>
    private static readonly Color red = new(1.7f, -0.9f, -1.4f);
    private static readonly Color white = new(1.6f, 1.6f, 1.5f);
    private static readonly Color gold = new(1.5f, 1.1f, 0);

    private float flash;
    private bool wasOpen;

    /// <summary>Of the ring that closes until the blow.</summary>
    public static Color SignColor { get; } = Color.Hex(0xFF2A14);

    /// <summary>All that are in the world. Going through them as anything but a list would allocate.</summary>
    public static List<Threat> Active { get; } = [];

    /// <summary>Somebody draws back to strike the player.</summary>
    public static bool IsBlowComing
    {
        get
        {
            foreach (var threat in Active)
            {
                if (threat.Strength > 0) { return true; }
            }
            return false;
        }
    }

    /// <summary>Of the light, within 0..1: it grows while the creature draws back.</summary>
    public float Strength { get; private set; }

    /// <summary>Seconds in which the light comes.</summary>
    public float RiseTime { get; set; } = 0.2f;

    /// <summary>How often the light swells until then, quicker and quicker, so that it is not taken for the mark of a wound.</summary>
    public int Beats { get; init; } = 1;

    /// <summary>Seen along its length it would be nothing but red: the light keeps to its outline.</summary>
    protected virtual bool IsBroad => false;

    public abstract SkinnedMeshRenderer Body { get; }

    public abstract Sprite? Portrait { get; }

    /// <summary>It has chosen the player to fight with.</summary>
    public abstract bool IsAfterPlayer { get; }

    public abstract bool IsAboutToStrike { get; }

    /// <summary>How far the signs of its blow have come, from 0 to 1 when it lands.</summary>
    public virtual float Progress => 0;

    /// <summary>Blows that are about to come, quickly one after the other.</summary>
    public virtual int BlowsLeft => 1;

    /// <summary>It shows its weak spot.</summary>
    protected virtual bool IsOpen => false;

    /// <summary>The strongest of its kind.</summary>
    public virtual bool IsChampion => false;

    /// <summary>The player is on its way to it.</summary>
    public virtual bool IsSought => false;

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);

    /// <summary>The player has hit it.</summary>
    public void Flash() => flash = 1;

    /// <summary>It draws back and lunges with the head.</summary>
    public Vector3 FindMouth()
    {
        var body = Body;
        var place = new Vector3(0, body.LocalBounds.Center.Y, body.LocalBounds.Max.Z * 0.9f);
        if (body.BoneMatrices is { Length: > 0 } bones) { place = Vector3.Transform(place, bones[body.Skeleton!.IndexOf("Head")]); }
        return body.Transform.ToWorld(place);
    }

    protected override void OnLateUpdate()
    {
        float wanted = IsAboutToStrike ? MathF.Min(Strength + (Time.Delta / RiseTime), 1) : 0;
        bool isOpen = IsOpen;
        if (wanted == Strength && flash == 0 && isOpen == wasOpen) { return; }
        wasOpen = isOpen;
        (Strength, flash) = (wanted, MathF.Max(flash - (Time.Delta / FlashTime), 0));
        if (IsBroad && Camera.Main is { } camera) { Body.OwnMaterial.RimAcross = OwnLight.WayAcross(Body.Transform, camera.Transform.Position); }
        Body.OwnMaterial.Rim = Color.Lerp(Color.Lerp(isOpen ? gold : Color.Black, red, Swell(Strength)), white, flash);
    }

    /// <summary>Brightest at the end.</summary>
    private float Swell(float part) => Beats == 1 ? part : part * (0.6f - (0.4f * MathF.Cos(MathF.Tau * (Beats - 0.5f) * part * part)));
}
