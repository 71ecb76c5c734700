namespace Game;

/// <summary>Shows items and heroes that were just found, one card after the other. Waiting items come before waiting heroes.</summary>
public sealed partial class InGameLootPanel : Component
{
    public SceneObject itemCard, heroCard, seperator, cardParent;
    public ItemCardUi itemCardUi;
    public HeroCardUi heroCardUi;

    readonly Queue<Item> itemsToShow = [];
    readonly Queue<Character_Data> heroesToShow = [];

    protected override void Enabled()
    {
        EventManager.OnItemDropInGame += ItemDropped;
        EventManager.OnHeroRescued += HeroRescued;
    }

    protected override void Disabled()
    {
        EventManager.OnItemDropInGame -= ItemDropped;
        EventManager.OnHeroRescued -= HeroRescued;
    }

    /// <summary>Hides the current card and shows the next one, if there is one. Called when a card has faded out.</summary>
    public void ShowItemIfExists()
    {
        foreach (var part in (ReadOnlySpan<SceneObject>)[cardParent, heroCard, itemCard, seperator])
            part.SetActive(false);
        if (Object.ActiveInHierarchy)
            StartRoutine(ShowNextAfterThisFrame());
    }

    void ItemDropped(Item item)
    {
        itemsToShow.Enqueue(item);
        ShowNext();
    }

    void HeroRescued(Character_Data characterData)
    {
        heroesToShow.Enqueue(characterData);
        ShowNext();
    }

    IEnumerator<Wait> ShowNextAfterThisFrame()
    {
        yield return Wait.EndOfFrame;
        ShowNext();
    }

    void ShowNext()
    {
        if (cardParent.ActiveSelf)
            return;
        if (itemsToShow.TryDequeue(out var item))
        {
            itemCardUi.InitForInGameLootDrop(item);
            Show(itemCard);
        }
        else if (heroesToShow.TryDequeue(out var hero))
        {
            heroCardUi.InitForRetirePanel(hero);
            Show(heroCard);
        }
    }

    void Show(SceneObject card)
    {
        foreach (var part in (ReadOnlySpan<SceneObject>)[cardParent, card, seperator])
            part.SetActive(true);
    }
}
