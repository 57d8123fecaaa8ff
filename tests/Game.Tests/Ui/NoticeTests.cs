/*
 * Checks the short notices of coins and experience by reading their texts in order from the
 * spawner's children. Gains are reported through the game's own models, and frames pass for the
 * numbers to count up and the notices to go.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

public class NoticeTests : ScreenTest
{
    private static string[] Texts =>
    [
        .. Find<NoticeSpawner>().SceneObject.FindAllInChildren<Notice>()
            .Select(static notice => notice is NumberNotice number ? number.CountText.Text : notice.Name),
    ];

    [Fact]
    public void Coins_for_the_same_reason_add_up()
    {
        AddCoins(50);
        AddCoins(1);
        // The number starts at 1 and runs up to the sum: 50 + 1 + 9 ends at 60 in the same notice.
        Assert.Equal(["+1"], Texts);
        Frames(30);
        Assert.InRange(int.Parse(Texts[0]), 2, 50);
        AddCoins(9);
        Frames(70);
        Assert.Equal(["+60"], Texts);

        AddCoins(1, ResourceOrigin.Quest);
        AddXp(10.7f, 0);
        AddCoins(0, ResourceOrigin.Quest);
        // Experience and bonus are added and cut to a whole number: 10.7 + 3.2 = 13.9 shows as
        // +13. Unlike coins, the two gains stay apart.
        AddXp(10.7f, 3.2f);
        Assert.Equal(["+60", "+1", "+10", "0", "+13"], Texts);
    }

    [Fact]
    public void The_oldest_make_room_and_all_go_in_the_end()
    {
        // There is room for five, so the sixth pushes out +1.
        for (int i = 1; i <= 6; i++)
        {
            AddXp(i, 0);
        }
        Assert.Equal(["+2", "+3", "+4", "+5", "+6"], Texts);
        Frames(170);
        Assert.Equal(5, Texts.Length);
        Frames(15);
        Assert.Empty(Texts);
        AddXp(7, 0);
        Assert.Equal(["+7"], Texts);
    }

    private static void AddCoins(int amount, ResourceOrigin origin = ResourceOrigin.Forest) =>
        Model.currencySystem.AddCurrency(ResourceType.Coin, amount, origin);

    private static void AddXp(float xp, float bonus) => Player.progress.NotifyXpGained(xp, bonus, 0, XpOrigin.Food);
}
