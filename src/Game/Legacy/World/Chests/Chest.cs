/// <summary>
/// A closed chest of the older generation. It rises out of the heap that it was dug from, and is gone as soon as it is open:
/// the opened one is an effect. The same object serves many chests, one after another.
/// </summary>
public sealed class Chest : Component
{
    private const float digTime = 0.2f;

    /// <summary>The chest opens, shows its light and sinks away.</summary>
    public Template? openingVFX;

    private readonly Timer digTimer = new(digTime, Timer.StartState.Expired);
    private Action<Chest> unspawnCallback = null!;
    private Action<Chest> openCallback = null!;
    private Vector3 digStartPosition;
    private Vector3 digEndPosition;
    private float startScale;

    /// <summary>What is seen.</summary>
    public SceneObject GraphicGO { get; init; } = null!;

    /// <summary>Metres.</summary>
    public float Height { get; init; } = 1;

    /// <summary>What the spawner remembers of the chest that this object shows now.</summary>
    public ChestSpawner.ChestSpawnData? SpawnData { get; private set; }

    public ScaleVisibilityController GraphicSwitcher { get; private set; } = null!;

    private static ChestManager Manager => ChestManager.Required;

    public void Construct(VisibilityControllerFactory visibilityControllerFactory)
    {
        startScale = GraphicGO.Transform.LocalScale.X;
        GraphicSwitcher = visibilityControllerFactory.Create<ScaleVisibilityController>(new ScaleVisibilityController.InitializeArgs(
            static () => Manager.graphicRange, Manager.ScaleEffectDuration, UpdateTargetStateFrequency: 0, GetPosition, GetMaximumScale, GraphicGO));
    }

    /// <summary>To be called when the object stands at its place.</summary>
    public void Spawn(ChestSpawner.ChestSpawnData spawnData, Action<Chest> unspawnCallback, Action<Chest> openCallback)
    {
        (SpawnData, this.unspawnCallback, this.openCallback) = (spawnData, unspawnCallback, openCallback);
        GraphicSwitcher.SetStateInstantly(false);
        GraphicSwitcher.Update(0, setTargetStateInstantly: true);
    }

    public void Unspawn()
    {
        if (SpawnData is null) { return; }
        FinishDigging();
        unspawnCallback(this);
        SpawnData = null;
    }

    /// <summary>Its owner has taken what was in it.</summary>
    public void OpenAndUnspawn()
    {
        if (SpawnData is null) { return; }
        openCallback(this);
        if (openingVFX is not null) { VFXSpawner.Instance?.Spawn(openingVFX, Transform.Position, FindOpeningRotation()).Play(); }
        Unspawn();
    }

    /// <summary>Lets it rise to where it stands.</summary>
    public void DigFromHeap()
    {
        digTimer.Restart();
        digEndPosition = Transform.Position;
        digStartPosition = digEndPosition - (Transform.Up * Height);
        Transform.Position = digStartPosition;
        GraphicSwitcher.SetStateInstantly(true);
    }

    public Vector3 GetPosition() => Transform.Position;

    public float GetMaximumScale() => startScale;

    protected override void OnUpdate()
    {
        if (!digTimer.Expired)
        {
            digTimer.Tick(Time.Delta);
            Transform.Position = Vector3.Lerp(digStartPosition, digEndPosition, digTimer.TimePassedNormalized);
        }
        GraphicSwitcher.Update(Time.Delta);
    }

    /// <summary>Its lid would fly against whoever stands at its hinges: they are on the side where nobody is as near.</summary>
    private Quaternion FindOpeningRotation()
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { } player) { return Transform.Rotation; }
        float behind = float.MaxValue, before = float.MaxValue;
        Measure(player.Transform);
        foreach (var member in FamilySpawner_Legacy.Instance?.SpawnedFamily ?? []) { Measure(member.Transform); }
        return behind < before ? Transform.Rotation * Angles.FromEuler(0, 180) : Transform.Rotation;

        void Measure(Transform wolf)
        {
            const float hinges = 0.5f;
            behind = MathF.Min(behind, DistanceTo(wolf, Transform.Position - (Transform.Forward * hinges)));
            before = MathF.Min(before, DistanceTo(wolf, Transform.Position + (Transform.Forward * hinges)));
        }

        // Whoever has its tail there may turn round.
        static float DistanceTo(Transform wolf, Vector3 place)
        {
            const float neck = 0.6f;
            var half = wolf.Forward * (neck * wolf.Scale.X);
            return MathF.Min(Vector3.Distance(wolf.Position + half, place), Vector3.Distance(wolf.Position - half, place));
        }
    }

    private void FinishDigging()
    {
        if (digTimer.Expired) { return; }
        digTimer.SetToZero();
        Transform.Position = digEndPosition;
    }
}
