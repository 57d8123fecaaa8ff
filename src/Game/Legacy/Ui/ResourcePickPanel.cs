/*
 * Shows one find and lives in a pool. The spawner places it and calls Spawn, which resets what the
 * last use left behind and starts the rise, the fade and the countdown to Unspawn. Until
 * AccumulateTimeNormalized reaches 1 the spawner may add more through IncreaseAmount. Unspawn
 * hands the panel back by the callback.
 */
using Shoalkin.Engine.Interface;

/// <summary>What the player has just found: it pops up, rises and fades.</summary>
public sealed class ResourcePickPanel : Component
{
    private Action<ResourcePickPanel>? unspawnCallback;
    private Tween? increaseAnimation;
    private int amount;

    public required Image Icon { get; init; }

    public required Label Text { get; init; }

    public required CanvasGroup CanvasGroup { get; init; }

    public ResourceType ResourceType { get; private set; }

    /// <summary>The part that has passed of the time in which more of the same is added.</summary>
    public float AccumulateTimeNormalized { get; private set; }

    private static ResourcePickPanelSpawner Spawner => ResourcePickPanelSpawner.Required;

    /// <summary>Begins where the panel stands now.</summary>
    public void Spawn(ResourceType resourceType, int amount, Action<ResourcePickPanel> unspawnCallback)
    {
        (ResourceType, this.amount, this.unspawnCallback, AccumulateTimeNormalized) = (resourceType, amount, unspawnCallback, 0);
        Icon.Sprite = UIManager_Legacy.Required.GetResourceSprite(resourceType);
        UpdateAmount();
        // A reused panel comes back faded out, so scale and alpha have to be reset before the new
        // fade begins.
        Text.Transform.LocalScale = Vector3.One;
        CanvasGroup.Alpha = 1;
        var rectangle = Transform.Rectangle!;
        // With the spawner's defaults it rises 200 * 1 = 200 units.
        rectangle.MoveTo(rectangle.AnchoredPosition + new Vector2(0, Spawner.moveSpeed * Spawner.moveTime), Spawner.moveTime).Eased(Spawner.moveEase);
        CanvasGroup.FadeTo(0, Spawner.fadeTime).Delayed(Spawner.fadeDelay);
        Tween.After(Spawner.lifeTime, Unspawn).BoundTo(this);
    }

    public void IncreaseAmount(int delta)
    {
        // Never falls below 1: 2 and a delta of -5 give 1.
        amount = Math.Max(1, amount + delta);
        // The old swelling has to end before the scale is reset, or it would go on changing it
        // beside the new one.
        increaseAnimation?.Kill();
        Text.Transform.LocalScale = Vector3.One;
        increaseAnimation = Text.Transform.PunchScale(new Vector3(Spawner.accumulationScale - 1), Spawner.accumulationAnimationTime);
        UpdateAmount();
    }

    /// <summary>
    /// Stops at 1, after 0.3 seconds by default. IncreaseAmount does not set it back, so additions
    /// do not prolong it.
    /// </summary>
    protected override void OnUpdate() => AccumulateTimeNormalized = Math.Min(1, AccumulateTimeNormalized + (Time.Delta / Spawner.accumulateTime));

    private void UpdateAmount() => Text.Text = $"+{amount}";

    private void Unspawn()
    {
        increaseAnimation?.Kill();
        unspawnCallback?.Invoke(this);
    }
}
