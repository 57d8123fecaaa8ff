namespace Shoalkin.Content;

/// <summary>
/// Shows on the ground where a blow at the player's wolf will land, and when: a second line grows towards the first and is
/// there when it lands. Whoever is outside by then, or in the air, is not hit.
/// </summary>
internal sealed class BlowRings : Component
{
    private readonly (GroundRing Reach, GroundRing Wave)[] rings = new (GroundRing, GroundRing)[Threat.MostSigns];

    protected override void OnCreate()
    {
        for (int i = 0; i < Threat.MostSigns; i++) { rings[i] = (Add("Reach"), Add("Wave")); }

        GroundRing Add(string name) => new(SceneObject.AddChild(name), name, Threat.SignColor);
    }

    protected override void OnLateUpdate()
    {
        int shown = 0;
        foreach (var threat in Threat.Active)
        {
            if (shown == Threat.MostSigns) { return; }
            if (threat.Strength > 0 && threat.Find<NPC_Legacy>() is { } animal) { Show(rings[shown++], animal, threat.Strength); }
        }
        for (; shown < Threat.MostSigns; shown++)
        {
            rings[shown].Reach.Hide();
            rings[shown].Wave.Hide();
        }
    }

    /// <param name="ring">The two of them.</param>
    /// <param name="animal">Who draws back.</param>
    /// <param name="part">Of the time until its blow.</param>
    private static void Show((GroundRing Reach, GroundRing Wave) ring, NPC_Legacy animal, float part)
    {
        float reach = animal.DamageDealer.BlowReach;
        var way = animal.DamageDealer.Way;
        bool isFan = animal.DamageDealer.StrikesAhead;
        ring.Reach.Lay(animal, reach, way, isFan);
        // Along the way of one that runs.
        if (way == default) { ring.Wave.Lay(animal, reach * (0.2f + (0.8f * part)), isFan: isFan); }
        else { ring.Wave.Lay(animal, reach * 0.8f, way * part); }
    }
}
