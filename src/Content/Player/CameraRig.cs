using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The camera behind the player.</summary>
public static class CameraRig
{
    public static readonly Template Template = Make("Player camera", new Vector3(0, 1.45f, -4.8f));

    /// <param name="name">The template's.</param>
    /// <param name="place">Of the eye, seen from whom it follows.</param>
    /// <param name="targetHeight">See <see cref="PlayerCamera.TargetHeight"/>.</param>
    /// <param name="hillClearance">See <see cref="PlayerCamera.HillClearance"/>.</param>
    /// <param name="leastReach">See <see cref="CameraCutoff.LeastReach"/>.</param>
    /// <param name="isStoppedByBorders">The eye stays within the borders that stop the player. Where nobody sees them, it need not.</param>
    /// <param name="foresight">See <see cref="CameraCutoff.Foresight"/>.</param>
    /// <param name="farTone">See <see cref="AudioListener.FarTone"/>; as under water unless given.</param>
    internal static Template Make(string name, Vector3 place, float targetHeight = 0, float hillClearance = 0.6f, float leastReach = 2.6f, float foresight = 0, bool isStoppedByBorders = true, float? farTone = null) => new(name, root =>
    {
        // Of a wall that the eye grazes nothing may be missing, or one would see into it.
        root.Add(new Camera { Near = 0.03f });
        var ears = root.Add<AudioListener>();
        ears.FarTone = farTone ?? ears.FarTone;
        var joint = root.AddChild(PlayerCamera.MainJointName, place);
        joint.Transform.LocalRotation = Angles.FromEuler(10, 0);
        root.Add(new PlayerCamera
        {
            TargetHeight = targetHeight,
            HillClearance = hillClearance,
            CeilingMask = isStoppedByBorders ? LayerMask.Of(Layers.Border) : default,
            MoveLerp = 12,
            TurnShare = 0.8f,
            Slope = new CameraSlope { Share = 0.75f },
            Fight = new FightView { TurnSpeed = 130, MostLift = 9, MostRetreat = 10 },
            Cutoff = new CameraCutoff
            {
                CutoffMask = Layers.Solid,
                ExcludeCutoffTags = [Tags.GivesWay],
                LeastReach = leastReach,
                Lerp = 2.5f,
                LerpIn = 16,
                QuickestIn = 12,
                Foresight = foresight,
            },
        });
    });
}
