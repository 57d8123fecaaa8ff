/// <summary>What a member of the family is doing. There is a new one for each time.</summary>
public abstract class FamilyMemberState
{
    public enum Id : byte
    {
        None = 0,
        Follow = 1,
        Walk = 2,
        Combat = 3,
        Injured = 4,
        Eat = 5,
        Drink = 6,
        Sleep = 7,
        Teleport = 8,
        LearnDig = 9,
    }

    public FamilyMember FamilyMember { get; private set; } = null!;

    public void Enter(FamilyMember familyMember)
    {
        FamilyMember = familyMember;
        OnEnter();
    }

    public void Exit() => OnExit();

    public abstract Id GetId();

    public abstract void Update(float deltaTime);

    protected abstract void OnEnter();

    protected abstract void OnExit();
}
