namespace Game;

/// <summary>
/// Reveals loot: lays out cards face down and turns them over one by one. The player already owns everything that is shown.
/// </summary>
public sealed partial class ShowAcquiredLootsUi : Component
{
    /// <summary>Game seconds from the turn of a card to its sound.</summary>
    const float Turns = .2f;

    /// <summary>Game seconds from the sound of a card to the turn of the next one.</summary>
    const float Rests = .7f;

    public SceneObject mask, skipButton;

    /// <summary>Message that is shown if there are no cards.</summary>
    public SceneObject nothingText;

    /// <summary>
    /// Templates of the cards and of the separator between them. The first child of each one is inactive until it is revealed: the face of
    /// a card, or the separator's stud.
    /// </summary>
    public Template cardContainer_Item, cardContainer_Hero, currencyCard, cardSeperator;
    public Transform cardContainerParent;
    public ScrollView scollRect;
    public AudioSource audioSource;
    public List<SoundClip> cardWoosh = [];

    /// <summary>Sounds for rare, epic and legendary cards, in this order. Other rarities have no sound.</summary>
    public List<SoundClip> raritySfxs = [];

    /// <summary>Sounds for cards of a currency, indexed by currency.</summary>
    public List<SoundClip> currencySfxs = [];

    /// <summary>Called once, when all cards are open. Forgotten when the panel is deactivated.</summary>
    public Action? onAllCardsOpened;

    readonly List<(SceneObject card, SoundClip? sound)> cardContainers = [];
    readonly List<SceneObject> cardSeperators = [];

    public void Init(DropManager dropManager) => Reveal(dropManager.rescuedHeroes, dropManager.droppedItems, dropManager.currencyDroppedAmounts);

    public void Init(PackItemResult? result_item, PackCharacterResult? result_character)
    {
        if (result_item is not null)
            CustomDebug.Log("Currency Amounts Count: " + result_item.currencyDroppedAmounts.Count);
        Reveal(result_character?.characters ?? [], result_item?.selectedItems ?? [], result_item?.currencyDroppedAmounts ?? []);
    }

    public void OnClickSkip()
    {
        StopAllRoutines();
        foreach (var (card, _) in cardContainers)
            TurnOver(card);
        cardSeperators.ForEach(TurnOver);
        StartRoutine(ScrollTo(1, step: .03f, withSound: false));
        Finish();
    }

    protected override void Disabled()
    {
        Clear();
        onAllCardsOpened = null;
        Object.SetActive(false);
    }

    /// <summary>Creates the cards and begins to turn them over. The lists are only read, so the caller may go on using them.</summary>
    void Reveal(List<Character_Data> characters, List<Item> items, List<CurrencyDroppedAmount> currencyAmounts)
    {
        Clear();
        mask.SetActive(true);
        foreach (var hero in characters)
        {
            var card = Lay(cardContainer_Hero, hero.characterRarity, isSetApart: cardContainers.Count > 0);
            card.GetInChildren<HeroCardContainer>(inactive: true)!.Init(hero);
            card.GetInChildren<HeroCardUi>(inactive: true)!.InitForRetirePanel(hero);
        }
        foreach (var item in items)
            Lay(cardContainer_Item, item.Rarity(), isSetApart: cardContainers.Count > 0).GetInChildren<CardContainer>(inactive: true)!.Init(item);
        // A run lists every currency, even with an amount of 0, so its currencies always get a separator.
        bool areCurrenciesSetApart = characters.Count + items.Count + currencyAmounts.Count >= 2;
        foreach (var dropped in currencyAmounts.Where(static dropped => dropped.amount > 0))
        {
            var card = Lay(currencyCard, currencySfxs.At((int)dropped.currencyType), Theme.Gold, areCurrenciesSetApart);
            card.GetInChildren<CurrencyCard>(inactive: true)!.Init(dropped.currencyType, dropped.amount);
            card.GetInChildren<CardContainer>(inactive: true)!.Init(dropped);
        }
        nothingText.SetActive(cardContainers.Count == 0);
        Object.SetActive(true);
        skipButton.SetActive(cardContainers.Count > 0);
        StartRoutine(ShowOneByOne());
    }

    SceneObject Lay(Template kind, Rarity rarity, bool isSetApart) =>
        Lay(kind, raritySfxs.At(rarity - Rarity.Rare), Theme.Rarity[(int)rarity].Lighter(.25f), isSetApart);

    SceneObject Lay(Template kind, SoundClip? sound, Colour light, bool isSetApart)
    {
        if (isSetApart)
        {
            cardSeperators.Add(Instantiate(cardSeperator, cardContainerParent));
            // A separator before the first card has nothing to separate, so its stud is hidden.
            cardSeperators[^1].GetInChildren<Image>(inactive: true)!.IsEnabled = cardContainers.Count > 0;
        }
        var card = Instantiate(kind, cardContainerParent);
        card.GetInChildren<TurningCard>(inactive: true)!.flash.Colour = light;
        cardContainers.Add((card, sound));
        return card;
    }

    void Clear()
    {
        StopAllRoutines();
        foreach (var laid in cardContainers.Select(static laid => laid.card).Concat(cardSeperators))
            Destroy(laid);
        cardContainers.Clear();
        cardSeperators.Clear();
    }

    IEnumerator<Wait> ShowOneByOne()
    {
        scollRect.SetNormalized(0, 0);
        int count = cardContainers.Count;
        // Without cards, waits until the end of the frame, because the caller only sets the callback after Init.
        if (count == 0)
            yield return Wait.EndOfFrame;
        for (int i = 0; i < count; i++)
        {
            TurnOver(cardContainers[i].card);
            yield return Wait.Seconds(Turns);
            audioSource.Volume = 1;
            audioSource.PlayOneShot(cardContainers[i].sound);
            yield return Wait.Seconds(Rests);
            if (i < cardSeperators.Count)
                TurnOver(cardSeperators[i]);
            if (i < count - 1)
                StartRoutine(ScrollTo((i + 1f) / (count - 1), step: .06f / count, withSound: true));
        }
        Finish();
    }

    IEnumerator<Wait> ScrollTo(float goal, float step, bool withSound)
    {
        yield return Wait.EndOfFrame;
        if (withSound)
            PlayWoosh();
        // Counts the position here, because a row that is too short to scroll would never report that it has reached the end.
        for (float place = scollRect.NormalizedPosition.X; place < goal && !scollRect.IsDragged;)
        {
            scollRect.SetNormalized(0, place = MathF.Min(place + step, goal));
            yield return Wait.PhysicsStep;
        }
    }

    void PlayWoosh()
    {
        audioSource.Volume = .75f;
        if (cardWoosh.Count > 0)
            audioSource.PlayOneShot(cardWoosh[0]);
        else
            CustomDebug.LogWarning("CardWoosh list is empty or null.");
    }

    void Finish()
    {
        skipButton.SetActive(false);
        var tell = onAllCardsOpened;
        onAllCardsOpened = null;
        tell?.Invoke();
    }

    static void TurnOver(SceneObject card) => card.Transform.GetChild(0).Object.SetActive(true);
}
