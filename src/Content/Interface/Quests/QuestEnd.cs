using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Says why a quest is over: whoever was beaten has not skipped it, nor has who found nothing.</summary>
internal sealed class QuestEnd : Component
{
    protected override void OnEnable() => SceneObject.FindInChildren<LocalisedLabel>()!.Term =
        PlayerSpawner_Legacy.Player.OrNull() is { IsAlive: false } ? "Notices/LostQuest"
        : QuestSpawner.Instance is QuestSpawner_Legacy { IsGivingUp: true } ? "Notices/VainQuest"
        : "Notices/SkippedQuest";
}
