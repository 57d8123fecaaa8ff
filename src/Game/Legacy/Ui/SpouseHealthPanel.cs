/*
 * Follows the health of the player's mate in a bar and a number, and stays hidden until there is a
 * mate. OnSpawn picks the mate out of the spawned family members and turns the panel on; from then
 * on OnUpdate polls its health.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>How the mate of the older generation's player is.</summary>
public sealed class SpouseHealthPanel : Component, IInitializableUI
{
    private DamageTaker_Legacy? spouse;
    /// <summary>
    /// No health shown so far; -1 makes the first number count as a change, even 0.
    /// </summary>
    private int prevHealth = -1;

    public required Label HealthText { get; init; }

    public required Bar Bar { get; init; }

    public void OnInitializeUI()
    {
        FamilySpawner_Legacy.spawnEvent += OnSpawn;
        // A mate that came before the subscription raises no further event, so it is taken over
        // here.
        if (FamilySpawner_Legacy.Instance is { IsSpouseSpawned: true, SpawnedSpouse: { } mate }) { OnSpawn(mate); }
        else { SceneObject.SetActive(false); }
    }

    /// <summary>Every frame, because it grows with the player's level without a word.</summary>
    protected override void OnUpdate()
    {
        if (!spouse.Exists()) { return; }
        Bar.SetValue(spouse.CurHealth, spouse.MaxHealth);
        // Rounded up, so 0.4 still reads 1 and a living mate never shows 0.
        int health = (int)MathF.Ceiling(spouse.CurHealth);
        // Spares building the same text each frame.
        if (health == prevHealth) { return; }
        prevHealth = health;
        HealthText.Text = Tovik.NumberTexts.Of(health);
    }

    protected override void OnDestroy() => FamilySpawner_Legacy.spawnEvent -= OnSpawn;

    private void OnSpawn(FamilyMember member)
    {
        if (member != FamilySpawner_Legacy.Required.SpawnedSpouse) { return; }
        spouse = member.DamageTaker;
        SceneObject.SetActive(true);
        // Jumps to the new mate's health instead of moving there from the old value.
        Bar.SetValueInstantly(spouse.CurHealth, spouse.MaxHealth);
    }
}
