/// <summary>Sets the scene for a fight between an ally and enemies that the player may come upon.</summary>
public static class Skirmish
{
    private static NPCManager_Legacy Tuning => NPCManager_Legacy.Required;

    /// <param name="healthRange">Percentages that fighters have left, lowest and highest.</param>
    public static void Arrange(SquadSpawnData ally, SquadSpawnData enemies, Vector2 healthRange)
    {
        ShareOutLosses(ally, enemies, healthRange);
        Place(ally, enemies);
    }

    /// <summary>The mightier side has lost more.</summary>
    private static void ShareOutLosses(SquadSpawnData ally, SquadSpawnData enemies, Vector2 range)
    {
        float ratio = ally.allyScheme!.Might / enemies.Might;
        var (low, high) = (range.X, range.Y);
        if (ratio < 1)
        {
            // A weaker ally loses 1 / ratio times what the enemies lose on average. With a range
            // of 40 to 90 and a ratio of 0.5 the upper end becomes 100 - 10 / 0.5 = 80, so the
            // enemies lose at least 10.
            high = 100 - ((100 - high) / ratio);
            low = Math.Min(low, high);
        }
        else
        {
            // With a range of 40 to 90 and a ratio of 2 the lower end becomes 100 - 60 / 2 = 70:
            // the ally loses at most 30, the enemies 60.
            low = 100 - ((100 - low) / ratio);
            high = Math.Max(low, high);
        }
        float left = Dice.Float(low, high);
        var members = ally.squadMembersData;
        // A weak ally among strong enemies is still alive.
        members[0] = members[0] with { curHealth = members[0].MaxHealth * Math.Max(left, range.X) / 100 };

        members = enemies.squadMembersData;
        // Percentages left, added up over the enemies. A ratio of 0.5, 80 left to the ally and
        // three enemies give (100 - 0.5 * 20) * 3 = 270.
        float sum = (100 - (ratio * (100 - left))) * members.Count;
        for (int i = 0; i < members.Count; i++)
        {
            int others = members.Count - 1 - i;
            // Takes at least what the others could not hold, and at most what leaves them their
            // minimum. With 160 to share, a range of 40 to 90 and one other, that is 70 to 90; the
            // last one gets the remainder.
            float least = Math.Clamp(sum - (range.Y * others), range.X, range.Y);
            float most = Math.Clamp(sum - (range.X * others), least, range.Y);
            float part = Dice.Float(least, most);
            members[i] = members[i] with { curHealth = members[i].MaxHealth * part / 100 };
            sum -= part;
        }
    }

    /// <summary>The enemies stand on an arc before the ally, wider the more they are.</summary>
    private static void Place(SquadSpawnData ally, SquadSpawnData enemies)
    {
        var members = enemies.squadMembersData;
        float allyRadius = Tuning.GetNavRadius(ally.allyScheme!.template!);
        var away = Vector3.UnitZ.Rotate(Dice.Float(0, 360), Vector3.UnitY);
        var place = members[0].position + (away * 2 * allyRadius);
        ally.squadMembersData[0] = ally.squadMembersData[0] with { position = place };

        int largest = EnemySpawner_Legacy.Required.MaxSquadSize;
        // Two members or fewer get the narrowest sector, and a limit of 2 would divide by zero.
        float part = largest <= 2 ? 0 : Math.Clamp((members.Count - 2f) / (largest - 2), 0, 1);
        float sector = members.Count == 1 ? 0 : float.Lerp(Tuning.SkirmishSectorAngleRange.min, Tuning.SkirmishSectorAngleRange.max, part);
        for (int i = 0; i < members.Count; i++)
        {
            var scheme = members[i].enemyScheme!;
            // Spreads them evenly around the middle: three in a sector of 90 stand at -45, 0 and
            // 45.
            float angle = members.Count == 1 ? 0 : sector * (((float)i / (members.Count - 1)) - 0.5f);
            float distance = (Tuning.skirmishDistance * Tuning.AttackRange) + allyRadius + (scheme.GetScaleMult(members[i].reinforce) * Tuning.GetNavRadius(scheme.template!));
            members[i] = members[i] with { position = place - (away.Rotate(angle, Vector3.UnitY) * distance) };
        }
    }
}
