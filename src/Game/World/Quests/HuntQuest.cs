/// <summary>To see certain creatures dead, whoever kills them.</summary>
public abstract class HuntQuest : Quest
{
    protected NpcSystemModel NpcSystemModel { get; private set; } = null!;

    public void Construct(NpcSystemModel npcSystemModel) => NpcSystemModel = npcSystemModel;

    protected abstract bool IsPrey(NpcModel npc);

    protected override void BeforeStart() => NpcModel.Died += OnNpcDied;

    protected override void OnEnd() => NpcModel.Died -= OnNpcDied;

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        if (IsPrey(args.npc)) { CurProgress++; }
    }
}
