using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>A map of the sea, with the player on it. Developers go wherever they click.</summary>
public sealed class MapWindow : WindowSingleton<MapWindow>
{
    /// <summary>Higher than anything a developer could want to land on.</summary>
    private const float teleportHeight = 100;

    private readonly List<SceneObject> icons = [];
    private PlayerMovementConfig movementConfig = null!;
    private NpcSystemModel npcSystemModel = null!;

    public static event EventHandler? Opening;

    public required Template PlayerIconTemplate { get; init; }

    /// <summary>Marks where the quest leads.</summary>
    public required Template GoalIconTemplate { get; init; }

    /// <summary>Marks where a champion is that the player has met, and whoever has beaten it. Its text tells the kind.</summary>
    public required Template FoeIconTemplate { get; init; }

    /// <summary>The picture of the world within the <see cref="MapBox"/>, and the parent of the icons.</summary>
    public required RectangleTransform MapImage { get; init; }

    /// <summary>What is written on the map, and stays readable above the icons.</summary>
    public RectangleTransform? Names { get; init; }

    public required ScrollView MapScrollRect { get; init; }

    /// <summary>Belongs to the older generation, and is seen while its player is in the world.</summary>
    public MapLegend_Legacy? OlderLegend { get; init; }

    private static Player_Legacy? OlderPlayer => PlayerSpawner_Legacy.Player.OrNull();

    private static Vector3 PlayerPosition => OlderPlayer?.Transform.Position ?? PlayerSpawner.Player!.Transform.Position;

    public void Construct(PlayerMovementConfig movementConfig, NpcSystemModel npcSystemModel) =>
        (this.movementConfig, this.npcSystemModel) = (movementConfig, npcSystemModel);

    public void Back() => PlayWindow.Open();

    /// <summary>Later ones lie on top.</summary>
    public SceneObject SpawnIcon(Vector3 worldPosition, Template template)
    {
        var icon = template.Create(MapImage.Transform);
        icon.Transform.Rectangle!.AnchoredPosition = WorldToMap(worldPosition);
        icons.Add(icon);
        if (Names is not null) { Names.Transform.SiblingIndex = int.MaxValue; }
        return icon;
    }

    /// <summary>The place of a point of the world on the picture, from its lower left.</summary>
    public Vector2 WorldToMap(Vector3 worldPosition)
    {
        var (min, size) = MapArea;
        return new Vector2(PartOf(worldPosition.X, min.X, size.X), PartOf(worldPosition.Z, min.Y, size.Y)) * MapImage.SizeDelta;

        static float PartOf(float value, float min, float size) => size == 0 ? 0 : Math.Clamp((value - min) / size, 0, 1);
    }

    /// <param name="screenPosition">Where the map was clicked.</param>
    public void Teleport(Vector2 screenPosition)
    {
        if (!MapScrollRect.Viewport.Contains(screenPosition)) { return; }
        var (min, size) = MapArea;
        var part = Vector2.Clamp((MapImage.ToLocal(screenPosition) / MapImage.SizeDelta) + MapImage.Pivot, Vector2.Zero, Vector2.One);
        var place = min + (part * size);
        if (!Physics.CastRay(new Vector3(place.X, teleportHeight, place.Y), -Vector3.UnitY, teleportHeight * 2, movementConfig.colliderLayerMask, out var hit)) { return; }
        if (OlderPlayer is { } older) { older.Movement.Teleport(hit.Point, older.Transform.Rotation); }
        else { PlayerSpawner.Player!.Movement.Teleport(hit.Point, PlayerSpawner.Player.Transform.Rotation); }
        Log.Info("Cheat: Map teleport");
        Back();
    }

    protected override void OnWindowInitialize() => EnemySpawner_Legacy.FullRespawnOccurred += OnEnemySpawnerFullRespawn;

    protected override void OnWindowDestroy() => EnemySpawner_Legacy.FullRespawnOccurred -= OnEnemySpawnerFullRespawn;

    protected override void OnOpen()
    {
        Opening?.Invoke(this, EventArgs.Empty);
        SetupWindow();
    }

    protected override void OnClose() => RemoveIcons();

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape) || Keys.WentDownUnused(KeyCode.M)) { Back(); }
    }

    /// <summary>The ground that the picture shows: its south-western corner, and how far it goes east and north.</summary>
    private static (Vector2 Min, Vector2 Size) MapArea
    {
        get
        {
            var box = MapBox.Required.Transform;
            var size = new Vector2(box.LocalScale.X, box.LocalScale.Z);
            return (new Vector2(box.Position.X, box.Position.Z) - (size / 2), size);
        }
    }

    private void SetupWindow()
    {
        RemoveIcons();
        OlderLegend?.SceneObject.SetActive(OlderPlayer is not null);
        if (OlderPlayer is null && !PlayerSpawner.IsPlayerSpawned) { return; }
        // Below the others: it is a ring around whoever the quest leads to.
        if (QuestSpawner.Instance?.ActiveQuest?.FindNearest(PlayerPosition) is { } goal) { SpawnIcon(goal, GoalIconTemplate); }
        if (OlderPlayer is not null) { OlderLegend?.Show(this); }
        else { SpawnFoeIcons(); }
        SpawnPlayerIcon();
        CenterMapOnPlayer();
    }

    private void SpawnFoeIcons()
    {
        foreach (var squad in npcSystemModel.Squads)
        {
            bool isChampion = squad.HasChampion;
            if (!(isChampion ? squad.hasFought : squad.hasBeatenPlayer)) { continue; }
            var foe = squad.members.Find(npc => npc.combat.damageTaker.IsAlive && (!isChampion || npc.scheme.rank == NpcRank.MiniBoss));
            if (foe is null) { continue; }
            SpawnIcon(foe.movement.Position, FoeIconTemplate).FindInChildren<LocalisedLabel>()!.Term = $"Enemies/{foe.ArchetypeId}";
        }
    }

    private void RemoveIcons()
    {
        foreach (var icon in icons)
        {
            icon.Destroy();
        }
        icons.Clear();
    }

    private void SpawnPlayerIcon()
    {
        var icon = SpawnIcon(PlayerPosition, PlayerIconTemplate);
        IPlayerBody player = OlderPlayer is { } older ? older : PlayerSpawner.Player!;
        icon.Transform.Rotation = TurnTo(player.Movement.Rotation);
        icon.Get<PlayerMapIcon>().FieldViewIcon.Transform.Rotation = TurnTo(player.PersonCamera.TargetRotation);
    }

    private void CenterMapOnPlayer()
    {
        var hidden = MapImage.SizeDelta - MapScrollRect.Viewport.Rect.Size;
        var position = WorldToMap(PlayerPosition) - (MapScrollRect.Viewport.Rect.Size / 2);
        MapScrollRect.HorizontalNormalizedPosition = hidden.X > 0 ? Math.Clamp(position.X / hidden.X, 0, 1) : 0;
        MapScrollRect.VerticalNormalizedPosition = hidden.Y > 0 ? Math.Clamp(position.Y / hidden.Y, 0, 1) : 0;
    }

    /// <summary>North is up, and a heading turns clockwise.</summary>
    private static Quaternion TurnTo(Quaternion heading) => Angles.FromEuler(0, 0, -Angles.ToEuler(heading).Y);

    private void OnEnemySpawnerFullRespawn(object? sender, EventArgs args)
    {
        if (IsOpened) { SetupWindow(); }
    }
}
