namespace Shoalkin.Content;

/// <summary>
/// Shows in the water where a blow at the player will hit that reaches farther than a bite: in a circle, or along a lane. A
/// second line fills it until the blow lands.
/// </summary>
internal sealed class BlowSigns : Component
{
    private readonly (GroundRing Edge, GroundRing Wave)[] signs = new (GroundRing, GroundRing)[Threat.MostSigns];

    protected override void OnCreate()
    {
        for (int i = 0; i < signs.Length; i++) { signs[i] = (Add("Edge"), Add("Wave")); }

        GroundRing Add(string name) => new(SceneObject.AddChild(name), name, Threat.SignColor);
    }

    protected override void OnLateUpdate()
    {
        int shown = 0;
        foreach (var threat in Threat.Active)
        {
            if (shown < signs.Length && threat.Strength > 0 && threat.Find<NpcDamageDealer>() is { Blow: { } blow, Warning: > 0 } dealer && TryShow(signs[shown], dealer, blow, threat.Progress)) { shown++; }
        }
        for (; shown < signs.Length; shown++)
        {
            signs[shown].Edge.Hide();
            signs[shown].Wave.Hide();
        }
    }

    private static bool TryShow((GroundRing Edge, GroundRing Wave) sign, NpcDamageDealer dealer, Blow blow, float part)
    {
        if (dealer.Lane is { } lane)
        {
            sign.Edge.Hang(lane.Start, lane.Radius, lane.Direction * lane.Length);
            sign.Wave.Hang(lane.Start, lane.Radius * 0.8f, lane.Direction * (lane.Length * part));
            return true;
        }
        if (blow.Sweep == 0) { return false; }
        sign.Edge.Hang(dealer.Transform.Position, dealer.Reach);
        sign.Wave.Hang(dealer.Transform.Position, dealer.Reach * part);
        return true;
    }
}
