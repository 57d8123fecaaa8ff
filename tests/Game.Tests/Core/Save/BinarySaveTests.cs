/*
 * Tests the binary save from the managers' marked members to bytes and back. SavedManagers gathers
 * the values into nested dictionaries, BinarySave writes and reads these, and ApplyLoadedData puts
 * them into managers that may be fresh or prefilled. Besides the full round trip, the tests read
 * the bytes with the platform's own decoder, load a stored file of the former serializer, and feed
 * in values that do not fit. Example and Text at the end supply values for any saved type and
 * compare them by content.
 */
using System.Collections;
using System.Formats.Nrbf;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Shoalkin.Game.Tests;

public class BinarySaveTests : WorldTest
{
    [Fact]
    public void Whatever_any_manager_saves_comes_back()
    {
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Message);
        // Managers are found by reflection, so a new one is covered without a change here. It
        // needs a parameterless constructor, and the types of its saved members must be ones that
        // Example can build.
        var types = typeof(SaveManager).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(ISaveable)) && !type.IsAbstract).ToList();
        List<ISaveable> New() => [.. types.Select(type => (ISaveable)Activator.CreateInstance(type)!)];
        var (played, loaded) = (New(), New());
        int count = 0;
        foreach (var manager in played)
        {
            foreach (var member in SavedMember.Of(manager.GetType()))
            {
                // The running number gives neighbouring members different values, so that two
                // members swapped on the way would show.
                member.Set(manager, Example(member.Type, ++count));
            }
        }

        byte[] file = BinarySave.Write(new SavedManagers(played).GetDataForSave(gameTime: 7));
        new SavedManagers(loaded).ApplyLoadedData(BinarySave.Read(file));

        for (int i = 0; i < types.Count; i++)
        {
            foreach (var member in SavedMember.Of(types[i]))
            {
                // Both lists were made from the same types in the same order, so one index names
                // the same manager in each.
                Assert.Equal(Text(member.Get(played[i])), Text(member.Get(loaded[i])));
            }
        }
        // Guards against a search that finds too little and would let the comparisons pass with
        // hardly any work.
        Assert.True(count > 70);
        Assert.Empty(errors);
    }

    [Fact]
    public void Other_readers_of_the_format_find_the_values_by_name()
    {
        var settings = new SettingsManager { musicVolume = 0.25f, curJoystickType = JoystickType.Fixed };
        byte[] file = BinarySave.Write(new SavedManagers([settings]).GetDataForSave(gameTime: 7));

        // The last 32 bytes are cut off before the platform's decoder gets the rest.
        var root = Entries(NrbfDecoder.DecodeClassRecord(new MemoryStream(file[..^32])));
        Assert.Equal(7f, root["GAME_TIME"]);
        var saved = Entries((ClassRecord)root["SettingsManager"]!);
        Assert.Equal(0.25f, saved["musicVolume"]);
        // An enum is stored as a record under its type name, with the number in a byte field
        // called value__.
        var joystick = (ClassRecord)saved["curJoystickType"]!;
        Assert.Equal(nameof(JoystickType), joystick.TypeName.FullName);
        Assert.Equal(0, joystick.GetByte("value__"));

        // A dictionary is stored as a record whose KeyValuePairs array holds one record for each
        // entry; this turns it back into a dictionary by key.
        static Dictionary<string, object?> Entries(ClassRecord dictionary) =>
            ((SZArrayRecord<SerializationRecord>)dictionary.GetArrayRecord("KeyValuePairs")!).GetArray()
                .Cast<ClassRecord>().ToDictionary(pair => pair.GetString("key")!, pair => pair.GetRawValue("value"));
    }

    /// <summary>The file was written by .NET's own binary serializer, before that was taken out of the platform.</summary>
    [Fact]
    public void A_save_of_the_platforms_former_serializer_is_read()
    {
        var settings = new SettingsManager { fpsLock = false };
        var talents = new TalentManager();
        // One reward is put in beforehand, so the empty list expected below proves that an empty
        // saved list replaces what was there.
        var chests = new ChestManager { receivedRewards = [default] };
        var spells = new SpellManager();
        var family = new FamilyManager_Legacy();

        var data = BinarySave.Read(File.ReadAllBytes(Beside("former-serializer.dat")));
        new SavedManagers([settings, talents, chests, spells, family]).ApplyLoadedData(data);

        Assert.Equal(120.5f, SavedManagers.GameTimeOf(data));
        Assert.Equal((0.25f, true, "Русский"), (settings.musicVolume, settings.antiAliasing, settings.language));
        Assert.Equal((JoystickType.Fixed, ResolutionSetting.Quality.Low), (settings.curJoystickType, settings.curResolutionQuality));
        Assert.False(settings.fpsLock);
        Assert.Equal(new Dictionary<string, int> { ["Luck"] = 3, ["Speed"] = 1 }, talents.talentToLevel);
        Assert.Equal(new Dictionary<Quality, int> { [Quality.Hero] = 2 }, talents.QualityToSkippedCount);
        Assert.Equal(new DateTime(2024, 2, 29, 23, 59, 58), talents.foresterLastUseTime);
        Assert.Equal([4, 5, 6], chests.blockedSpawnPointsQueue);
        Assert.Empty(chests.receivedRewards);
        Assert.Equal([("Storm", 2, 1.5f)], spells.savedSpells);
        var member = Assert.Single(family.familySaveData);
        Assert.Equal((FamilyMemberScheme_Legacy.Id.Spouse, Gender.Female, "grey", true), (member.schemeId, member.gender, member.skinId, member.HasMinibossDemand));
    }

    [Fact]
    public void A_value_that_does_not_fit_costs_that_value_alone()
    {
        // Builds a save whose members have the right names but unfitting contents: a list with a
        // huge stated length, and text where a dictionary belongs.
        var file = new HandWrittenSave("QuestManager_Legacy");
        file.Add("attemptedStartQuestNames", file.WriteListThatClaimsMillions);
        file.Add("questNameToExtraTimer", () => file.WriteText("soon"));
        file.Add("categoryNameToUseCount", file.WriteNothing);
        var timers = new Dictionary<string, (float, float)> { ["Hunt"] = (1, 2) };
        var quests = new QuestManager_Legacy { attemptedStartQuestNames = ["Hunt"], questNameToExtraTimer = timers };
        var other = new HandWrittenSave("SettingsManager");
        other.Add("language", () => other.WriteText("English"));
        other.Add("musicVolume", () => other.WriteText("loud"));
        var settings = new SettingsManager { musicVolume = 0.5f };

        // The stated length must not lead to an allocation of that size, so both loads together
        // have to stay below ten million bytes. The counter covers this thread only, so the
        // reading has to happen on it.
        long before = GC.GetAllocatedBytesForCurrentThread();
        new SavedManagers([quests]).ApplyLoadedData(BinarySave.Read(file.ToBytes()));
        new SavedManagers([settings]).ApplyLoadedData(BinarySave.Read(other.ToBytes()));

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10_000_000);
        Assert.Equal(["Hunt"], quests.attemptedStartQuestNames);
        // The same object, not just an equal one, shows that the member was never assigned.
        Assert.Same(timers, quests.questNameToExtraTimer);
        // The language beside the faulty volume is still loaded, while the volume keeps its 0.5.
        Assert.Equal(("English", 0.5f), (settings.language, settings.musicVolume));
    }

    [Fact]
    public void Numbers_that_are_none_and_faulty_elements_cost_themselves_alone()
    {
        var settings = new SettingsManager { musicVolume = float.NaN, sfxVolume = float.PositiveInfinity, curUIScale = 0.5f };
        var spells = new SpellManager { savedSpells = [("Storm", 2, 1.5f), (null!, 1, 1), ("Calm", 1, float.NaN)] };
        // Equal texts that are different objects.
        var talents = new TalentManager { talentToLevel = new(ReferenceEqualityComparer.Instance) { [new('a', 1)] = 1, [new('a', 1)] = 2, ["b"] = 3 } };
        byte[] file = BinarySave.Write(new SavedManagers([settings, spells, talents]).GetDataForSave(gameTime: float.NaN));

        (settings, spells, talents) = (new SettingsManager(), new SpellManager(), new TalentManager());
        var data = BinarySave.Read(file);
        new SavedManagers([settings, spells, talents]).ApplyLoadedData(data);
        // NaN and infinity do not survive the round trip, so both volumes keep the 1 of a new
        // SettingsManager, while the valid scale arrives.
        Assert.Equal((1, 1, 0.5f), (settings.musicVolume, settings.sfxVolume, settings.curUIScale));
        // The spell without a name and the one with a NaN are dropped from the list, which itself
        // is kept.
        Assert.Equal([("Storm", 2, 1.5f)], spells.savedSpells);
        // Comparing keys by reference lets the saved dictionary hold "a" twice; on loading, the
        // later entry wins.
        Assert.Equal(new Dictionary<string, int> { ["a"] = 2, ["b"] = 3 }, talents.talentToLevel);
        Assert.Null(SavedManagers.GameTimeOf(data));
    }

    [Fact]
    public void A_member_that_fails_costs_the_save_nothing_else()
    {
        var data = new SavedManagers([new Sulker()]).GetDataForSave(gameTime: 1);
        // The getter that throws leaves no entry at all, not even a null, and the exception does
        // not reach the caller.
        Assert.Equal(new Dictionary<string, object?> { [nameof(Sulker.mood)] = 3 }, data[nameof(Sulker)]);
    }

    /// <summary>
    /// Passes if Run throws nothing.
    /// </summary>
    [Fact]
    public void The_warm_up_reads_what_it_writes() => SaveWarmUp.Run();

    private sealed class Sulker : ISaveable
    {
        [Save] public int mood = 3;

        [Save]
        public int Answer
        {
            get => throw new InvalidOperationException("No");
            set { }
        }
    }

    /// <summary>
    /// The compiler fills in the path of the calling source, so the data file is looked up beside
    /// the source and not in the build output.
    /// </summary>
    private static string Beside(string file, [CallerFilePath] string source = "") => Path.Combine(Path.GetDirectoryName(source)!, file);

    /// <summary>Some value of a type, a different one for each seed.</summary>
    private static object Example(Type type, int seed)
    {
        // Text has to be handled before the collections, because a string is itself an enumerable
        // of characters.
        if (type == typeof(string)) { return $"text {seed}"; }
        if (type == typeof(DateTime)) { return new DateTime(2024, 1, 1).AddSeconds(seed); }
        if (type.IsEnum) { return Enum.GetValues(type) is var values ? values.GetValue(seed % values.Length)! : seed; }
        // Booleans take the seed's parity, since neighbouring seeds should differ here too.
        if (type.IsPrimitive) { return Convert.ChangeType(type == typeof(bool) ? seed % 2 : seed, type); }
        if (type.IsAssignableTo(typeof(IEnumerable)))
        {
            // Builds two elements and passes them to the collection's constructor that takes a
            // sequence. For a dictionary the elements are key-value pairs, and the seeds n and n +
            // 1 keep their keys apart, as a duplicate key would throw.
            var element = type.GetInterface("IEnumerable`1")!.GenericTypeArguments[0];
            var elements = Array.CreateInstance(element, 2);
            elements.SetValue(Example(element, seed), 0);
            elements.SetValue(Example(element, seed + 1), 1);
            return Activator.CreateInstance(type, elements)!;
        }
        // Pairs and tuples are built through their constructor, one argument for each type
        // argument: a string and int pair with seed 5 becomes "text 5" and 6.
        if (type.IsGenericType) { return Activator.CreateInstance(type, [.. type.GenericTypeArguments.Select((item, i) => Example(item, seed + i))])!; }
        // Kept as object so that a struct stays in its box while SetValue fills its fields; the
        // same box is returned.
        object record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields())
        {
            field.SetValue(record, Example(field.FieldType, seed));
        }
        return record;
    }

    /// <summary>
    /// Compares collections and nested values by content, where Equals on a list would only compare
    /// references.
    /// </summary>
    private static string Text(object? value) => Newtonsoft.Json.JsonConvert.SerializeObject(value);
}
