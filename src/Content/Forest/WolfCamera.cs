/*
 * Defines the camera as a template whose Build gives the root its lens, its ears and the
 * PlayerCamera with its settings, and hangs a joint below it.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The camera behind the wolf.</summary>
public static class WolfCamera
{
    public static readonly Template Template = new("Wolf camera", Build);

    private static void Build(SceneObject root)
    {
        root.Add(new Camera { Near = 0.15f });
        root.Add(new AudioListener { FarTone = 7000 });
        // The name comes from PlayerCamera, so both sides agree on it. The joint sits 1.5 above
        // the root and 5.2 behind it.
        var joint = root.AddChild(PlayerCamera.MainJointName, new Vector3(0, 1.5f, -5.2f));
        joint.Transform.LocalRotation = Angles.FromEuler(10, 0);
        root.Add(new PlayerCamera
        {
            TargetHeight = 0.9f,
            HillMask = LayerMask.Of(Layers.Ground),
            HillClearance = 1.1f,
            MoveLerp = 12,
            TurnShare = 0.8f,
            CrampedWay = 2,
            Cutoff = new CameraCutoff
            {
                CutoffMask = Layers.Solid | LayerMask.Of(Layers.Border),
                ExcludeCutoffTags = [Tags.ThinPlant],
                CutoffLerp = 12,
                ReleaseLerp = 3,
                Caution = 3,
            },
        });
    }
}
