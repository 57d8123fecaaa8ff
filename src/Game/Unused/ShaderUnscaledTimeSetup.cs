using Shoalkin.Engine.Graphics;

/// <summary>Gives shaders a clock that goes on while the game is paused.</summary>
public sealed class ShaderUnscaledTimeSetup : Component
{
    public string paramName = "_UnscaledTime";

    protected override void OnUpdate() => Shaders.Floats[paramName] = Time.UnscaledNow;
}
