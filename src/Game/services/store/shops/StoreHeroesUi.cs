namespace Game;

/// <summary>The saved record of a hero on sale. These fields are the saved format: never rename or reorder them.</summary>
public sealed class CharacterForSaleDataForSave
{
    public CharacterClass characterClass;
    public Rarity rarity;

    /// <summary>Number of the hero's look, from 1.</summary>
    public int visualId;
    public bool isBought;
    public string characterName = "";
}

public sealed class CharacterForSaleDatasForSale
{
    public List<CharacterForSaleDataForSave> characterForSaleDatas = [];
}

/// <param name="characterData">The hero. He is created again from his record whenever the store is opened.</param>
public sealed record CharacterForSaleData(Character_Data characterData, CharacterForSaleDataForSave data);

/// <summary>
/// Sells three heroes, one for a video and two for Diamonds. The rarity of the player's best hero limits the rarity of the heroes for
/// Diamonds.
/// </summary>
public sealed class StoreHeroesUi : RenewingShop
{
    public const string Key = "CharacterForSaleDatas", LimiterId = "StoreHeroFree";

    const int HeroesOnSale = 3;

    static readonly Dictionary<Rarity, double> rarityPrices =
        new() { [Rarity.Common] = 80, [Rarity.Rare] = 120, [Rarity.Epic] = 250, [Rarity.Legendary] = 500 };

    /// <summary>
    /// Thresholds for the rarity of a hero sold for Diamonds. The rarity of the player's best hero selects the row; Mythic uses the last
    /// one. The index of the first threshold that is at least as high as a random number from 0 to 99 is the rarity.
    /// </summary>
    static readonly int[][] Thresholds = [[100], [95, 100], [70, 97, 100], [40, 75, 98, 100]];

    public List<CharacterForSaleData> charactersOnSaleData = [];
    public Transform instantiateParent;
    public List<StoreHeroItemCard> instantiatedList = [];
    public StoreConfirmPanel confirmation;
    public bool inited;

    public static StoreHeroesUi Build(Ui ui) => ui.Shelf<StoreHeroesUi>("Hero Shop", shop =>
    {
        shop.LayHead(ui, "Shelf_Heroes");
        shop.instantiateParent = ui.Row(static () => { }, gap: 7, name: "Cards").Tall(StoreHeroItemCard.Height);
    });

    public void Init()
    {
        Load();
        if (charactersOnSaleData.Count == 0 || CheckIfShouldResetAds())
            DecideCharacters();
        ShowCards();
        inited = true;
    }

    /// <summary>Loads the saved heroes. If one of them is invalid, the shop stays empty, so that new ones are chosen.</summary>
    public void Load()
    {
        charactersOnSaleData.Clear();
        if (SavedText.TryRead(Json.Records, Key, Preferences.GetText(Key), out CharacterForSaleDatasForSale? saved)
            && saved.characterForSaleDatas is { Count: HeroesOnSale } records && records.TrueForAll(CanBeSold) && LoadCreationTime())
            charactersOnSaleData = records.ConvertAll(CreateCharacterExisting);
    }

    public void Save()
    {
        var record = new CharacterForSaleDatasForSale { characterForSaleDatas = charactersOnSaleData.ConvertAll(static one => one.data) };
        Preferences.Set(Key, Json.Records.Write(record));
        Preferences.Set(TimerKey, PackedDate.OfUtc(creationTime));
        Preferences.FlushLater();
    }

    public void DecideCharacters()
    {
        charactersOnSaleData.Clear();
        for (int place = 0; place < HeroesOnSale; place++)
        {
            charactersOnSaleData.Add(CreateCharacterNew(new()
            {
                characterClass = Dice.Pick(GearRules.Classes),
                visualId = Dice.Range(1, GameConstants.Instance.modularCharacters.Count + 1),
                rarity = place == 0 ? Rarity.Common : DecideRarity(),
            }));
        }
        WaresDrawn();
    }

    public Rarity DecideRarity()
    {
        int best = GlobalVariables.Instance.allCharacters.Select(static hero => (int)hero.characterRarity).DefaultIfEmpty().Max();
        int draw = Dice.Range(0, 100);
        return (Rarity)Array.FindIndex(Thresholds[Math.Min(best, Thresholds.Length - 1)], most => draw <= most);
    }

    public CharacterForSaleData CreateCharacterNew(CharacterForSaleDataForSave record)
    {
        record.characterName = "";
        return CreateCharacterExisting(record);
    }

    /// <summary>Creates the hero of a record. A record without a name gets the name of the new hero.</summary>
    public CharacterForSaleData CreateCharacterExisting(CharacterForSaleDataForSave record)
    {
        var hero = new CharacterCreator()
            .CreateCharacterForPurchase(record.characterClass, record.rarity, record.visualId, 1, record.characterName);
        EventManager.InitCharacterForPurchase(hero, null);
        record.characterName = hero.characterName;
        return new(hero, record);
    }

    public void ReorderWithRarity() => charactersOnSaleData = [.. charactersOnSaleData.OrderBy(static one => one.data.rarity)];

    public bool CheckIfShouldResetAds() => IsStale();

    public void CheckResetAds()
    {
        if (!CheckIfShouldResetAds())
            return;
        // An open confirmation must be closed, because it would now buy another hero at another price.
        confirmation.OnClickCancel();
        DecideCharacters();
        ShowCards();
    }

    public bool IsSold(Character_Data hero) =>
        GlobalVariables.Instance.allCharacters.Contains(hero) || OfferOf(hero) is { isBought: true };

    public void CharacterBought(Character_Data hero)
    {
        if (OfferOf(hero) is not { } offer)
            return;
        offer.isBought = true;
        Save();
        if (inited && !IsDestroyed)
            ShowCards();
    }

    public void GetAndSetRemoteValuesIfAvailable()
    {
        if (RemoteConfigManager.GetRemoteList<RemoteConfig_AdLimiterValuesClass>("AdLimiterValues")
            .Find(static row => row.adId == LimiterId) is { resetTimeInHours: > 0 } remote)
            resetTimerInHours = remote.resetTimeInHours;
    }

    protected override void SecondPassed() => CheckResetAds();

    protected override void Disabled()
    {
        if (inited)
            Save();
    }

    /// <summary>
    /// Returns the record of a hero on sale, or null if the shop has other heroes by now. The heroes are created again whenever the store
    /// is opened, so a hero from before is found by his name and look.
    /// </summary>
    CharacterForSaleDataForSave? OfferOf(Character_Data hero)
    {
        if (!inited)
            Load();
        return (charactersOnSaleData.Find(one => one.characterData == hero)
            ?? charactersOnSaleData.Find(one => (one.data.characterName, one.data.visualId) == (hero.characterName, hero.modularCharacterId)))?.data;
    }

    void ShowCards()
    {
        ReorderWithRarity();
        foreach (var (place, (hero, data)) in charactersOnSaleData.Index())
        {
            if (place == instantiatedList.Count)
                instantiatedList.Add(Instantiate<StoreHeroItemCard>(StoreHeroItemCard.Template, instantiateParent));
            instantiatedList[place].Init(hero, place == 0 ? 0 : rarityPrices[data.rarity], data.isBought, this);
        }
    }

    static bool CanBeSold(CharacterForSaleDataForSave? record) =>
        record is not null && GearRules.Classes.Contains(record.characterClass) && rarityPrices.ContainsKey(record.rarity);
}
