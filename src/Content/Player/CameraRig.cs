using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The camera behind the player.</summary>
public static class CameraRig
{
    public static readonly Template Template = new("Player camera", Build);

    private static void Build(SceneObject root)
    {
        root.Add(new Camera { Near = 0.15f });
        root.Add<AudioListener>();
        var joint = root.AddChild(PlayerCamera.MainJointName, new Vector3(0, 1.45f, -4.8f));
        joint.Transform.LocalRotation = Angles.FromEuler(10, 0);
        root.Add(new PlayerCamera
        {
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
