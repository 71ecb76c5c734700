/*
 * Shows one leaderboard entry in a row built by Lay. Init stores the entry, fills the texts, sets
 * colours by place, takes rating, flag and the state of the inspect button from the metadata, and
 * then lifts the cover. Forget puts the cover back. A click on the button unpacks the party from
 * the stored metadata and hands it to EventManager together with the entry.
 */
namespace Game;

/// <summary>A row of the ranking, for another player or for the player himself.</summary>
public sealed partial class LeaderboardOtherUserCard : Component
{
    public const float Height = 66, HeightOfTheFirst = 90;

    public Label nameText, rankText, scoreText, partyRatingText, contributionText;
    public Image flagImg, contributionBG, accent, seperator, infoIconImg;

    /// <summary>Tints the whole row in the colour of the player's medal.</summary>
    public Image wash;

    /// <summary>Trophy for the first place. Null in the player's own row.</summary>
    public SceneObject? firstPlaceIcon;
    public SceneObject loadingPanel;
    public ShineEffect? uiShiny;
    public Button infoButton;
    public Sprite infoIconSprite, noInfoIconSprite;

    LeaderboardEntry? _leaderboardEntry;
    Dictionary<string, string>? metadata;

    public void Init(LeaderboardEntry entry)
    {
        _leaderboardEntry = entry;
        (nameText.Text, rankText.Text) = (entry.ShownName(), $"{entry.Rank + 1}");
        scoreText.Say(() => entry.Score.ToStringWithThousandSeperators());
        ShowPlace(entry.Rank);
        if (!string.IsNullOrEmpty(entry.Metadata))
            ShowMetadata(ScoreMetadata.Read(entry.Metadata));
        loadingPanel.SetActive(false);
    }

    /// <summary>Removes the entry and covers the row until there is a new one.</summary>
    public void Forget()
    {
        // Enabled derives the cover from this field. SetYouUi calls Forget before it activates the
        // row, so the row stays covered until Init brings the score.
        _leaderboardEntry = null;
        loadingPanel.SetActive(true);
    }

    /// <summary>
    /// The button is enabled only for metadata of the known version, so the map isn't null when
    /// this runs.
    /// </summary>
    public void OnClickInfo() =>
        EventManager.OpenInspectPlayerPanel(new LeaderboardMetadataCompressor().DecompressWholeParty(metadata), _leaderboardEntry!);

    protected override void Enabled() => loadingPanel.SetActive(_leaderboardEntry is null);

    void ShowPlace(int rank)
    {
        if (firstPlaceIcon != null)
        {
            firstPlaceIcon.SetActive(rank == 0);
            // Sets the height for other places too, because a pooled row may have shown the first
            // place before.
            Object.Rect.SetSize(1, rank == 0 ? HeightOfTheFirst : Height);
            // Makes room for the trophy, which covers 5 to 57 from the top. In a row of 90 the
            // label's centre moves from 45 to 70, so its 26 units span 57 to 83.
            rankText.Object.Rect.AnchoredPosition = rankText.Object.Rect.AnchoredPosition with { Y = rank == 0 ? -25 : 0 };
        }
        bool hasMedal = rank < PlaceStyle.Medals;
        // The rank counts from 0, but IndexOf expects a place from 1. Rank 2 gives index 2, the
        // last medal, and every rank from 3 on gives index 3, the shared style.
        var style = PlaceStyle.All[PlaceStyle.IndexOf(rank + 1)];
        scoreText.Colour = contributionText.Colour = hasMedal ? Theme.OnLight : Theme.OnDark;
        (contributionBG.Colour, accent.Colour, seperator.Colour) = (style.Field, style.Accent, style.Accent);
        (wash.IsEnabled, wash.Colour, rankText.Colour) = (hasMedal, style.Light, hasMedal ? style.Accent : Theme.White);
        if (hasMedal)
            uiShiny?.Play();
        else
            uiShiny?.Stop();
    }

    /// <param name="map">The entry's metadata, or null if it can't be read.</param>
    void ShowMetadata(Dictionary<string, string>? map)
    {
        metadata = map;
        if (map is null)
            partyRatingText.Text = "";
        else if (map.TryGetValue(ScoreMetadata.Rating, out string? rating))
            partyRatingText.Say(() => ScoreMetadata.ShownRating(rating));
        if (map?.GetValueOrDefault(ScoreMetadata.Country) is { } country)
            flagImg.Sprite = GameConstants.Instance.GetFlagFromCountryCode(country);
        flagImg.IsEnabled = map is not null && flagImg.Sprite is not null;
        // Metadata that can't be read yields null here, so the button stays disabled and gets the
        // minus sign.
        infoButton.Interactable = map?.GetValueOrDefault(ScoreMetadata.Version) == ScoreMetadata.KnownVersion;
        infoIconImg.Sprite = infoButton.Interactable ? infoIconSprite : noInfoIconSprite;
    }
}
