using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>
/// The body of a species as it is worn in the game: its movements tell when a blow lands and a death is over, and effects
/// can hold on to it. All copies share one controller.
/// </summary>
internal sealed class CreatureSkin(Species species)
{
    private readonly Lazy<AnimationController> controller = new(() => CreatureController.Make(
        species,
        attack: [static () => new AttackAnimationController()],
        death: [static () => new DieAnimController(), static () => new EffectState(Effects.Death)],
        extraIdle: [static () => new ExtraIdleChecker()],
        growl: [static () => new GrowlSound()]));

    public void Build(SceneObject skin)
    {
        var middle = CreatureBody.AddTo(skin, species, controller.Value).Renderer.Transform.Parent!.SceneObject;
        middle.AddChild("Effects").Add(new VFXTag(VFXTag.applyRootTag));
        var bounds = Looks.Of(species).Mesh.Bounds;
        middle.AddChild("Mouth", new Vector3(0, bounds.Center.Y, bounds.Max.Z * 0.9f)).Add(new VFXTag(Effects.Mouth));
        skin.Add<VFXTarget>();
    }
}
