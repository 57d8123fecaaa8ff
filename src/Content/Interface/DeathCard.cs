/*
 * Lays a shade with title, text and button over the whole screen, transparent until the player's
 * creature is dead. Construct must have handed over the player before the first OnUpdate, which
 * reads the life state anew each time. Return only asks for the respawn: the card goes once that
 * state is no longer Destroyed.
 */
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Comes up when the player's creature has died, and brings it back.</summary>
public sealed class DeathCard : Component
{
    private PlayerModel player = null!;
    private CanvasGroup group = null!;
    private Button button = null!;

    public static void AddTo(SceneObject screen)
    {
        var shade = screen.AddImage("Death", null, Theme.Ink.WithAlpha(0.55f));
        shade.Rectangle.Fill();
        var card = shade.SceneObject.Add(new DeathCard { group = shade.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false }) });

        shade.SceneObject.AddTitle("Death/Title").Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, 90), new Vector2(1100, 90));
        shade.SceneObject.AddTerm("Death/Text", 34, Theme.OverWater).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, 10), new Vector2(1100, 60));
        card.button = shade.SceneObject.AddButton("Return", "Death/Return", card.Return);
        card.button.Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, -100), new Vector2(420, 88));
        card.button.Shortcut = KeyCode.Enter;
        card.button.SceneObject.SetActive(false);
    }

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnUpdate()
    {
        bool isDead = player.combat.damageTaker.CurLifeState == EntityLifeState.Destroyed;
        group.Alpha = MathUtils.LerpByExpDecay(group.Alpha, isDead ? 1 : 0, 4, Time.UnscaledDelta);
        // Switches at once instead of following the fade: the shade fills the screen, and would
        // otherwise hold back touches from the controls while it is still fading out.
        group.BlocksPointers = isDead;
        button.SceneObject.SetActive(isDead);
    }

    private void Return() => PlayerSpawner.Instance.Respawn();
}
