namespace Game;

/// <summary>
/// Lays out what a run or a chest has brought, face down, and turns it over card by card. It only shows:
/// everything is the player's already.
/// </summary>
public sealed partial class ShowAcquiredLootsUi : Component
{
    /// <summary>Game seconds from the turn of a card to its sound, and from there to the next card.</summary>
    const float Turns = .2f, Rests = .7f;

    public SceneObject mask, skipButton;

    /// <summary>Says so when there is no card at all.</summary>
    public SceneObject nothingText;

    /// <summary>The first child of each is its face, hidden until its turn has come.</summary>
    public Template cardContainer_Item, cardContainer_Hero, currencyCard, cardSeperator;
    public Transform cardContainerParent;
    public ScrollView scollRect;
    public AudioSource audioSource;
    public List<SoundClip> cardWoosh = [];

    /// <summary>From Rare to Legendary.</summary>
    public List<SoundClip> raritySfxs = [];

    /// <summary>By currency.</summary>
    public List<SoundClip> currencySfxs = [];

    /// <summary>Called once, when the last card lies open. Add to it after Init.</summary>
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

    /// <summary>The lists stay the caller's: nothing is kept of them but the cards.</summary>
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
        // A run has an entry for every currency, brought or not, so each of its currency cards has a separator before it, even a first one.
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
            // Before the first card its stud would stand between nothing.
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
        // Whoever waits for the end says so after this has begun.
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
        // Counted here: a strip that is too short to scroll would never report its end.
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
