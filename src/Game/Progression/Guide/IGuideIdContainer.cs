/// <summary>A part of the interface that stands for something in the world, and may hold a guide's marks for it.</summary>
public interface IGuideIdContainer
{
    event EventHandler? GuideStrIdsChanged;

    /// <summary>What it stands for at present: kinds of food or of creatures.</summary>
    List<string> GuideStrIds { get; }
}
