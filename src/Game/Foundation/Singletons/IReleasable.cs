/// <summary>A part of a creature that lets go of others before the creature is put away for later.</summary>
public interface IReleasable
{
    void Release();
}
