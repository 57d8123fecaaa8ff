/*
 * Checks the list of scene names: sorted, grouped by first word, with dots where that word alone
 * is no scene.
 */
namespace Shoalkin.Desktop.Tests;

public class SceneNamesTests
{
    [Fact]
    public void Those_with_the_same_first_word_share_a_line() => Assert.Equal(
        "\n  coins\n  forest... -map -map-russian\n  turtle -face -moves1",
        SceneNames.Describe(["turtle", "turtle-face", "forest-map", "coins", "turtle-moves1", "forest-map-russian"]));
}
