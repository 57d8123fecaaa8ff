/*
 * Checks what a player may do with and without an account on the social platform. A
 * ForeignPlatform stands in for the real services from the constructor on, and the tests flip its
 * IsSignedIn to play success or failure, then let frames pass before they look at the buttons.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class SignButtonTests : MenuTest
{
    private readonly ForeignPlatform platform = new();

    public SignButtonTests() => SocialPlatformManager.Required.Services = platform;

    private static T Find<T>() where T : Component => Scenes.FindFirst<T>(inactive: true)!;

    /// <summary>
    /// Lets 21 frames of 0.1 pass, 2.1 seconds in all, after which an attempt has been decided.
    /// </summary>
    private static void EndAttempt() => Frames(21, 0.1f);

    [Fact]
    public void Signing_in_is_offered_until_it_worked_or_the_game_has_begun()
    {
        var button = Find<SignInButton>();
        int attempts = 0;
        SocialPlatformManager.Authenticating += () => attempts++;
        button.SignIn();
        // Pressed again while the first attempt still runs, which must not start a second.
        button.SignIn();
        Assert.Equal(1, attempts);
        EndAttempt();
        Assert.True(button.SceneObject.IsActive);

        button.SignIn();
        platform.IsSignedIn = true;
        EndAttempt();
        Assert.False(button.SceneObject.IsActive);

        platform.IsSignedIn = false;
        // From here on the game has begun, so even a failed attempt must not bring the button
        // back.
        Input.OnStartGamePressed();
        Frames(10);
        button.SignIn();
        EndAttempt();
        Assert.False(button.SceneObject.IsActiveSelf);
    }

    [Fact]
    public void A_game_goes_to_the_cloud_only_from_somebody_who_has_one()
    {
        SettingsWindow.Required.Open();
        Frames(2);
        var save = Find<CloudSaveButton>();
        var place = save.Button.Rectangle.ScreenRect.Center;
        Pointers.Tap(place);
        Frames(2);
        // Without an account the tap reaches a button that is not shown, and nothing may be
        // written.
        Assert.Equal((0f, 0), (save.CanvasGroup.Alpha, platform.Writes));

        platform.IsSignedIn = true;
        Frames(1);
        Pointers.Tap(place);
        Frames(2);
        Assert.Equal((1f, 1), (save.CanvasGroup.Alpha, platform.Writes));
        Frames(2);
        Assert.True(SettingsWindow.Required.IsOpened);
    }
}
