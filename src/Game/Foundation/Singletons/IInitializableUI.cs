/// <summary>A part of the interface that is set up once at the start, after all windows.</summary>
public interface IInitializableUI
{
    void OnInitializeUI();
}
