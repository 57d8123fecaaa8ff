using Tovik;

/// <summary>
/// Decides what the guide points at: at the stick until the player has swum a little, at the sea until it has looked
/// around, at the button to eat with when health is low. Nothing is pointed at for long.
/// </summary>
public sealed class GuideManager : ManagerSingleton<GuideManager>
{
    /// <summary>Minutes for which a finger is shown in one run.</summary>
    public float tutorialSessionLimit = 4;

    /// <summary>Minutes for which a finger is shown in all runs.</summary>
    public float tutorialGlobalLimit = 30;

    /// <summary>Percent.</summary>
    public float eatHealthThreshold = 40;

    /// <summary>A stick that is pushed less does not count.</summary>
    public float joystickInputForGuide = 0.5f;

    /// <summary>After so many seconds of swimming in one run the player knows how.</summary>
    public float sessionJoystickTime = 10;

    /// <summary>After so many seconds of looking around in one run the player knows how.</summary>
    public float sessionTouchTime = 7;

    /// <summary>In so many runs the player learns to look around.</summary>
    public int touchGuideMaxCount = 5;

    public bool blockQuestBeforeMovementTutorial = true;

    /// <summary>Seconds of swimming that release the first quest.</summary>
    public float movementTime = 40;

    [Save] public int questPanelOpenWithFingerCurCount;
    [Save] public int touchGuideCurCount;

    /// <summary>Seconds for which each was pointed at, over all runs.</summary>
    [Save] public Dictionary<GuideElementId, float> idToGlobalActiveTime = [];

    [Save] public bool questBlockByMoveRemoved;
    [Save] public float questBlockByMoveCurTime;
    [Save] public HashSet<string> shownHints = [];

    private readonly Dictionary<GuideElementId, float> idToSessionActiveTime = [];
    private PlayerModel playerModel = null!;
    private float curJoystickTime;
    private float curTouchTime;
    private float prevPlayerHealthPerc;

    /// <summary>The first quest waits until the player has learned to swim.</summary>
    public bool IsFirstQuestBlockedByGuide => blockQuestBeforeMovementTutorial && !questBlockByMoveRemoved && playerModel.progress.level == 1;

    private static bool IsPlayerMoving => Input.MoveInputSource != Vector2.Zero;

    private static bool IsJoystickActive => Input.isJoystickActive || IsPlayerMoving;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    protected override void OnManagerInitialize() => prevPlayerHealthPerc = playerModel.combat.damageTaker.CurHealthPerc;

    protected override void OnManagerDestroy() { }

    protected override void OnUpdate()
    {
        CountPractice(Time.Delta);
        CountShownTime(Time.Delta);
        Point(GuideElementId.JoystickFinger, curJoystickTime < sessionJoystickTime && !IsJoystickActive);
        Point(GuideElementId.SwipeFinger, NeedsSwipeFinger());
        UpdateEatGuide();
    }

    private void CountPractice(float deltaTime)
    {
        if (Input.MoveInputSource.Length() > joystickInputForGuide) { curJoystickTime += deltaTime; }
        if (Input.isTouchActive && curTouchTime < sessionTouchTime)
        {
            curTouchTime += deltaTime;
            if (curTouchTime >= sessionTouchTime) { touchGuideCurCount++; }
        }
        if (questBlockByMoveRemoved || !IsPlayerMoving) { return; }
        questBlockByMoveCurTime += deltaTime;
        questBlockByMoveRemoved = questBlockByMoveCurTime >= movementTime;
    }

    /// <summary>Several marks of one kind count once.</summary>
    private void CountShownTime(float deltaTime)
    {
        var counted = GuideElementId.None;
        foreach (var element in GuideElement.Instances)
        {
            bool isLimited = (element.Id & (GuideElementId.FingerMask | GuideElementId.NonGameButtonMask)) != 0;
            if (!isLimited || !element.IsActive || !element.SceneObject.IsActive || (counted & element.Id) != 0) { continue; }
            counted |= element.Id;
            idToSessionActiveTime[element.Id] = idToSessionActiveTime.GetValueOrDefault(element.Id) + deltaTime;
            idToGlobalActiveTime[element.Id] = idToGlobalActiveTime.GetValueOrDefault(element.Id) + deltaTime;
        }
    }

    private bool NeedsSwipeFinger()
    {
        bool isOtherFingerShown = (GuideSystem.Instance.ActiveMask & GuideElementId.FingerMask & ~GuideElementId.SwipeFinger) != 0;
        return IsPlayerMoving && !Input.isTouchActive && !isOtherFingerShown
            && curTouchTime < sessionTouchTime && touchGuideCurCount < touchGuideMaxCount;
    }

    private void Point(GuideElementId finger, bool isWanted)
    {
        bool isExpired = idToSessionActiveTime.GetValueOrDefault(finger) >= tutorialSessionLimit * 60
            || idToGlobalActiveTime.GetValueOrDefault(finger) >= tutorialGlobalLimit * 60;
        if (isWanted && !isExpired) { GuideSystem.Instance.AddId(finger, GuideContext.Player); }
        else { GuideSystem.Instance.RemoveId(finger, GuideContext.Player); }
    }

    /// <summary>Only when the health crosses the threshold: whoever begins a run wounded knows what to do.</summary>
    private void UpdateEatGuide()
    {
        float health = playerModel.combat.damageTaker.CurHealthPerc;
        if (health < eatHealthThreshold && prevPlayerHealthPerc > eatHealthThreshold) { GuideSystem.Instance.AddId(GuideElementId.Eat, GuideContext.Player); }
        if (health > eatHealthThreshold && prevPlayerHealthPerc < eatHealthThreshold) { GuideSystem.Instance.RemoveId(GuideElementId.Eat, GuideContext.Player); }
        prevPlayerHealthPerc = health;
    }
}
