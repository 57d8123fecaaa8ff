using Shoalkin.Engine.Interface;

/// <summary>Who the gift is for, where a quest has chosen somebody.</summary>
public sealed class QuestInfoAlly : QuestInfoItem
{
    private Image allyIcon = null!;

    protected override void Initialize() => allyIcon = SceneObject.Get<Image>();

    protected override void OnQuestStart(Quest quest)
    {
        if (quest is GiftSpecificQuest_Legacy { ChosenAllyScheme: { } ally }) { allyIcon.Sprite = UIManager_Legacy.Required.GetAllySprite(ally); }
    }

    protected override void OnQuestUpdateProgress(Quest quest) { }
}
