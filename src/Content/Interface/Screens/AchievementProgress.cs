using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Fills the bar of an achievement's line. The trophy is dull until it is won.</summary>
internal sealed class AchievementProgress(AchievementRow row, Image trophy, Image fill) : Component
{
    protected override void OnUpdate()
    {
        trophy.Color = row.Achievement.IsMaxProgress ? Color.White : new Color(0.35f, 0.5f, 0.6f, 0.55f);
        fill.FillAmount = row.Achievement.CurProgressPerc / 100;
    }
}
