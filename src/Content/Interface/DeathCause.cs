using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Tells the dead what they died of, on the text of its object.</summary>
public sealed class DeathCause : Component
{
    private PlayerModel player = null!;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnEnable() => SceneObject.Get<LocalisedLabel>().Term = player.satiety.CurSatiety == 0 ? "Death/Starved" : "Death/Text";
}
