/// <summary>Folds the other cheats of its panel away, and out again.</summary>
public sealed class Cheat_HideCheats : Component
{
    public void HideCheats()
    {
        foreach (var other in Transform.Parent!.Children)
        {
            if (other != Transform) { other.SceneObject.SetActive(!other.SceneObject.IsActiveSelf); }
        }
    }
}
