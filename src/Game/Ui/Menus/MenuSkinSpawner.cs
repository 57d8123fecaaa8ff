using Shoalkin.Engine.Animation;

/// <summary>Shows the player's creature in the menu: as it is, or in the skin that is being tried on.</summary>
public sealed class MenuSkinSpawner : Component
{
    private readonly Dictionary<string, SceneObject> skinIdToGO = [];
    private SkinManager skinManager = null!;
    private string displaySkinId = "";

    /// <summary>Stands where the creature is to be, and vanishes when that has come.</summary>
    public required Transform SkinTransform { get; init; }

    /// <summary>Holds all bodies: turn it to show them from another side.</summary>
    public Transform SkinsRoot { get; private set; } = null!;

    public void Construct(SkinManager skinManager) => this.skinManager = skinManager;

    protected override void OnStart()
    {
        SkinsRoot = new SceneObject("Skins", SkinTransform.Parent).Transform;
        SkinsRoot.SetPose(SkinTransform.Position, SkinTransform.Rotation);
        SkinTransform.SceneObject.SetActive(false);
    }

    protected override void OnUpdate()
    {
        string id = skinManager is { IsBrowsingSkins: true, BrowsedSkin.Skin: { } browsed } ? browsed.Id : skinManager.playerSkinId;
        if (id == displaySkinId) { return; }
        displaySkinId = id;
        foreach (var body in skinIdToGO.Values)
        {
            body.SetActive(false);
        }
        if (skinManager.FindSkin(id) is { } skin) { BodyOf(skin).SetActive(true); }
    }

    /// <summary>Made when it is first wanted, so that the menu opens at once.</summary>
    private SceneObject BodyOf(Skin skin)
    {
        if (skinIdToGO.TryGetValue(skin.Id, out var known)) { return known; }
        var body = skin.model.Create(SkinsRoot, SkinsRoot.Position, SkinsRoot.Rotation);
        foreach (var animator in body.FindAllInChildren<Animator>(inactive: true))
        {
            // The menu stops the game's time.
            animator.IsUnscaled = true;
        }
        return skinIdToGO[skin.Id] = body;
    }
}
