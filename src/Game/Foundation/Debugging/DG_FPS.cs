using System.Globalization;
using Shoalkin.Engine.Interface;

/// <summary>Shows on the first label below it how many frames there are in a second.</summary>
public sealed class DG_FPS : Component
{
    private float deltaTime;
    private float cooldown;
    private Label? fps_text;

    /// <summary>Off, it hides itself.</summary>
    public bool debug = true;

    /// <summary>Evened out over some ten frames, and renewed once a second.</summary>
    public float fps { get; private set; }

    protected override void OnStart()
    {
        if (debug) { fps_text = FindInChildren<Label>(); }
        else { SceneObject.SetActive(false); }
    }

    protected override void OnUpdate()
    {
        if (Time.Delta == 0) { return; }
        deltaTime += (Time.Delta - deltaTime) * 0.1f;
        cooldown -= Time.Delta;
        if (cooldown > 0) { return; }
        cooldown = 1;
        fps = 1 / deltaTime;
        if (fps_text.Exists()) { fps_text.Text = ((int)fps).ToString(CultureInfo.InvariantCulture); }
    }
}
