/*
 * Checks that the menu shows a group of wolves as large as the family, and swaps it for a single
 * wolf while coats are browsed. The family's saved data and the coat manager's flag drive the
 * spawner, which picks among groups built by hand here. Stages are registered while the field
 * starts, and the spawner is switched on once its groups exist.
 */
using System.Linq;
using static Shoalkin.Game.Tests.OlderEvents;

namespace Shoalkin.Game.Tests;

public class MenuFamilyTests : WorldTest
{
    [Fact]
    public void The_menu_shows_as_many_as_the_family_has()
    {
        Field.Start(50, static () =>
        {
            var stages = Scenes.FindFirst<FamilyManager_Legacy>()!.SceneObject;
            stages.AddChild("Cub").Add(new FamilyMemberScheme_Legacy { id = FamilyMemberScheme_Legacy.Id.ChildStartStage, scale = 0.5f });
            stages.AddChild("Spouse").Add(new FamilyMemberScheme_Legacy { id = FamilyMemberScheme_Legacy.Id.Spouse, scale = 1 });
        });
        var family = FamilyManager_Legacy.Required.familySaveData;
        family.Add(new() { schemeId = FamilyMemberScheme_Legacy.Id.Spouse });
        // Stays inactive while it is being built, so that the spawner does not begin before its
        // groups and its mirror wolf are there.
        var root = new SceneObject("Family", active: false);
        foreach (int size in (ReadOnlySpan<int>)[3, 2])
        {
            var group = root.AddChild($"{size}");
            for (int i = 0; i < size; i++) { AddWolf(group); }
        }
        var menu = root.Add(new MenuFamilySpawner { BrowsedSkinCharacter = AddWolf(new SceneObject("Mirror")) });
        root.SetActive(true);
        Frames(1);
        // One family member and the player's own wolf make two, so the group of 2 is taken
        // although the group of 3 comes first. The player's wolf has no family data, hence the
        // null.
        Assert.Equal([null, family[0]], menu.CurActiveWolfs.Select(static wolf => wolf.FamilyMemberData));

        family.Add(new() { schemeId = FamilyMemberScheme_Legacy.Id.ChildStartStage });
        Raise<FamilyManager_Legacy>("FamilyMemberAdded", null, new FamilyManager_Legacy.FamilyMemberAddedEventArgs(family[1]));
        // The newcomer makes three; as a cub it has its adult body off and takes the scale 0.5
        // from its stage.
        Assert.Equal([true, true, false], menu.CurActiveWolfs.Select(static wolf => wolf.WolfAdultGO.IsActive));
        Assert.Equal(0.5f, menu.CurActiveWolfs[2].Transform.LocalScale.X);

        SkinManager_Legacy.Required.IsBrowsingSkins = true;
        Assert.Equal((0, true), (menu.CurActiveWolfs.Count, menu.BrowsedSkinCharacter.IsSpawned));
        SkinManager_Legacy.Required.IsBrowsingSkins = false;
        Assert.Equal((3, false), (menu.CurActiveWolfs.Count, menu.BrowsedSkinCharacter.IsSpawned));

        static MenuWolf AddWolf(SceneObject group)
        {
            var wolf = group.AddChild("Wolf");
            return wolf.Add(new MenuWolf { WolfAdultGO = wolf.AddChild("Adult"), WolfCubGO = wolf.AddChild("Cub") });
        }
    }
}
