/*
 * Checks how a VFXTarget picks, places and returns the effects on a body. Apply first looks for an
 * effect of the template's name on the body itself and otherwise takes one from the pool that the
 * constructor sets up. Play and Stop work by tag on the body's own effects. Static dictionaries
 * tie targets to effects and fighters, so entries must go when a target does.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class EffectAnchorTests : WorldTest
{
    /// <summary>
    /// Two opposite corners suffice for the bounds: 1 by 2 by 4 metres, eight cubic metres.
    /// </summary>
    private static readonly Mesh box = new() { Vertices = [new Vector3(-0.5f, -1, -2), new Vector3(0.5f, 1, 2)] };

    private readonly VFXSpawner pool;

    public EffectAnchorTests()
    {
        pool = new SceneObject("Pool").Add<VFXSpawner>();
    }

    [Fact]
    public void A_body_prefers_the_effect_that_it_brings_along()
    {
        var body = new SceneObject("Body");
        VFXEffect own, tagged;
        // The target is added before its effects and must still find them, so the body is put
        // together within one Build scope.
        using (Lifecycle.Build())
        {
            body.Add<VFXTarget>();
            own = AddEffect(body.AddChild("Glow_VFX"));
            tagged = AddEffect(body.AddChild("Tail").AddChild("Wake"));
            tagged.SceneObject.Add(new VFXTag("OnDash"));
        }
        var anchor = body.Get<VFXTarget>();
        // The template builds nothing, so the effect can only come from the body, by its name.
        Assert.Same(own, anchor.Apply(new Template("Glow_VFX", static _ => { })));
        Assert.Same(anchor, VFXTarget.StaticEffectToTarget[own]);

        anchor.Play("OnDash");
        Assert.True(tagged.IsPlaying);
        anchor.Stop("OnDash");
        Assert.False(tagged.IsPlaying);

        // Another body must not play it.
        var other = new SceneObject("Other").Add<VFXTarget>();
        // The tag changes after the body was set up, so the lookup has to follow the new tag and
        // drop the old one.
        tagged.SceneObject.Get<VFXTag>().Tag = "OnTurn";
        anchor.Play("OnDash");
        other.Play("OnTurn");
        Assert.False(tagged.IsPlaying);
        anchor.Play("OnTurn");
        Assert.True(tagged.IsPlaying);
    }

    [Fact]
    public void A_fighter_of_the_forest_is_found_by_its_health_and_by_its_bite()
    {
        var wolf = Clearing.Start();
        var anchor = wolf.VfxTarget;
        Assert.Equal((anchor, anchor), (VFXTarget.DamageTakerToVfxTarget[wolf.DamageTaker], VFXTarget.DamageDealerToVfxTarget[wolf.DamageDealer]));
        Assert.Equal((wolf.DamageTaker, wolf.DamageDealer), (VFXTarget.VfxTargetToDamageTaker[anchor], VFXTarget.VfxTargetToDamageDealer[anchor]));
        anchor.Destroy();
        // Removal is checked after a frame has passed; a leftover entry would outlive the test, as
        // the dictionaries are static.
        Frames(1);
        Assert.Equal((0, 0), (VFXTarget.VfxTargetToDamageTaker.Count, VFXTarget.DamageDealerToVfxTarget.Count));
    }

    [Fact]
    public void Effects_follow_each_other_at_even_intervals()
    {
        var anchor = new SceneObject("Body").Add<VFXTarget>();
        Template[] templates = [.. new[] { "First", "Second", "Third" }.Select(static name => new Template(name, static root => AddEffect(root)))];
        // Starts fall at 0, 0.2 and 0.4 seconds here and at 0, 0.5 and 1 in the next call. The
        // pool thus holds 2 effects at once, then 3, 4, 5 and 6 at 0.2, 0.4, 0.5 and 1.
        anchor.ApplyMany(anchor, 0.2f, templates);
        anchor.ApplyMany(templates[0], anchor, 3, 0.5f);
        var seen = new List<int>();
        for (int i = 0; i < 80; i++)
        {
            seen.Add(pool.Transform.Children.Count);
            Frames(1);
        }
        Assert.Equal([2, 3, 4, 5, 6], seen.Distinct());
        // The index of the first frame with a given count, divided by 60, is its time in seconds.
        Assert.Equal([0.2f, 0.4f, 0.5f, 1], new[] { 3, 4, 5, 6 }.Select(count => MathF.Round(seen.IndexOf(count) / 60f, 1)));
    }

    [Theory]
    [InlineData(LocationJoint.BoundBoxCenter, 0, 0, 0)]
    [InlineData(LocationJoint.Collision, 0, 0, -1.8f)]
    [InlineData(LocationJoint.Above, 0, 1.3f, 0)]
    public void It_is_placed_by_the_body_that_wears_it(LocationJoint joint, float x, float y, float z)
    {
        var target = AddBody(new Vector3(10, 5, 0));
        // Seven metres towards negative Z and three higher. The collision point therefore lies
        // near the face at -2, and the effect looks along negative Z without tilting upwards.
        var sender = AddBody(new Vector3(10, 8, -7));
        var effect = target.Apply(new Template("Effect", root =>
        {
            AddEffect(root);
            var settings = root.Get<VFXEffect>();
            (settings.changeLocationByTarget, settings.locationJoint, settings.aboveOffset) = (true, joint, 0.3f);
            (settings.useSpecialRotation, settings.specialRotation) = (true, SpecialRotation.LookAtSenderHorizon);
            (settings.changeScale, settings.scaleType) = (true, ScaleType.Volume);
        }), sender)!;
        var place = effect.Transform.Position - target.Transform.Position;
        // Above means half the height plus aboveOffset: 1 + 0.3 = 1.3.
        Assert.Equal((x, y, z), (MathF.Round(place.X, 3), MathF.Round(place.Y, 3), MathF.Round(place.Z, 3)));
        Assert.InRange(effect.Transform.Forward.Z, -1.001f, -0.999f);
        // Eight cubic metres are four times as much as it is made for.
        Assert.Equal(2, effect.Transform.Scale.X, 3);
    }

    [Fact]
    public void It_comes_back_as_it_was_from_a_body_of_another_size()
    {
        var target = AddBody(new Vector3(3, 0, 0));
        // A small body that also turns while wearing the effect would leave its scale and rotation
        // on it if they were not reset.
        target.Transform.LocalScale = new Vector3(0.4f);
        var effect = target.Apply(new Template("Effect", static root =>
        {
            AddEffect(root);
            var settings = root.Get<VFXEffect>();
            (settings.changeLocationByTarget, settings.changeScale, settings.scaleType) = (true, true, ScaleType.Volume);
        }))!;
        Assert.True(effect.Transform.IsWithin(target.Transform));
        target.Transform.Rotation = Angles.FromEuler(10, 20);
        effect.Stop();
        Assert.Same(pool.Transform, effect.Transform.Parent);
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (effect.Transform.LocalPosition, effect.Transform.LocalRotation));
        // Compared to four digits because the scale has been through 0.4 and back.
        Assert.Equal(1, effect.Transform.Scale.X, 4);
    }

    [Fact]
    public void Another_skin_brings_other_effects()
    {
        var body = new SceneObject("Body");
        SceneObject oldSkin, newSkin;
        using (Lifecycle.Build())
        {
            body.Add<VFXTarget>();
            oldSkin = body.AddChild("Old");
            oldSkin.AddChild("Mesh").Add(new MeshRenderer { Mesh = box });
            // Inactive at first, so the target must settle on the old skin.
            newSkin = body.AddChild("New", active: false);
            newSkin.AddChild("Mesh").Add(new MeshRenderer { Mesh = box });
            AddEffect(newSkin.AddChild("Glow_VFX"));
        }
        var anchor = body.Get<VFXTarget>();
        Assert.Same(oldSkin.Transform, anchor.RootPivot.Parent);
        // Destroyed at once and not at the end of the frame, so the two skins are never active
        // together.
        oldSkin.DestroyNow();
        newSkin.SetActive(true);
        // The target gets a frame to notice the change and move its pivot.
        Frames(1);
        Assert.Same(newSkin.Transform, anchor.RootPivot.Parent);
        Assert.Same(newSkin.FindInChildren<VFXEffect>(), anchor.Apply(new Template("Glow_VFX", static _ => { })));
    }

    private static VFXTarget AddBody(Vector3 place)
    {
        var body = new SceneObject("Body") { Transform = { Position = place } };
        using (Lifecycle.Build())
        {
            // The mesh lies two levels down, so the bounds must be gathered from deeper than the
            // direct children.
            body.AddChild("Middle").AddChild("Skin").Add(new MeshRenderer { Mesh = box });
            // The scope closes before the caller receives the target, so the body is complete by
            // then.
            return body.Add<VFXTarget>();
        }
    }

    private static VFXEffect AddEffect(SceneObject root)
    {
        root.AddChild("Sparks").Add(EffectTests.Endless());
        return root.Add<VFXEffect>();
    }
}
