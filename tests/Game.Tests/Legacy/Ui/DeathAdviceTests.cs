/*
 * Lets a foe beat the wolf and checks that the death window shows the advice for that foe's blow,
 * and that it is told only once.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>Whoever is beaten learns how to escape what has beaten it.</summary>
public class DeathAdviceTests : WorldTest
{
    [Theory]
    [InlineData("Goat", "ForestBlows/Lane")]
    [InlineData("Fox", "ForestBlows/Bite")]
    public void The_beaten_are_told_how_to_escape_that_blow(string kind, string advice)
    {
        Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        var foe = OlderCreature.Add(EnemyManager_Legacy.Required.SceneObject.FindAllInChildren<EnemyScheme>().Find(scheme => scheme.Name == kind)!, new Vector3(0, 0, 2));
        Wilds.Run(0.5f);
        foe.DamageDealer.Attack(Clearing.Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        // The foe is passed on as the dealer, and 1000 is meant to be more than the wolf can
        // survive.
        Clearing.Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 1000, foe.DamageDealer);
        Assert.True(LastBlow.IsToBeTold);
        DeathWindow.Required.Open();
        Wilds.Run(2);
        var text = DeathWindow.Required.SceneObject.FindAllInChildren<LocalisedLabel>().Single(label => label.Term == advice);
        Assert.True(text.SceneObject.Get<Label>().Enabled);
        // Opening the window has used up the advice, which was still waiting to be told before.
        Assert.Null(LastBlow.Tell());
    }
}
