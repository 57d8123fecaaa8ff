/// <summary>Offers the player talents at new levels. Each generation has its own.</summary>
public interface ITalentTeacher
{
    /// <summary>Of whichever generation is played.</summary>
    static ITalentTeacher Current => PlayerSpawner_Legacy.IsPlayerSpawned ? TalentManager_Legacy.Required : TalentManager.Required;

    bool NeedToChooseTalent { get; }

    /// <summary>There is nothing left to offer.</summary>
    bool AreAllTalentsLearned { get; }

    /// <summary>The level that the next offer is for, which may be below the player's.</summary>
    int OfferedLevel { get; }

    /// <summary>Seconds between a new level and the offer of talents.</summary>
    float OfferDelay { get; }

    /// <summary>The player lives in the world, in no menu, no fight and no meal.</summary>
    bool IsPlaying { get; }

    /// <summary>Somebody is near who would attack the player if it noticed it.</summary>
    bool IsInDanger { get; }

    /// <summary>What the player may choose from. Either may be missing.</summary>
    (TalentBase? Talent1, TalentBase? Talent2) FindOffer();

    void Choose(TalentBase chosenTalent, TalentBase? otherTalent);

    /// <inheritdoc cref="TalentManagerBase{TManager,TTalent}.ChooseBothTalents"/>
    void ChooseBoth(TalentBase talent1, TalentBase talent2, Action<bool> chooseEndCallback);
}
