namespace Shoalkin.Content;

/// <summary>Lets a member of the family be seen and heard when it greets the player.</summary>
internal sealed class FamilyVoice : Component
{
    private FamilyModel family = null!;
    private Npc npc = null!;

    public void Construct(FamilyModel family) => this.family = family;

    protected override void OnStart()
    {
        npc = SceneObject.Get<Npc>();
        family.Greeted += OnGreeted;
    }

    protected override void OnDestroy() => family.Greeted -= OnGreeted;

    private void OnGreeted(object? sender, FamilyModel.GreetedArgs args)
    {
        if (args.member == npc.FamilyMember) { npc.VfxTarget.Apply(Effects.Joy); }
    }
}
