/*
 * Checks that the managers of the older generation keep their values over a restart, and that its
 * purse and its advertisement timers count correctly. For the restart, reflection fills the saved
 * members with samples, and their JSON text is compared before and after. SavedMembers looks the
 * managers up anew on each pass, so the same query reads the old objects first and the restarted
 * ones later. The purse is tested alone as well as behind a panel in a running game.
 */
using System.Linq;
using System.Reflection;
using Newtonsoft.Json;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class OlderManagersTests : SavedGameTest
{
    private static List<ISaveable> OlderManagers =>
        Managers.Required.Transform.Children.Single(child => child.SceneObject.Name == "Older generation").SceneObject.FindAllInChildren<ISaveable>();

    [Fact]
    public void What_the_older_generation_saved_is_there_after_a_restart()
    {
        Start();
        // Their clocks stand still meanwhile, except for rest: that goes on while the game is closed.
        Time.Scale = 0;
        foreach (var (manager, member) in SavedMembers())
        {
            member.Set(manager, Sample(member.Type));
        }
        // SavedMembers leaves this one out, so it gets its value by hand.
        PlayerManager_Legacy.Required.curRestTime = 7;
        // The query is lazy, so the texts must be put into an array now. Otherwise they would be
        // read from the restarted managers and compared with themselves.
        string[] saved = [.. Contents()];
        // Taken before saving, so that the saved end of the session cannot lie before it.
        var start = DateTime.Now;
        SaveManager.Required.SaveToLocal();

        Restart(static () => Time.Scale = 0);
        Assert.Equal(saved, Contents());
        Assert.InRange(PlayerManager_Legacy.Required.LastSessionEndTime, start, DateTime.Now);
        Assert.InRange(PlayerManager_Legacy.Required.curRestTime, 7, 7 + (DateTime.Now - start).TotalSeconds);
    }

    [Fact]
    public void The_older_purse_counts_what_comes_and_goes()
    {
        var purse = new ResourceManager_Legacy();
        var news = new List<string>();
        ResourceManager_Legacy.ResourceAdded += (_, args) => news.Add($"{args.amount} {args.type} {args.origin}");
        ResourceManager_Legacy.ResourceSpent += (_, args) => news.Add($"{args.amount} {args.type}");
        // The sign of a grant is dropped: -5 is added and reported as 5.
        purse.AddResource(ResourceType.Key, -5, ResourceOrigin.Chest);
        Assert.True(purse.ChechHasResources(ResourceType.Key, 5));
        Assert.False(purse.ChechHasResources(ResourceType.Key, 6));
        purse.SpendResource(ResourceType.Key, 7);
        // Spending does not stop at zero: 5 less 7 is -2. The total of what was ever acquired
        // stays at 5.
        Assert.Equal((-2, 5), (purse._accumulatedResources[ResourceType.Key], purse.AcquiredResourcesTotally[ResourceType.Key]));
        Assert.Equal(["5 Key Chest", "-7 Key"], news);
    }

    [Fact]
    public void A_panel_shows_what_is_in_the_older_purse()
    {
        Start();
        var (keys, coins) = (new Label(), new Label());
        // The scroll has no label, and the panel must put up with that.
        new SceneObject("Panel").Add(new ResourcesPanel { resourcePanels = [new(ResourceType.Key, keys), new(ResourceType.Scroll), new(ResourceType.Coin, coins)] }).OnInitializeUI();
        Assert.Equal(("0", "0"), (keys.Text, coins.Text));
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 7, ResourceOrigin.Chest);
        Assert.Equal(("7", "0"), (keys.Text, coins.Text));
    }

    [Fact]
    public void Advertisements_and_cheering_up_take_their_time()
    {
        Start();
        var ads = AdManager_Legacy.Required;
        Assert.Equal(300, ads.skippableAdCooldownTimer, 0.1f);
        Assert.Equal(0, ads.cheerUpCooldownTimer);
        Input.InvokeCheeredUp(this);
        Frames(60);
        Assert.Equal(299, ads.skippableAdCooldownTimer, 0.1f);
        // One second has passed since the cheering up, so the timer began at 2400.
        Assert.Equal(2399, ads.cheerUpCooldownTimer, 0.1f);

        // The cooldown changes while its timer runs. Once the empty remote settings have been
        // loaded, the timer stands at 600, which is 10 times 60, and the other timer goes on from
        // 299.
        ads.cheerUpCooldown = 10;
        Application.Data.WriteText(LocalOnlineServices.FileName, "{}");
        var loader = new SceneObject("Remote").Add<RemoteSettingsLoader>();
        loader.Construct(new LocalOnlineServices());
        loader.Initialize();
        Frames(2);
        Assert.Equal((299, 600), (MathF.Round(ads.skippableAdCooldownTimer), MathF.Round(ads.cheerUpCooldownTimer)));
    }

    /// <summary>
    /// The two members left out move on with the clock, so they would not be equal after a restart.
    /// The test checks them by range.
    /// </summary>
    private static IEnumerable<(ISaveable Manager, SavedMember Member)> SavedMembers() =>
        from manager in OlderManagers
        from member in SavedMember.Of(manager.GetType())
        where member.Name is not (nameof(PlayerManager_Legacy.LastSessionEndTime) or nameof(PlayerManager_Legacy.curRestTime))
        select (manager, member);

    /// <summary>
    /// As JSON, collections are compared by what they hold, and the names tell which member
    /// differs.
    /// </summary>
    private static IEnumerable<string> Contents() =>
        SavedMembers().Select(saved => $"{saved.Manager.GetType().Name}.{saved.Member.Name} {JsonConvert.SerializeObject(saved.Member.Get(saved.Manager))}");

    /// <summary>Something that no manager begins with. Collections get one element.</summary>
    private static object Sample(Type type)
    {
        if (type == typeof(string)) { return "pearl"; }
        if (type == typeof(bool)) { return true; }
        if (type == typeof(DateTime)) { return new DateTime(2020, 5, 17, 12, 30, 0); }
        // The second value, as the first is usually the default. An enum with a single value would
        // throw here.
        if (type.IsEnum) { return Enum.GetValues(type).GetValue(1)!; }
        if (type.IsPrimitive) { return Convert.ChangeType(7, type); }

        // Type arguments are sampled first: a dictionary from string to int gets "pearl" and 7,
        // which go to Add as key and value. A tuple takes them in its constructor.
        var parts = type.GenericTypeArguments.Select(Sample).ToArray();
        if (type.FullName!.StartsWith("System.ValueTuple", StringComparison.Ordinal)) { return Activator.CreateInstance(type, parts)!; }
        object made = Activator.CreateInstance(type)!;
        // A queue has no Add, so Enqueue is tried first. A type without type arguments gets its
        // public fields filled by the same rules, so it must not contain itself.
        if (parts.Length > 0) { (type.GetMethod("Enqueue") ?? type.GetMethod("Add"))!.Invoke(made, parts); }
        else { Array.ForEach(type.GetFields(BindingFlags.Instance | BindingFlags.Public), field => field.SetValue(made, Sample(field.FieldType))); }
        return made;
    }
}
