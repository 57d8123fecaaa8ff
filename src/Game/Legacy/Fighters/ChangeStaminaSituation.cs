/// <summary>Why a creature's stamina has changed.</summary>
public enum ChangeStaminaSituation
{
    FallWhenRunning = 0,
    FallWhenWasHitted = 1,
    Regeneration = 2,
}
