namespace Tests;

// Quests, contracts and the store.
partial class Player
{
    /// <summary>What the player buys with his Diamonds, in this order. After the last one comes the first again.</summary>
    static readonly string[] Wishes = ["Tavern Guest", "Royal Chest", "Tavern Guest", "Guild Hero"];

    int _wishesMet;
    bool _hasSeenContracts;

    /// <summary>
    /// Texts of the contracts that the player can still try in a dungeon. The list is renewed whenever he reads the contracts.
    /// </summary>
    readonly Queue<string> _contracted = [];

    void ClaimQuests()
    {
        var entry = Await(() => Lit("Quests"));
        if (_hasSeenContracts && !entry.Shows("Badge"))
            return;
        Press(entry);
        _hasSeenContracts = false;
        var board = ReadBoard();
        for (; board.Exists(static notice => notice.button == "Claim"); board = ReadBoard())
        {
            var claim = Find(static button => button.IsLit && button.Says("Claim"));
            bool isContract = View.Around(claim)?.Shows("Diamond") == true && claim.Area.Width < 120;
            Begins(isContract ? "Contracts" : "Quests");
            Press(claim, isContract ? Pace : 1);
            // A reward such as a hero has a screen of its own, without a back arrow.
            // The interruption closes that screen and begins this task again.
            if (WayBack is null)
                throw new Interruption();
        }
        // Accepts the easiest contracts first: those that name neither a place nor a rarity are completed without special effort.
        var offers = board.Where(static notice => notice.button == "Accept").Select(static notice => notice.words)
            .OrderBy(static words => Array.Exists(Rarities, words.Contains) ? 2 : words.Contains('“') || words.Contains('(') ? 1 : 0).ToList();
        foreach (string offer in offers)
        {
            if (!TryPress(SeekContract("Accept", offer)))
                break;
        }
        _contracted.Clear();
        foreach (var (_, words) in (offers.Count > 0 ? ReadBoard() : board).Where(static notice => notice.button == "Go"))
            _contracted.Enqueue(words);
        _hasSeenContracts = true;
    }

    /// <summary>Returns all enabled buttons of the quests or contracts from top to bottom, each with the text beside it.</summary>
    List<(string button, string words)> ReadBoard()
    {
        ScrollToTheTop();
        _isStoryOver |= View.Says("The lanterns burn again");
        List<(string, string)> board = [];
        do
            board.AddRange(View.Controls.Where(static button => button.IsLit).Select(button => (button.Words, View.Around(button)?.Words ?? "")));
        while (Scroll(-Notches - 2));
        return [.. board.Where(static notice => notice is ("Claim", _) or ("Accept" or "Go", not "")).Distinct()];
    }

    Control? SeekContract(string button, string words) => Seek(control => control.Says(button) && View.Around(control)?.Words == words);

    void Shop()
    {
        // With fewer than three heroes, the player waits until the tutorial leads him to the store.
        if (_heroes < 3)
            return;
        Press("Store");
        Await(() => WayBack);
        string wish = Wishes[_wishesMet % Wishes.Length];
        var price = Find(button => button.TextFrom("[Diamond]") is not null && View.Text(wish)?.Middle.Y - button.Middle.Y is > 0 and < 130, wish);
        if (!TryPress(price))
            return;
        Press("Buy");
        _wishesMet++;
        // Begins this task again after the purchase, to buy more.
        throw new Interruption();
    }
}
