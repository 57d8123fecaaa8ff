using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class ForestMenuTests : WorldTest
{
    private static SkinManager_Legacy Coats => SkinManager_Legacy.Instance;

    private static Material WolfMaterial => Clearing.Wolf.MeshRenderer!.Material;

    [Fact]
    public void The_pack_rests_in_the_menu_and_a_coat_bought_there_is_worn_in_the_forest()
    {
        Clearing.Start(fill: ForestLife.AddSpawners);
        FamilyManager_Legacy.Instance.MakeChild();
        var ownMaterial = WolfMaterial;
        Press(KeyCode.Escape);
        Frames(10);
        Assert.Equal((true, true, 0f), (MenuWindow_Legacy.Instance.IsOpened, SceneChanger.Instance.CurActiveScene.IsMenuScene, Time.Scale));
        var pack = MenuFamilySpawner.Instance.CurActiveWolfs;
        Assert.Equal([true, true, false], pack.Select(static wolf => wolf.WolfAdultGO.IsActive));

        ResourceManager_Legacy.Instance.AddResource(ResourceType.Coin, Coats.Skins[1].price, ResourceOrigin.Other);
        Press(KeyCode.D1);
        Assert.True(MenuFamilySpawner.Instance.BrowsedSkinCharacter.IsSpawned);
        Press(KeyCode.Right);
        var shown = MenuFamilySpawner.Instance.BrowsedSkinCharacter.WolfAdultGO.FindInChildren<SkinnedMeshRenderer>()!.Material;
        Assert.NotEqual(ownMaterial, shown);
        Press(KeyCode.Enter);
        Assert.Equal((Coats.Skins[1].Id, 0), (Coats.playerSkinId, ResourceManager_Legacy.Instance._accumulatedResources[ResourceType.Coin]));

        Press(KeyCode.Escape);
        Press(KeyCode.Escape);
        Frames(10);
        Assert.Equal((true, 1f, shown), (GameWindow_Legacy.Instance.IsOpened, Time.Scale, WolfMaterial));
        Assert.Equal(shown, FamilySpawner_Legacy.Instance.SpawnedSpouse!.MeshRenderer.Material);

        // The menu makes room for one more while nobody sees it.
        FamilyManager_Legacy.Instance.AddExperience(10_000, FamilyManager_Legacy.Instance.GrowingChild!);
        FamilyManager_Legacy.Instance.MakeChild();
        Press(KeyCode.Escape);
        Frames(10);
        pack = MenuFamilySpawner.Instance.CurActiveWolfs;
        Assert.Equal((4, shown, shown), (pack.Count, CoatOf(pack[0]), CoatOf(pack[1])));

        static Material CoatOf(MenuWolf wolf) => wolf.WolfAdultGO.FindInChildren<SkinnedMeshRenderer>()!.Material;
    }

    [Fact]
    public void Dusk_falls_behind_the_menu_when_cheerfulness_is_spent()
    {
        Clearing.Start();
        Press(KeyCode.Escape);
        Frames(10);
        var dusk = Scenes.FindFirst<MenuBack>(inactive: true)!.NoCheerfulGradientGO;
        Assert.False(dusk.IsActive);
        CheerfulBuff.Instance!.TurnOff();
        Assert.True(dusk.IsActive);
        PlayerManager_Legacy.Instance.Level = PlayerManager_Legacy.Instance.endLevel;
        Assert.False(dusk.IsActive);
    }
}
