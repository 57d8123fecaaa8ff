/// <summary>Marks managers: talents find the values that they change on these.</summary>
public interface IManager
{
    void Init();
}
