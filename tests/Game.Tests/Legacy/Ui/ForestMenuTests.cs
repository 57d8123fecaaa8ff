/*
 * Checks the menu as the player meets it: the pack resting there, coats bought with coins, the
 * wolf's look towards the camera and the dusk behind it. Each test starts a clearing and opens the
 * menu with Escape, which stops the game's time while frames still run. The state is then read
 * from the menu's own wolves, which are other objects than those in the forest, so a coat has to
 * reach both.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class ForestMenuTests : WorldTest
{
    private static SkinManager_Legacy Coats => SkinManager_Legacy.Required;

    /// <summary>
    /// Looked up anew at each use, so it gives the material worn now; the first test keeps the old
    /// one before buying.
    /// </summary>
    private static Material WolfMaterial => Clearing.Wolf.MeshRenderer!.Material;

    [Fact]
    public void The_pack_rests_in_the_menu_and_a_coat_bought_there_is_worn_in_the_forest()
    {
        Clearing.Start(fill: ForestLife.AddSpawners);
        FamilyManager_Legacy.Required.MakeChild();
        var ownMaterial = WolfMaterial;
        Press(KeyCode.Escape);
        Frames(10);
        Assert.Equal((true, true, 0f), (MenuWindow_Legacy.Required.IsOpened, SceneChanger.Required.CurActiveScene.IsMenuScene, Time.Scale));
        var pack = MenuFamilySpawner.Required.CurActiveWolfs;
        // The player, its mate and the new cub: the cub's place is there, but its adult figure is
        // switched off.
        Assert.Equal([true, true, false], pack.Select(static wolf => wolf.WolfAdultGO.IsActive));

        // Exactly the price, so that nothing left afterwards proves that it was paid in full.
        ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, Coats.Skins[1].price, ResourceOrigin.Other);
        Press(KeyCode.D1);
        Assert.True(MenuFamilySpawner.Required.BrowsedSkinCharacter.IsSpawned);
        Press(KeyCode.Right);
        var shown = MenuFamilySpawner.Required.BrowsedSkinCharacter.WolfAdultGO.FindInChildren<SkinnedMeshRenderer>()!.Material;
        Assert.NotEqual(ownMaterial, shown);
        Press(KeyCode.Enter);
        Assert.Equal((Coats.Skins[1].Id, 0), (Coats.playerSkinId, ResourceManager_Legacy.Required._accumulatedResources[ResourceType.Coin]));

        // The first leaves the choice of coats, the second the menu.
        Press(KeyCode.Escape);
        Press(KeyCode.Escape);
        Frames(10);
        // The player's own coat has a light along its edge.
        Assert.Equal((true, 1f, shown.Texture), (GameWindow_Legacy.Required.IsOpened, Time.Scale, WolfMaterial.Texture));
        Assert.Equal(shown.Texture, FamilySpawner_Legacy.Required.SpawnedSpouse!.MeshRenderer.Material.Texture);

        // The menu makes room for one more while nobody sees it.
        FamilyManager_Legacy.Required.AddExperience(10_000, FamilyManager_Legacy.Required.GrowingChild!);
        FamilyManager_Legacy.Required.MakeChild();
        Press(KeyCode.Escape);
        Frames(10);
        pack = MenuFamilySpawner.Required.CurActiveWolfs;
        Assert.Equal((4, shown, shown), (pack.Count, CoatOf(pack[0]), CoatOf(pack[1])));
        // The state's name is the number of the pose. The fourth wolf is the new cub and is left
        // out.
        Assert.Equal(pack[..3].Select(static wolf => (int)wolf.adultAwakeAnimation), pack[..3].Select(PoseOf));

        static int PoseOf(MenuWolf wolf) => int.Parse(wolf.WolfAdultGO.FindInChildren<Animator>()!.CurrentState.State!.Name, System.Globalization.CultureInfo.InvariantCulture);
        static Material CoatOf(MenuWolf wolf) => wolf.WolfAdultGO.FindInChildren<SkinnedMeshRenderer>()!.Material;
    }

    [Fact]
    public void The_wolf_in_the_menu_looks_at_whoever_opens_it()
    {
        Clearing.Start();
        for (int visit = 0; visit < 2; visit++)
        {
            Press(KeyCode.Escape);
            Frames(90);
            var wolf = MenuFamilySpawner.Required.CurActiveWolfs[0].WolfAdultGO.FindInChildren<Beast>()!;
            // Bone first, then renderer: the product takes points from the head's own space into
            // the world.
            var head = wolf.Renderer.BoneMatrices[wolf.Renderer.Skeleton!.IndexOf("Head")] * wolf.Renderer.Matrix;
            var way = Camera.Main!.Transform.Position - Vector3.Transform(wolf.Mouth.LocalPosition, head);
            // Without height only the turn to the side counts, and it may miss the camera by 12
            // degrees.
            Assert.InRange(Angles.Between(Vector3.TransformNormal(Vector3.UnitZ, head) with { Y = 0 }, way with { Y = 0 }), 0, 12);
            Press(KeyCode.Escape);
            Frames(10);
        }
    }

    [Fact]
    public void Dusk_falls_behind_the_menu_when_cheerfulness_is_spent()
    {
        Clearing.Start();
        Press(KeyCode.Escape);
        Frames(10);
        var dusk = Scenes.FindFirst<MenuBack>(inactive: true)!.NoCheerfulGradientGO;
        Assert.False(dusk.IsActive);
        CheerfulBuff.Required.TurnOff();
        Assert.True(dusk.IsActive);
        // At the last level the dusk lifts although the buff is still off. No frame runs between
        // these steps, so each change must show at once.
        PlayerManager_Legacy.Required.Level = PlayerManager_Legacy.Required.endLevel;
        Assert.False(dusk.IsActive);
    }
}
