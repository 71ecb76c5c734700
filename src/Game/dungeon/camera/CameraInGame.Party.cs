namespace Game;

// A picture that holds heroes in different rooms shows none of them well: whoever strays is left out until he is back.
partial class CameraInGame
{
    /// <summary>Units between two heroes. In between nothing changes, so the picture doesn't pump.</summary>
    const float Far = 14, Near = 12;

    [Flags]
    enum Pairs { None = 0, FirstAndSecond = 1, FirstAndThird = 2, SecondAndThird = 4, All = 7 }

    /// <summary>One entry for each time that a hero was to leave the picture.</summary>
    readonly List<int> charactersRemovedFromCameraIndex = [];

    /// <summary>The player has chosen a hero.</summary>
    bool cameraManualControl;

    IEnumerator<Wait> CharacterCameraDistanceController()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            CalculateDistanceBetweenCharacters();
        }
    }

    void CalculateDistanceBetweenCharacters()
    {
        Pairs far = Pairs.None, near = Pairs.None;
        ReadOnlySpan<(Pairs, int, int)> pairs = [(Pairs.FirstAndSecond, 0, 1), (Pairs.FirstAndThird, 0, 2), (Pairs.SecondAndThird, 1, 2)];
        foreach (var (pair, one, other) in pairs)
        {
            if (other >= characters.Count || characters[one] == null || characters[other] == null)
                continue;
            float distance = Between(one, other);
            far |= distance > Far ? pair : Pairs.None;
            near |= distance < Near ? pair : Pairs.None;
        }
        if (!cameraManualControl)
            LeaveOut(far);
        TakeIn(near);
    }

    float Between(int one, int other) => Vector3.Distance(characters[one].Transform.Position, characters[other].Transform.Position);

    /// <summary>
    /// Two pairs that are far apart share a hero: he has run off, and goes. Of a single pair one goes, and the third hero,
    /// who stands between them, keeps the other company. When nobody is near anybody, only the first hero stays.
    /// </summary>
    void LeaveOut(Pairs far)
    {
        if (far == Pairs.None)
            return;
        if (far == Pairs.All)
            RemoveDistantCharacterFromCamera(1);
        RemoveDistantCharacterFromCamera(far switch
        {
            Pairs.FirstAndSecond => 0,
            Pairs.FirstAndThird => Between(0, 1) > Between(2, 1) ? 0 : 2,
            Pairs.SecondAndThird or Pairs.All => 2,
            _ => InBoth(far),
        });
    }

    /// <summary>
    /// Two pairs that are near each other share a hero, who joins them to one party. A single pair brings back its later hero, but the second
    /// and the third may both be far from the first, so they bring back nobody.
    /// </summary>
    void TakeIn(Pairs near)
    {
        if (near == Pairs.All || (near == Pairs.FirstAndSecond && characters.Count == 2))
        {
            // They are all together again, whomever the player wanted to see.
            bool wasAnybodyOut = near == Pairs.All ? charactersRemovedFromCameraIndex.Count > 0 : !IsInFull(0) || !IsInFull(1);
            if (!wasAnybodyOut)
                return;
            for (int hero = 0; hero < characters.Count; hero++)
                AddCloseCharacterToCamera(hero);
            cameraManualControl = false;
        }
        else if (!cameraManualControl && near is not (Pairs.None or Pairs.SecondAndThird))
        {
            AddCloseCharacterToCamera(near switch { Pairs.FirstAndSecond => 1, Pairs.FirstAndThird => 2, _ => InBoth(near) });
        }
    }

    /// <summary>The hero that two pairs share.</summary>
    static int InBoth(Pairs two) => !two.HasFlag(Pairs.SecondAndThird) ? 0 : two.HasFlag(Pairs.FirstAndSecond) ? 1 : 2;

    void CharacterIndicatorClicked(Character_Data characterData)
    {
        if (vcam_Boss.IsActiveAndEnabled)
            return;
        cameraManualControl = true;
        for (int hero = 0; hero < characters.Count; hero++)
        {
            if (characters[hero] == null)
                continue;
            if (characters[hero].characterData == characterData)
                AddCloseCharacterToCamera(hero);
            else
                RemoveDistantCharacterFromCameraImmediately(hero);
        }
    }

    void RemoveDistantCharacterFromCamera(int hero)
    {
        if (GiveUpSlot(hero) is { } slot)
            FadeWeight(ActiveGroup, slot, 0);
    }

    void RemoveDistantCharacterFromCameraImmediately(int hero)
    {
        if (GiveUpSlot(hero) is { } slot)
            SetWeight(ActiveGroup, slot, 0);
    }

    /// <summary>None when he has to stay in the picture.</summary>
    int? GiveUpSlot(int hero)
    {
        charactersRemovedFromCameraIndex.Add(hero);
        return FindCharacterIndexInFollowCam(hero) is { } slot && IsAnotherHeroShown(slot) ? slot : null;
    }

    void AddCloseCharacterToCamera(int hero)
    {
        if (IsInFull(hero) || FindCharacterIndexInFollowCam(hero) is not { } slot)
            return;
        CustomDebug.Log($"girdi{slot + 1}");
        FadeWeight(ActiveGroup, slot, 1);
        charactersRemovedFromCameraIndex.Remove(hero);
    }

    void AddCloseCharacterToCameraImmediately(int hero)
    {
        charactersRemovedFromCameraIndex.Remove(hero);
        if (FindCharacterIndexInFollowCam(hero) is { } slot)
            SetWeight(ActiveGroup, slot, 1);
    }

    bool IsInFull(int hero) => FindCharacterIndexInFollowCam(hero) is not { } slot || ActiveGroup.targets[slot].weight >= 1;

    /// <summary>The last hero in the picture is never left out.</summary>
    bool IsAnotherHeroShown(int besideSlot)
    {
        for (int slot = 0; slot < HeroSlots; slot++)
        {
            if (slot != besideSlot && IsHero(ActiveGroup.targets[slot].target) && WantedWeight(ActiveGroup, slot) > 0)
                return true;
        }
        return false;
    }

    /// <summary>Heroes move up in the list when one dies, and keep their slots.</summary>
    int? FindCharacterIndexInFollowCam(int hero)
    {
        for (int slot = 0; slot < HeroSlots && characters[hero] != null; slot++)
        {
            if (ActiveGroup.targets[slot].target == characters[hero].Transform)
                return slot;
        }
        return null;
    }

    static bool IsHero(Transform? target) => target.OrNull()?.Object.Get<PlayableCharacter_Base>() != null;
}
