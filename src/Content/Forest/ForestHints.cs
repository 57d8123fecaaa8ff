/*
 * Gives the guide manager its hints: Add hangs one child for each below the guide, and the guide's
 * fields receive only the names.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>What the forest stops for, because it is worth a picture: each is told once.</summary>
internal static class ForestHints
{
    public static void Tune(SceneObject managers)
    {
        var guide = managers.FindInChildren<GuideManager_Legacy>()!;
        guide.introductionHint = Add("Introduction", ForestIcons.Pack, ForestIcons.Cub);
        guide.bossFirstWinHint = Add("FirstVictory", Portrait.Of(ForestKinds.Stag), Icons.Map);
        guide.bossLastHint = Add("LastVictory", Portrait.Of(ForestKinds.Stag), Icons.Heart);

        string Add(string name, params Sprite[] pictures)
        {
            // One name serves as the child's name, the end of the text's key and the guide's
            // value: "LastVictory" needs a text at ForestHints/LastVictory.
            var hint = guide.SceneObject.AddChild(name);
            hint.Add(new Hint { Sprites = [.. pictures], HintLoc = hint.Add(new LocalisedLabel { Term = $"ForestHints/{name}" }) });
            return name;
        }
    }
}
