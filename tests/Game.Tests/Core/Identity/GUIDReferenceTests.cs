/*
 * Checks that GUIDReferenceSystem finds objects and their components by the identifier in a
 * GUIDReferenceTag, and forgets them once they are destroyed.
 */
namespace Shoalkin.Game.Tests;

public class GUIDReferenceTests : WorldTest
{
    private const string Text = "0c4f6c1e-5d0e-4e0b-9a59-3f1f4a5b6c7d";

    [Fact]
    public void A_tagged_object_is_found_until_it_is_destroyed()
    {
        var shell = new SceneObject("shell");
        shell.AddChild("pearl").Add<SphereCollider>();
        // The identifier is set before the tag is added, so the tag already has it when it joins
        // the object.
        shell.Add(new GUIDReferenceTag { serializedGUID = Text });

        var guid = Guid.Parse(Text);
        var system = GUIDReferenceSystem.Instance;
        Assert.Same(shell, system.GetObject(guid));
        // The collider sits on the child, so the search must go below the tagged object.
        Assert.Equal("pearl", system.GetComponent<SphereCollider>(guid)?.Name);
        Assert.Null(system.GetComponent<BoxCollider>(guid));
        Assert.Null(system.GetObject(Guid.NewGuid()));

        shell.DestroyNow();
        Assert.Null(system.GetObject(guid));
        Assert.Null(system.GetComponent<SphereCollider>(guid));
    }

    [Fact]
    public void A_tag_without_identifier_gets_a_new_one()
    {
        var tag = new SceneObject("shell").Add<GUIDReferenceTag>();
        tag.Reset();
        Assert.NotEqual(Guid.Empty, tag.GUID);
        // Looks the object up by the text, which shows that Reset has both written the new
        // identifier down and registered it.
        Assert.Same(tag.SceneObject, GUIDReferenceSystem.Instance.GetObject(Guid.Parse(tag.serializedGUID)));
    }
}
