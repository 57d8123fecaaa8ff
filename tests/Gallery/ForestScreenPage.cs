/*
 * Stages moments of the forest for the gallery: a dictionary maps a name to an act, which gets the
 * number of a second and does what is due then. AddTo wraps each act in a Moment and registers it
 * once for each language. WithPack and Open build acts out of others, to bring in a family or to
 * time a window. The acts work on the game's shared managers and its one player, so the order of
 * steps counts: the wolf is placed before anything is measured from it. HuntPage borrows the
 * helpers that are internal.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>The screen of the forest at moments that take a while to come by when playing.</summary>
internal static class ForestScreenPage
{
    /// <summary>
    /// The acts test the second for equality, so a step happens only if its number is passed, and
    /// happens again if the number comes twice. The delegates are shared by all languages of a
    /// moment: state kept in a closure here would leak from one into the next.
    /// </summary>
    private static readonly Dictionary<string, Action<int>> moments = new()
    {
        ["hunt"] = Hunt,
        ["feast"] = Feast,
        ["day"] = PrepareDay,
        ["drinking"] = Drink,
        ["thirsty"] = static second =>
        {
            if (second > 0) { KeepPeace(); }
            if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
            // Waiting for thirst would take long, so time runs tenfold until the longing sets in,
            // and at normal speed from then on. Peace is kept meanwhile, or the wolf could be
            // attacked while it waits.
            if (second > 1) { Time.Scale = Wolf.Drinker.IsLongingForWater ? 1 : 10; }
        },
        ["wading"] = static second =>
        {
            // Upstream along the brook.
            if (second == 1) { GoTo(new Vector3(47.5f, 14, 22), -10); }
            // W is pressed and not released here, so the wolf keeps walking. The second between
            // lets it arrive first.
            if (second == 2) { Keys.Press(KeyCode.W); }
        },
        ["behind-trunk"] = static second =>
        {
            var trunks = Scenes.FindAll<CapsuleCollider>().FindAll(static trunk => trunk.Name == "Trunk");
            // Each second behind another one, from thin to thick.
            if (second > 0) { GoTo(trunks.OrderBy(static trunk => trunk.Radius).ElementAt(second * trunks.Count / 20).Transform.Position + new Vector3(0.2f, 2, 2), 0); }
        },
        ["thorns"] = static second =>
        {
            if (second == 1) { GoTo(BossBlock.Instances[0].Transform.Position + new Vector3(-23, 20, -27), 45); }
        },
        ["digging"] = static second =>
        {
            Dig(second);
            // Dig has moved the wolf by now. Settle measures from the wolf, so it must come
            // second.
            if (second == 0) { Settle((-2.3f, 0.9f, 150, "Sit"), (2, 0.4f, 235, "Sit")); }
        },
        ["sleeping"] = Sleep,
        ["gift"] = Give,
        ["quest"] = ShowQuest,
        ["quest-lesson"] = WithPack(static second =>
        {
            if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
            if (second == 2)
            {
                // The running quest has to make room before another one starts. The cub's wish
                // follows at once, and the panel opens a second later, when both are there to be
                // shown.
                QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
                QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Lessons"]);
                Ask("Mushroom");
            }
            if (second == 3) { QuestPanel.Required.SwitchPanelState(); }
        }),
        ["quests"] = ShowQuests,
        ["magic"] = static second =>
        {
            if (second == 1) { Wolf.SpellController.Spells.ForEach(static spell => spell.LevelUp(2, ResourceOrigin.Other)); }
            if (second == 4) { EffectWindow.Required.OpenBySpell(Wolf.SpellController.Spells[0], isOpeningByPlayer: true); }
        },
        ["pack-runs"] = WithPack(static second => Run(second, new Vector3(-44, 20, -58), 33)),
        // The mate and the cub are suddenly far behind.
        ["pack-returns"] = WithPack(static second =>
        {
            Run(second, new Vector3(-44, 20, -58), 33);
            // By now the pack has been running for three seconds, so the two that are warped away
            // have to catch up with a wolf on the move. The last of the spawned children is the
            // youngest.
            if (second != 6) { return; }
            var family = FamilySpawner_Legacy.Required;
            family.SpawnedSpouse!.NavMeshAgent.Warp(new Vector3(60, 14, 40));
            family.SpawnedChildren[^1].NavMeshAgent.Warp(new Vector3(60, 14, 44));
        }),
        ["pack-swims"] = WithPack(static second => Run(second, new Vector3(22, 20, 4), 90)),
        ["pack-leaps"] = WithPack(static second =>
        {
            Run(second, new Vector3(-32.4f, 20, -44.8f), 41);
            if (second == 5) { Tovik.Input.OnJump(); }
        }),
        ["pack-fights"] = WithPack(Hunt),
        ["pack-eats"] = WithPack(Feed),
        ["cub-grows"] = Grow,
        ["cub-wishes"] = static second =>
        {
            if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
            string[] wishes = ["Mushroom", "Flower", "Berries", FamilyMemberDemandsController.DigDemandId, "Hare", "Boar", "AMiniBoss"];
            // Seconds 3 to 9 map to the indices 0 to 6, one for each of the seven wishes: second 3
            // asks for the mushroom, second 9 for the last. A longer list needs a higher upper
            // bound.
            if (second is > 2 and < 10) { Ask(wishes[second - 3]); }
        },
        ["pack-drinks"] = WithPack(Drink),
        ["pack-digs"] = WithPack(static second =>
        {
            // Dig does its work at second 0, so the heap has been chosen and the wolf placed when
            // the cub asks.
            if (second == 2) { Ask(FamilyMemberDemandsController.DigDemandId); }
            Dig(second);
        }),
        ["pack-sleeps"] = WithPack(Sleep),
        ["pack-rests"] = Rest,
        ["pack-limps"] = WithPack(Limp),
        ["level"] = static second =>
        {
            // The window opens by itself.
            if (second == 1) { PlayerManager_Legacy.Required.Level = 2; }
        },
        ["level-hero"] = static second =>
        {
            if (second != 1) { return; }
            PlayerManager_Legacy.Required.Level = 13;
            // Leaves a gap of one between the level reached and the level of the last choice,
            // where it would be far wider after a jump to 13.
            TalentManager_Legacy.Required.lastTalentChooseLevel = 12;
        },
        ["fireball"] = static second => Cast(second, static spells => spells.Fireball!),
        ["lightning"] = static second =>
        {
            if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
            // Each new level shows a strike, over before one has seen it.
            if (second < 2) { return; }
            // The amount grows with the second: 1 at second 2, 2 at second 3, and so on. Each call
            // is a new level and hence another strike.
            Wolf.SpellController.Lightning!.LevelUp(second - 1, ResourceOrigin.Other);
            Time.Scale = 0.3f;
        },
        ["shield"] = static second => Cast(second, static spells => spells.Shield!),
        ["spirits"] = static second =>
        {
            // The wound comes in the same second as the spell, but before it, so the spirits
            // appear when there is already something to heal.
            if (second == 4) { Hurt(70); }
            Cast(second, static spells => spells.NatureSpirits!);
        },
        ["prayer"] = static second =>
        {
            if (second == 1)
            {
                GoTo(new Vector3(-6, 25, -12), 30);
                // The talent is learned before the spirits are, and the wound follows only when
                // both are in place. Find gives null for an unknown name, so the talent must keep
                // this one.
                TalentManager_Legacy.Required.Talents.Find(static talent => talent.Name == "LeafPrayer")!.LevelUp(TalentBase.LevelUpCause.Other);
            }
            if (second == 2) { Wolf.SpellController.NatureSpirits!.LevelUp(1, ResourceOrigin.Other); }
            if (second == 4) { Hurt(85); }
        },
        ["wings"] = static second =>
        {
            if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
            // The wings have to be learned before the key goes down in the next second, so that
            // the run is made with them.
            if (second == 2) { Wolf.SpellController.WingsOfLight!.LevelUp(3, ResourceOrigin.Other); }
            if (second == 3) { Keys.Press(KeyCode.W); }
        },
        ["beaten"] = second =>
        {
            if (second == 1) { Hurt(1000); }
        },
        ["menu"] = Open(static () => Tovik.Input.OnToMainMenuPressed()),
        ["menu-pack"] = WithPack(Open(static () => Tovik.Input.OnToMainMenuPressed())),
        ["menu-tired"] = WithPack(Open(static () =>
        {
            // The buff ends before the menu opens, so the menu is built for a tired pack.
            CheerfulBuff.Required.TurnOff();
            Tovik.Input.OnToMainMenuPressed();
        })),
        ["menu-coats"] = static second =>
        {
            // The coins arrive a second before the menu opens, so that it already counts them.
            if (second == 1) { ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, 100, ResourceOrigin.Other); }
            if (second == 2) { Tovik.Input.OnToMainMenuPressed(); }
        },
        ["victory-talent"] = Open(static () => ChestWindow.Required.ShowVictoryTalent(TalentManager_Legacy.Required.Talents.Find(static talent => talent.Name == "StagCharge")!)),
        ["map-window"] = Open(static () => MapWindow.Required.Open()),
        ["child-offer"] = Open(static () => ChildOfferWindow.Required.Open()),
        ["extra-child"] = Open(static () => ExtraChildWindow.Required.Open()),
        ["new-child"] = Open(static () => Tovik.Input.OnMakeChildPressed()),
        ["tired"] = Open(static () =>
        {
            CheerfulBuff.Required.TurnOff();
            CheerfulEndWindow.Required.Open();
        }),
        ["cheerful"] = static second =>
        {
            if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
            // Off and on again in every second, so the buff starts afresh each time and its
            // beginning can be seen at any moment.
            CheerfulBuff.Required.TurnOff();
            CheerfulBuff.Required.TurnOn();
        },
        ["death"] = second =>
        {
            if (second != 1) { return; }
            // Of a newcomer's first fights none is lost.
            GuideManager_Legacy.Required.shownHints.Add(FirstFights.Lesson);
            // The blow needs an attacker, so some enemy must have spawned by second 1: First
            // throws if there is none.
            var foe = EnemySpawner_Legacy.Required.SpawnedNPCs.First(static npc => npc.IsEnemy);
            Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 1000, foe.DamageDealer);
            // The blow alone would leave the wolf to fall in its own time. Dying without the
            // animation brings on what follows at once.
            Wolf.DamageTaker.Die(withAnimation: false);
        },
    };

    /// <summary>
    /// Read anew at each use, so a wolf that was spawned again is found too. It must exist before
    /// an act touches it.
    /// </summary>
    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <summary>
    /// The key "hunt" becomes "forest-hunt", so names in the dictionary must stay unique and fit
    /// for that prefix.
    /// </summary>
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        foreach (var (name, act) in moments)
        {
            scenes.AddInEachLanguage($"forest-{name}", (_, language) => new SceneObject("Moment").Add(new Moment(GameScenes.Forest, act, language)));
        }
    }

    /// <summary>With a mate and four children, of whom the youngest is still small. They are there as soon as the wolf is.</summary>
    private static Action<int> WithPack(Action<int> act) => second =>
    {
        // The family is raised before the act runs, because acts such as Feed and Limp count on a
        // cub or a mate.
        if (second == 0) { RaisePack(); }
        act(second);
        // This comes after the act, since acts move the wolf in second 1: called earlier, the
        // family would gather at the place that the wolf is about to leave.
        if (second == 1) { FamilySpawner_Legacy.Required.SpawnedFamily.ForEach(static member => member.StateController.TeleportToPlayer()); }
    };

    /// <summary>
    /// Fills the family up to its limit. In each round the growing child is brought up first, then
    /// the price is paid and the next one made. The last one made gets no experience any more,
    /// which is why the youngest stays a cub and GrowingChild is set afterwards.
    /// </summary>
    private static void RaisePack()
    {
        var family = FamilyManager_Legacy.Required;
        while (family.CurChildCount < family.MaxChildCount)
        {
            if (family.GrowingChild is { } child) { family.AddExperience(10_000, child); }
            ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, family.NewChildCost, ResourceOrigin.Cheat);
            family.MakeChild();
        }
        // They grew up long ago: nobody has to see it.
        SpawnFamilyAnew();
    }

    /// <summary>
    /// Replaces each spawned member by a fresh one, which shows the age that the family data has
    /// now. References to members taken before this call are stale. The loop runs over a copy, so
    /// that Unspawn may change the list meanwhile.
    /// </summary>
    private static void SpawnFamilyAnew()
    {
        var family = FamilySpawner_Legacy.Required;
        foreach (var member in family.SpawnedFamily.ToList()) { family.Unspawn(member); }
        family.SpawnAllFamilyMembers();
    }

    /// <summary>
    /// The two seconds between arrival and the key let the pack, which WithPack brings in second 1,
    /// gather before the wolf sets off.
    /// </summary>
    private static void Run(int second, Vector3 start, float yaw)
    {
        if (second == 1) { GoTo(start, yaw); }
        if (second == 3) { Keys.Press(KeyCode.W); }
    }

    /// <summary>Each has found its place, and what it does there. One looks at them from among the flowers, with the sun from the side.</summary>
    private static void Rest(int second)
    {
        // Not wrapped in WithPack, whose teleport in second 1 would pull everybody off the places
        // given out in second 0. The pack is therefore raised here.
        KeepPeace();
        const float View = 318;
        if (second == 0)
        {
            // All of this was said long ago.
            GuideManager_Legacy.Required.shownHints.UnionWith(["Jump", "Thirst", "Wish", "Pick"]);
            Scenes.FindFirst<AchievementNote>()!.SceneObject.SetActive(false);
            RaisePack();
            // The wolf first looks the way the eye will, because Settle measures the places along
            // the wolf's heading. Only afterwards is it turned, which leaves the others where they
            // are.
            GoTo(new Vector3(-8, 25, -10), View);
            Settle((1.95f, 0.8f, 200, "LieSide"), (-1.3f, 0.8f, 150, "LieSide"), (0.65f, 1.5f, 175, "Sit"), (2.9f, 1.9f, 195, "Doze"), (0.85f, -0.35f, 205, "Sit"));
            // Must follow Settle, which spawns the family anew: a wish taken away earlier would
            // have belonged to a cub that is gone.
            FamilySpawner_Legacy.Required.SaveDataToFamilyMember[FamilyManager_Legacy.Required.GrowingChild!].DemandsController.RemoveDemand();
            // The eye looks along 318 degrees, so 138 would face it squarely. 318 + 165 comes to
            // 123, which turns the wolf 15 degrees aside from that.
            GoTo(new Vector3(-8, 25, -10), View + 165);
            // Half a metre to the right and 3.2 behind the wolf as seen along the view, not along
            // the wolf's new heading.
            LookFrom(Wolf.Transform.Position + Vector3.Transform(new Vector3(0.5f, 0, -3.2f), Angles.FromEuler(0, View)), 0.65f, View);
            // Names go once the wolf has stood still for a while.
            Time.Scale = 5;
        }
        // Set again in every second, so that the animator cannot drift into another idle while one
        // looks.
        Wolf.Animator!.SetInt("IdleType", (int)PlayerAnimator_Legacy.IdleType.Sitting);
        if (second == 5) { Time.Scale = 1; }
    }

    /// <summary>The eye leaves the wolf, and nobody has to give way to its sight of it any more.</summary>
    private static void LookFrom(Vector3 place, float height, float yaw)
    {
        var eye = Wolf.PersonCamera;
        // Switched off first, or the camera that follows the wolf would overwrite the pose set
        // below.
        eye.Enabled = false;
        var lens = eye.Find<Camera>()!;
        // From nearer than this, bodies fade.
        (lens.Subject, lens.FieldOfView) = (null, 44);
        // The height of the given place is ignored: the eye stands as far above the terrain as
        // asked. It looks up by one degree.
        eye.Transform.SetPose(place with { Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) + height }, Angles.FromEuler(-1, yaw));
    }

    /// <summary>Gives the family its places: to the right of the wolf, ahead of it, and which way they look. First the mate, then the children from the eldest on.</summary>
    private static void Settle(params (float Right, float Ahead, float Yaw, string Pastime)[] places)
    {
        // Starts from fresh members, so nothing of an earlier walk or pastime lingers. Zip stops
        // at the shorter side: members without a place stay as spawned, and surplus places are
        // dropped.
        SpawnFamilyAnew();
        foreach (var (member, (right, ahead, yaw, pastime)) in FamilySpawner_Legacy.Required.SpawnedFamily.Zip(places))
        {
            // Without this the member's own mind would walk it away from its place.
            member.StateController.Enabled = false;
            // The offset is turned by the wolf's heading: (-1.3, 0.8) means 1.3 to its left and
            // 0.8 ahead, wherever it looks. The yaw is relative as well, so 0 looks the same way
            // as the wolf and 180 the opposite way.
            member.NavMeshAgent.Warp(Wolf.Transform.Position + Vector3.Transform(new Vector3(right, 0, ahead), Wolf.Movement.Rotation));
            member.Transform.Rotation = Wolf.Movement.Rotation * Angles.FromEuler(0, yaw);
            // The pastime must be spelled as in BeastController.Idles, because IndexOf answers -1
            // for a name it does not find.
            member.AnimatorController.SetIdleAnimation(Array.IndexOf(BeastController.Idles, pastime));
        }
    }

    /// <summary>The cub gets the mushroom that it asks for.</summary>
    private static void Feed(int second)
    {
        if (second > 0) { KeepPeace(); }
        if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
        if (second == 3)
        {
            // The wish comes before the food, so that the mushroom answers it. The key to feed is
            // pressed three seconds later, when both have had time to appear.
            Ask("Mushroom");
            // Where the wolf does not hide the meal.
            FoodSpawner_Legacy.Required.SpawnAtPosition(ItemTypeId.Mushroom, Wolf.Transform.Position + Vector3.Transform(new Vector3(-0.8f, 0, 0.6f), Wolf.Movement.Rotation), Quaternion.Identity);
        }
        if (second == 6) { Tovik.Input.OnFeedFlock(); }
    }

    /// <summary>The cub does so as if it were the first one.</summary>
    private static void Ask(string demand)
    {
        // The mark is reset at each call because a wish uses it up: "cub-wishes" asks seven times
        // in a row. A growing child must exist and be spawned, or the lookup fails.
        var family = FamilyManager_Legacy.Required;
        (family.veryFirstDemand, family.wasVeryFirstDemandUsed) = (demand, false);
        FamilySpawner_Legacy.Required.SaveDataToFamilyMember[family.GrowingChild!].DemandsController.GenerateDemand();
    }

    /// <summary>The first cub gets its mushroom, learns the rest faster than in life, and makes room for the next.</summary>
    private static void Grow(int second)
    {
        Feed(second);
        var cubs = FamilyManager_Legacy.Required;
        // The need of the current stage is read anew each time, so a step gives 60 percent of
        // whatever stage the cub is in: two steps make 1.2 stages. The pattern ends this early
        // once no child is growing.
        if (second is >= 9 and <= 12 && cubs.GrowingChild is { } cub) { cubs.AddExperience(cubs.ChildCurStageUpExp * 0.6f, cub); }
        // Not before everybody has seen how large it is now.
        if (second != 26) { return; }
        // Writes the field and not the Level property, and sets the last choice to the same
        // number, so no talent is left to choose and no window covers the new child. Level and
        // coins must both be there before the button is pressed.
        PlayerManager_Legacy.Required.level = TalentManager_Legacy.Required.lastTalentChooseLevel = cubs.LevelForNewChild;
        ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, cubs.NewChildCost, ResourceOrigin.Cheat);
        Tovik.Input.OnMakeChildPressed();
    }

    /// <summary>A window that is there as soon as one looks.</summary>
    private static Action<int> Open(Action open) => second =>
    {
        // By second 2 the scene has had time to settle. The given action runs just once.
        if (second == 2) { open(); }
    };

    /// <summary>Goes up to whoever is nearest, and bites.</summary>
    private static void Hunt(int second)
    {
        if (second == 1)
        {
            // The drop point lies five above the habitat's centre, and GoTo grounds the wolf from
            // there. Enemies are looked up two seconds later, from the new place.
            var home = HabitatArea_Legacy.Instances.MinBy(static area => Vector3.DistanceSquared(area.Transform.Position, Wolf.Transform.Position))!;
            GoTo(home.Transform.Position + new Vector3(0, 5, 0), 0);
        }
        if (second == 3)
        {
            var prey = EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc.IsEnemy).MinBy(static npc => Vector3.DistanceSquared(npc.Transform.Position, Wolf.Transform.Position))!;
            // Points from the prey to the wolf, cut to a length of 1.8, so the wolf lands on the
            // side it came from and within reach.
            var way = (Wolf.Transform.Position - prey.Transform.Position).Normalized() * 1.8f;
            // The negated vector looks back at the prey. For a way of (-1.8, 0, 0) the wolf stands
            // on the side of negative X, and Atan2 gives 90 degrees, towards positive X.
            GoTo(prey.Transform.Position + way + new Vector3(0, 3, 0), MathF.Atan2(-way.X, -way.Z) * Angles.ToDegrees);
        }
        if (second > 3) { Tovik.Input.OnAttack(); }
    }

    /// <summary>Eats from whomever it has killed.</summary>
    private static void Feast(int second)
    {
        // Stops short of the seconds in which Hunt bites: it serves only to bring the wolf to its
        // prey.
        if (second < 4) { Hunt(second); }
        if (second == 4)
        {
            var prey = EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc.IsEnemy).MinBy(static npc => Vector3.DistanceSquared(npc.Transform.Position, Wolf.Transform.Position))!;
            // The whole squad falls, so nobody is left to disturb the meal. The copy is needed
            // because a death may take the member out of AliveMembers during the loop.
            foreach (var member in prey.Squad!.AliveMembers.ToList()) { member.DamageTaker.Die(withAnimation: true); }
        }
        if (second == 7)
        {
            // Three seconds after the deaths, since the bodies have to be there to be found. The
            // wolf stands off diagonally, and a yaw of -45 turns it back towards the body.
            var body = Scenes.FindAll<NPCDeadBody>().MinBy(static body => Vector3.DistanceSquared(body.Position, Wolf.Transform.Position))!;
            GoTo(body.Position + new Vector3(0.9f, 3, -0.9f), -45);
            // The healthy are not hungry.
            Wolf.DamageTaker.SetupCurHealth(40);
        }
        if (second == 9) { Tovik.Input.OnEat(); }
    }

    /// <summary>Every need and what meets it, one after the other: a mushroom, meat, water, sleep, a key, a heap and the chest in it. The deeds are left to whoever sits at the keys.</summary>
    private static void PrepareDay(int second)
    {
        var player = PlayerManager_Legacy.Required;
        // Peace pauses from second 10 to 15, because the hunt needs living enemies: they are
        // killed in second 14. From 16 on the survivors elsewhere are removed again.
        if (second is (> 0 and < 10) or > 15) { KeepPeace(); }
        if (second == 1)
        {
            GoTo(new Vector3(-6, 25, -12), 30);
            Hurt(60);
            player.luck = new ModChar(100_000);
        }
        if (second == 2) { FoodSpawner_Legacy.Required.SpawnAtPosition(ItemTypeId.Mushroom, Wolf.Transform.Position + Vector3.Transform(new Vector3(0, 0, 0.9f), Wolf.Movement.Rotation), Quaternion.Identity); }
        if (second is >= 11 and < 18)
        {
            // Healing has to come before Feast: in second 17 Feast sets the health to 40 to make
            // the wolf hungry, and healing afterwards would undo that.
            Wolf.DamageTaker.HealFully();
            // Passes 1 to 7, which covers the approach, the kill and the step up to the body.
            // Feast would eat at 9, and that is left to the player.
            Feast(second - 10);
        }
        // Passes only the step that leads to the water. The drinking itself would come with 3.
        if (second == 28) { Drink(1); }
        if (second == 38)
        {
            GoTo(new Vector3(-6, 25, -12), 30);
            player.sleepTimer = 0;
        }
        if (second == 50) { ResourceSpawner_Legacy.Required.Spawn(null, Wolf.Transform.Position + new Vector3(1, 0.7f, 2), Quaternion.Identity, ResourceType.Key, forDrop: false, ResourceOrigin.Forest); }
        if (second == 53) { Dig(1); }
    }

    /// <summary>A fight that nobody wins, with a spell.</summary>
    private static void Cast(int second, Func<PlayerSpellController, Spell> find)
    {
        // Hunt bites first and everybody is healed last, so no bite outlasts the second it was
        // made in. The spell is learned at 4, when the wolf already stands before its prey.
        Hunt(second);
        if (second == 4) { find(Wolf.SpellController).LevelUp(3, ResourceOrigin.Other); }
        HealEnemies();
    }

    /// <summary>
    /// Heals each spawned NPC without asking whether it is an enemy.
    /// </summary>
    private static void HealEnemies()
    {
        foreach (var npc in EnemySpawner_Legacy.Required.SpawnedNPCs) { npc.DamageTaker.HealFully(); }
    }

    /// <summary>Badly hurt, the mate leaves the fight before the wolf's eyes, and comes back when it is over.</summary>
    private static void Limp(int second)
    {
        if (second is 1) { GoTo(new Vector3(-6, 25, -12), 30); }
        if (second == 3)
        {
            // Straight ahead of the wolf, a little to the right. The enemy with the most health is
            // brought there, so the wolf need not search for one.
            var place = Wolf.Transform.Position + Vector3.Transform(new Vector3(0.5f, 0, 2.5f), Wolf.Movement.Rotation);
            // One that stands its ground.
            EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc.IsEnemy).MaxBy(static npc => npc.DamageTaker.MaxHealth)!.NavMeshAgent_Legacy.Warp(place);
        }
        if (second > 3) { Tovik.Input.OnAttack(); }
        // The enemies are kept alive through second 10. Afterwards the bites count, the fight can
        // end, and the mate can come back. The wolf itself is healed throughout.
        if (second is > 3 and < 11) { HealEnemies(); }
        if (second > 3) { Wolf.DamageTaker.HealFully(); }
        if (second != 5) { return; }
        var mate = FamilySpawner_Legacy.Required.SpawnedSpouse!;
        // Warped into view before the blow, so that one sees it being hurt. No attacker is given.
        mate.NavMeshAgent.Warp(Wolf.Transform.Position + Vector3.Transform(new Vector3(1.2f, 0, 2), Wolf.Movement.Rotation));
        mate.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 1000, null);
    }

    private static void Drink(int second)
    {
        if (second > 0) { KeepPeace(); }
        if (second == 1)
        {
            // Down the bank until the paws are in the water.
            var ground = Scenes.FindFirst<Terrain>()!;
            var place = new Vector3(24, 0, 4);
            // Walks along positive X in steps of 0.1 until the ground lies at least 0.1 below the
            // pond's level. It ends because the bank falls away in that direction: a changed
            // terrain needs another start.
            while (ground.HeightAt(place) > Brook.PondLevel - 0.1f) { place.X += 0.1f; }
            // The yaw of 90 continues the way of the search, so the wolf looks out over the water.
            GoTo(place with { Y = 14 }, 90);
        }
        if (second == 3) { Tovik.Input.OnDrink(); }
    }

    /// <summary>
    /// Does all its work in second 0 and only keeps the peace later. Callers that need the wolf at
    /// the heap must therefore pass 0 through.
    /// </summary>
    private static void Dig(int second)
    {
        KeepPeace();
        if (second > 0) { return; }
        // Whoever looks has time to, and no lesson before the eye.
        PlayerManager_Legacy.Required.digTime = new ModChar(60);
        GuideManager_Legacy.Required.shownHints.Add("Jump");
        // The nearest one in the sun, and the wolf beyond it: it turns to dig, and one sees its face above the hole and the earth flying behind.
        var heap = HeapSpawner.Required.SpawnDatas.MinBy(static record => Vector3.Distance(record.spawnPosition, Wolf.Transform.Position) + (100 * Atmosphere.Current!.Air!.ShadeAt(record.spawnPosition)))!;
        GoTo(heap.spawnPosition + new Vector3(-1.5f, 3, 0.5f), -45);
        new SceneObject("Paws").Add<Paws>();
    }

    private static void Sleep(int second)
    {
        if (second > 0) { KeepPeace(); }
        if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
        if (second != 4) { return; }
        // Sleep is allowed by the timer, so it is cleared directly before the button is pressed.
        PlayerManager_Legacy.Required.sleepTimer = 0;
        Tovik.Input.OnSleepPressed();
    }

    /// <summary>
    /// Callers repeat this each second, because squads may spawn again in between. Allies and
    /// skirmishes are spared. The list is copied first, since Destroy takes records out of the one
    /// it comes from.
    /// </summary>
    internal static void KeepPeace()
    {
        var enemies = EnemySpawner_Legacy.Required.SpawnDatas.Where(static record => !record.isAlly && !record.isSkirmish).ToList();
        enemies.ForEach(EnemySpawner_Legacy.Required.Destroy);
    }

    internal static void Give(int second)
    {
        if (second == 0) { return; }
        // Who has to fight drops the gift.
        KeepPeace();
        // Looked up anew at each call, so the same first ally must still lead the collection for
        // the steps to fit together.
        var (friend, place) = AllySpawner.Required.AllySpawnDataToFakeGO.First();
        if (second == 1)
        {
            // The wish is fixed to berries before any are spawned, so that what the wolf picks up
            // is what this ally wants.
            AllyDemandGenerator.Required.AllyToDemand[friend] = ItemTypeId.Berries;
            GoTo(place.Transform.Position + new Vector3(0, 3, -5), 0);
        }
        // The wolf looks along positive Z since second 1, so this offset lies right before its
        // mouth, where OnPick finds it a second later.
        if (second == 3) { FoodSpawner_Legacy.Required.SpawnAtPosition(ItemTypeId.Berries, Wolf.Transform.Position + new Vector3(0, 0, 0.8f), Quaternion.Identity); }
        if (second == 4) { Tovik.Input.OnPick(); }
        // It has gone its own way meanwhile.
        if (second == 7) { GoToFriend(); }
        if (second != 8) { return; }
        // HuntPage passes no more than 7 and gives the gift itself, so its scene does not get the
        // slow motion below.
        Tovik.Input.OnGiveGift();
        // The gift flies for less than a second.
        Time.Scale = 0.15f;
    }

    internal static void GoToFriend()
    {
        // Reads where the friend is now, not where it was when the gift was picked up.
        var friend = AllySpawner.Required.AllySpawnDataToFakeGO.Values.First();
        GoTo(friend.Transform.Position + new Vector3(0, 3, -4.5f), 0);
    }

    private static void ShowQuest(int second)
    {
        if (second == 1) { GoTo(new Vector3(-6, 25, -12), 30); }
        if (second == 2) { QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Earthworks"]); }
        if (second == 3) { QuestPanel.Required.SwitchPanelState(); }
    }

    /// <summary>One after the other, and the last one is done.</summary>
    private static void ShowQuests(int second)
    {
        if (second == 1)
        {
            GoTo(new Vector3(-6, 25, -12), 30);
            PlayerManager_Legacy.Required.level = 8;
            // No level can exceed this, so no talent window comes between the cards.
            TalentManager_Legacy.Required.lastTalentChooseLevel = int.MaxValue;
            AllyManager.Required.playerGiftsCount = 20;
        }
        if (second < 2) { return; }
        if (second % 2 == 1)
        {
            // Each card comes folded up.
            QuestPanel.Required.SwitchPanelState();
            return;
        }
        // Even seconds bring a quest, odd ones unfold its card: second 2 gives turn 0, second 4
        // turn 1. With 5 quests, second 12 gives turn 5 and completes the last one instead.
        int turn = (second / 2) - 1;
        if (turn >= QuestManager.Required.Quests.Count)
        {
            // Reached again in later even seconds, when no quest may be active any more, hence the
            // question mark.
            QuestSpawner.Required.ActiveQuest?.CompleteQuest();
            return;
        }
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.Quests[turn]);
    }

    /// <summary>
    /// The height is only where the wolf is dropped from, so callers pass one above the ground.
    /// Figure and camera are then moved at once, or both would glide over from the old place.
    /// </summary>
    internal static void GoTo(Vector3 place, float yaw)
    {
        Wolf.Movement.TeleportAndGround(place, Angles.FromEuler(0, yaw));
        Wolf.Graphic.UpdateTransformInstantly();
        Wolf.PersonCamera.Teleport();
    }

    private static void Hurt(float damage) =>
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, damage, null);

    /// <summary>Dig as soon as they can.</summary>
    private sealed class Paws : Component
    {
        protected override void OnUpdate()
        {
            // Asked in each frame, because the wolf may dig only some time after it was put down.
            // After the first press the component turns itself off, so the digging is not begun
            // twice.
            if (Wolf.Digger is not { CanDig: true }) { return; }
            Tovik.Input.OnDig();
            Enabled = false;
        }
    }
}
