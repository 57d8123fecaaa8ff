using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Tells the dead on the text of its object what has to be done anew.</summary>
internal sealed class DeathCost : Component
{
    protected override void OnEnable() =>
        SceneObject.Get<LocalisedLabel>().Term = QuestSpawner.Instance?.ActiveQuest is HuntQuest { CurProgress: > 0 } ? "Death/RecoveryAndQuest" : "Death/Recovery";
}
