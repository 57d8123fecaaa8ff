using System.Linq;
using System.Runtime.CompilerServices;

/// <summary>
/// Whose turn it is within a frame: the update of every component type in this list comes in this order, those that
/// are not listed come between <see cref="early"/> and <see cref="late"/>.
/// </summary>
public static class FrameOrder
{
    private static readonly Type[] early =
    [
        // Whoever looks for effects and their tags finds all of them.
        typeof(VFXEffect),
        typeof(VFXTag),
        typeof(VFXTarget),

        // Timers of attacks and stuns, and health.
        typeof(DamageDealer),
        typeof(StunController),
        typeof(DamageTaker),
        typeof(DamageDealer_Legacy),
        typeof(StunController_Legacy),
        typeof(DamageTaker_Legacy),

        // Whom the player could bite and what it could eat, before it is decided between them.
        typeof(PlayerTargetDetector),
        typeof(PlayerFoodFinder),
        typeof(PlayerOpponent),
        // It tells the buttons that there is food: they ask whom the key is for.
        typeof(PlayerEater),

        // What touches the player, and what it does about it.
        typeof(PlayerFamilyFeeder),
        typeof(PlayerResourcePickerBase<>),
        typeof(PlayerItemFinder),
        typeof(PlayerFoodFinder_Legacy),
        typeof(PlayerEater_Legacy),
        typeof(PlayerItemPicker),

        // It turns the camera, which must still look whether there is room where it got to.
        typeof(TouchRotatePanel),

        // The player's own frame: it strikes before it moves, and the camera comes after the body.
        typeof(PlayerInputHandler),
        typeof(PlayerMovement),
        typeof(PlayerGraphic),
        typeof(PlayerHelpersTransform),
        typeof(PlayerCamera),
        // What is carried follows the mouth.
        typeof(BoneAnchor),

        // Squads hear, decide what to do, and then the creatures do it. A squad of the scene starts before its creatures.
        typeof(Squad),
        typeof(SquadTargetDetector),
        typeof(PlayerEscortPosDistributor),
        typeof(SquadStateMachine),
        typeof(Npc),
        typeof(NavAgentMover),
        typeof(NpcNavLinkTraverser),
        typeof(NpcMovement),
        typeof(NpcAnimator),
        typeof(NpcGraphic),

        // The older generation does it in the same order.
        typeof(TargetDistributor_Legacy),
        typeof(FollowPositionDistributor_Legacy),
        typeof(Squad_Legacy),
        typeof(NPCController),
        typeof(WaterFinder),
        typeof(NavAgentGraphic),
        typeof(NPCAnimator_Legacy),

        // Signs over the world, before somebody looks which of them have room.
        typeof(ExternalPanelBase<>),
    ];

    private static readonly Type[] late =
    [
        // What comes into the world and leaves it, after all that moves.
        typeof(Spawner<,>),
        typeof(Spawner_Legacy<,,>),
        typeof(QuestSpawner),

        typeof(ServiceLoader),
    ];

    /// <summary>Runs by itself before anything else in the game's code: components look their order up when they are made.</summary>
#pragma warning disable CA2255 // This library is the game: there is nobody else whom it could surprise.
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Apply()
    {
        foreach (var (index, type) in early.Index())
        {
            ExecutionOrder.Set(type, index - early.Length);
        }
        foreach (var (index, type) in late.Index())
        {
            ExecutionOrder.Set(type, index + 1);
        }
    }
}
