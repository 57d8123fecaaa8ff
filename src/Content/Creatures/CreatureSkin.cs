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
        death: [static () => new DieAnimController()],
        extraIdle: [static () => new ExtraIdleChecker()],
        growl: [static () => new GrowlSound()]));

    public void Build(SceneObject skin)
    {
        CreatureBody.AddTo(skin, species, controller.Value);
        skin.Add<VFXTarget>();
    }
}
