/*
 * Checks buying, wearing and loading skins in a field with a player. Skins are compared through
 * the id kept by the manager and through Worn, the name of the animator the player really shows.
 * The two can differ when a saved skin no longer exists.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class SkinTests : WorldTest
{
    private static SkinManager Skins => SkinManager.Required;

    private static string Worn => PlayerSpawner.Player!.EngineAnimator.Name;

    [Fact]
    public void Whoever_buys_a_skin_can_wear_it_with_the_family()
    {
        Start();
        var (first, second) = (Skins.Skins[0], Skins.Skins[1]);
        Assert.Equal((first.Id, first.Id), (Skins.playerSkinId, Worn));
        // The skin is given a talent before it is worn, to show that wearing raises it to level 1
        // and taking the skin off returns it to 0.
        ProjectContext.Container!.Inject(second.SceneObject.Add<Talent>());

        // Not bought yet, so the request changes nothing.
        Skins.SetSkinForAll(second);
        Assert.Equal(first.Id, Worn);

        var wallet = ProjectContext.Container!.Resolve<CurrencySystemModel>();
        wallet.AddCurrency(ResourceType.Coin, second.price, ResourceOrigin.Quest);
        Skins.BuySkin(second);
        Assert.Equal((true, 0), (second.IsAcquired, wallet.CurCoins));
        Assert.Equal(second.ExpBonus, PlayerSpawner.Player!.PlayerModel.progress.curXp);
        Skins.SetSkinForAll(second);
        Frames(1);
        Assert.Equal(second.Id, Worn);
        Assert.Equal(1, second.Talent!.CurLevel);
        Assert.All(PlayerSpawner.Player!.PlayerModel.family.members, member => Assert.Equal(second.Id, member.skinId));
        // The old look must be gone and not merely covered by the new one.
        Assert.Single(PlayerSpawner.Player.GraphicGo.Transform.Children);

        Skins.SetSkinForAll(first);
        Assert.Equal(0, second.Talent.CurLevel);
    }

    [Fact]
    public void A_saved_skin_that_is_gone_gives_way_to_the_first()
    {
        Start();
        var second = Skins.Skins[1];
        // Written straight into the saved fields, as a loaded save would do. Load then reports the
        // end of loading, which makes the player change its look.
        Skins.acquiredSkinIds.Add(second.Id);
        Skins.playerSkinId = second.Id;
        Load();
        Assert.Equal(second.Id, Worn);

        Skins.playerSkinId = "Wolf";
        Skins.acquiredSkinIds.Add("Wolf");
        Load();
        Assert.Equal(Skins.Skins[0].Id, Worn);
        // The unknown id is kept although the first skin is shown.
        Assert.Equal("Wolf", Skins.playerSkinId);
        Assert.Same(Skins.DefaultSkin, Skins.FindSkin("Wolf"));
    }

    /// <summary>
    /// The price is rounded to the nearest 50, so 120 gives 100 and 130 gives 150. A price of 20
    /// would round to 0 but gives 50, the least for a skin that costs anything.
    /// </summary>
    [Theory]
    [InlineData(200, 200)]
    [InlineData(120, 100)]
    [InlineData(130, 150)]
    [InlineData(20, 50)]
    [InlineData(0, 0)]
    public void Dear_skins_bring_more_experience(int price, int experience) => Assert.Equal(experience, new SkinManager().GetExpBonus(price));

    /// <summary>As after a load from the cloud in the middle of a game.</summary>
    private static void Load()
    {
        ((ISaveFront)SaveManager.Required).Tell(SaveNews.LoadEnded, SaveStorage.Cloud, success: true);
        Frames(1);
    }

    private static void Start() => Field.Start(100, PlayerBody.AddSpawner);
}
