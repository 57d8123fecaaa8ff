/// <summary>A part of a creature that is set up once, when all other parts are there.</summary>
public interface IInitializable
{
    void Initialize();
}
