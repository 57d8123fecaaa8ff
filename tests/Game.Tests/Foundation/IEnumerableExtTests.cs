/*
 * Checks choosing from collections: the greatest and smallest by a key, weighted and plain draws,
 * shuffling, and the order of enumeration values. The weighted test replaces chance by FixedDraw,
 * which returns the number of the row, so the element drawn can be predicted.
 */
using System.Linq;

namespace Shoalkin.Game.Tests.Foundation;

public class IEnumerableExtTests : WorldTest
{
    [Fact]
    public void The_earliest_of_equals_is_the_greatest_or_smallest()
    {
        (string Name, int Size)[] fish = [("a", 3), ("b", 5), ("c", 5), ("d", 3)];

        Assert.Equal("b", fish.Max(one => one.Size).Name);
        Assert.Equal("a", fish.Min(one => one.Size).Name);
        Assert.Equal("d", fish.Min(one => one.Size, one => one.Name != "a").Name);
        Assert.Equal(default, fish.Min(one => one.Size, _ => false));
        // A single element still has to pass the filter.
        Assert.Equal(default, fish[..1].Max(one => one.Size, _ => false));
        Assert.Null(Array.Empty<string>().Max(name => name.Length));
    }

    [Fact]
    public void Anything_alive_beats_what_is_destroyed()
    {
        var (gone, alive) = (new SceneObject("Gone"), new SceneObject("Alive"));
        gone.DestroyNow();

        // The destroyed object has the better score in both calls, so going by the score alone
        // would pick it.
        Assert.Same(alive, new[] { gone, alive }.Max(one => one == gone ? 9 : 1));
        Assert.Same(alive, new[] { gone, alive }.Min(one => one == gone ? 1 : 9));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.1, 1)]
    [InlineData(0.4, 1)]
    [InlineData(0.41, 3)]
    [InlineData(0.99, 3)]
    public void A_weighted_draw_gives_each_element_its_share(double draw, int expected)
    {
        // Of a total of 5 the second element owns 2 and the last 3.
        float[] weights = [0, 2, -4, 3];
        int[] places = [0, 1, 2, 3];

        // The draw is scaled by the total: 0.4 * 5 = 2 still belongs to the second element, 0.41 *
        // 5 = 2.05 to the last. A draw of exactly 0 falls on the first, though it weighs nothing,
        // and -4 counts as 0.
        Assert.Equal(expected, places.Random(place => weights[place], new FixedDraw(draw)));
    }

    [Fact]
    public void Without_any_weight_the_first_is_drawn_and_without_any_element_none()
    {
        Assert.Equal(7, new[] { 7, 8 }.Random(_ => 0));
        Assert.Null(new HashSet<string>().Random(_ => 1));
        Assert.Null(new HashSet<string>().Random());
        // An empty array gives 0 as well, which is no usable index there, so a caller has to check
        // the length.
        Assert.Equal(0, Array.Empty<string>().RandomIndex(_ => 1));
    }

    [Fact]
    public void Shuffling_keeps_every_element()
    {
        int[] numbers = [1, 2, 3, 4, 5, 6, 7, 8];
        numbers.Shuffle();
        Assert.NotEqual([1, 2, 3, 4, 5, 6, 7, 8], numbers);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], numbers.Order());
    }

    [Fact]
    public void Values_of_an_enumeration_come_in_rising_order() =>
        Assert.Equal([Depth.Deep, Depth.Surface, Depth.Air], EnumUtils.GetValues<Depth>());

    private enum Depth
    {
        Surface = 0,
        Air = 1,
        /// <summary>
        /// Enum.GetValues sorts by the unsigned bits and would put -1 last, so this value shows
        /// that the order is by signed number.
        /// </summary>
        Deep = -1,
    }

    private sealed class FixedDraw(double draw) : Random
    {
        public override double NextDouble() => draw;
    }
}
