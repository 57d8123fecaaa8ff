using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Tells on the text of its object how to escape what has beaten the wolf.</summary>
internal sealed class DeathAdvice : Component
{
    protected override void OnEnable()
    {
        string? advice = LastBlow.Tell();
        SceneObject.Get<Label>().Enabled = advice is not null;
        if (advice is not null) { SceneObject.Get<LocalisedLabel>().Term = advice; }
    }
}
