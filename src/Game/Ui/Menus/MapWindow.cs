using Shoalkin.Engine.Interface;

/// <summary>A map of the sea, with the player on it. Developers go wherever they click.</summary>
public sealed class MapWindow : WindowSingleton<MapWindow>
{
    /// <summary>Higher than anything a developer could want to land on.</summary>
    private const float TeleportHeight = 100;

    private PlayerMovementConfig movementConfig = null!;
    private SceneObject? playerIcon;

    public static event EventHandler? Opening;

    public required Template PlayerIconTemplate { get; init; }

    /// <summary>The picture of the world within the <see cref="MapBox"/>, and the parent of the icons.</summary>
    public required RectangleTransform MapImage { get; init; }

    public required ScrollView MapScrollRect { get; init; }

    private static Player Player => PlayerSpawner.Player!;

    public void Construct(PlayerMovementConfig movementConfig) => this.movementConfig = movementConfig;

    public void Back() => GameWindow.Instance.Open();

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
        if (!Physics.CastRay(new Vector3(place.X, TeleportHeight, place.Y), -Vector3.UnitY, TeleportHeight * 2, movementConfig.colliderLayerMask, out var hit)) { return; }
        Player.Movement.Teleport(hit.Point, Player.Transform.Rotation);
        Log.Info("Cheat: Map teleport");
        Back();
    }

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }

    protected override void OnOpen()
    {
        Opening?.Invoke(this, EventArgs.Empty);
        if (!PlayerSpawner.IsPlayerSpawned) { return; }
        SpawnPlayerIcon();
        CenterMapOnPlayer();
    }

    protected override void OnClose()
    {
        playerIcon?.Destroy();
        playerIcon = null;
    }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape) || Keys.WentDownUnused(KeyCode.M)) { Back(); }
    }

    /// <summary>The ground that the picture shows: its south-western corner, and how far it goes east and north.</summary>
    private static (Vector2 Min, Vector2 Size) MapArea
    {
        get
        {
            var box = MapBox.Instance.Transform;
            var size = new Vector2(box.LocalScale.X, box.LocalScale.Z);
            return (new Vector2(box.Position.X, box.Position.Z) - (size / 2), size);
        }
    }

    private void SpawnPlayerIcon()
    {
        playerIcon = PlayerIconTemplate.Create(MapImage.Transform);
        playerIcon.Transform.Rectangle!.AnchoredPosition = WorldToMap(Player.Transform.Position);
        playerIcon.Transform.Rotation = TurnTo(Player.Movement.Rotation);
        playerIcon.Get<PlayerMapIcon>().FieldViewIcon.Transform.Rotation = TurnTo(Player.PersonCamera.TargetRotation);
    }

    private void CenterMapOnPlayer()
    {
        var hidden = MapImage.SizeDelta - MapScrollRect.Viewport.Rect.Size;
        var position = WorldToMap(Player.Transform.Position) - (MapScrollRect.Viewport.Rect.Size / 2);
        MapScrollRect.HorizontalNormalizedPosition = hidden.X > 0 ? Math.Clamp(position.X / hidden.X, 0, 1) : 0;
        MapScrollRect.VerticalNormalizedPosition = hidden.Y > 0 ? Math.Clamp(position.Y / hidden.Y, 0, 1) : 0;
    }

    /// <summary>North is up, and a heading turns clockwise.</summary>
    private static Quaternion TurnTo(Quaternion heading) => Angles.FromEuler(0, 0, -Angles.ToEuler(heading).Y);
}
