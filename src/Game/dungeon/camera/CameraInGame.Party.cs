namespace Game;

// Leaves heroes who have strayed from the party out of the view, because a view of several rooms would show none of them well.
partial class CameraInGame
{
    /// <summary>Distance in units above which two heroes count as far apart.</summary>
    const float Far = 14;

    /// <summary>
    /// Distance in units below which two heroes count as near each other. Smaller
    /// than <see cref="Far"/>, so that the view doesn't zoom back and forth.
    /// </summary>
    const float Near = 12;

    [Flags]
    enum Pairs { None = 0, FirstAndSecond = 1, FirstAndThird = 2, SecondAndThird = 4, All = 7 }

    /// <summary>Indexes of the heroes whom the camera has left out of the view, or has tried to. May contain duplicates.</summary>
    readonly List<int> charactersRemovedFromCameraIndex = [];

    /// <summary>Whether the player has chosen which hero to watch.</summary>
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

    /// <summary>Takes heroes who are far from the others out of the view. At least one hero stays in it.</summary>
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
    /// Brings back heroes who are near each other again. If only the second and the third hero are near each other, nobody returns, because
    /// both may be far from the first.
    /// </summary>
    void TakeIn(Pairs near)
    {
        if (near == Pairs.All || (near == Pairs.FirstAndSecond && characters.Count == 2))
        {
            bool wasAnybodyOut = near == Pairs.All ? charactersRemovedFromCameraIndex.Count > 0 : !IsInFull(0) || !IsInFull(1);
            if (!wasAnybodyOut)
                return;
            for (int hero = 0; hero < characters.Count; hero++)
                AddCloseCharacterToCamera(hero);
            // All heroes are together again, so the camera no longer keeps to the hero whom the player has chosen.
            cameraManualControl = false;
        }
        else if (!cameraManualControl && near is not (Pairs.None or Pairs.SecondAndThird))
        {
            AddCloseCharacterToCamera(near switch { Pairs.FirstAndSecond => 1, Pairs.FirstAndThird => 2, _ => InBoth(near) });
        }
    }

    /// <summary>Returns the index of the hero who is in both pairs.</summary>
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

    /// <summary>Records that a hero should leave the view. Returns his slot, or null if he can't be removed.</summary>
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

    /// <summary>Whether a hero in any other slot is in view. Heroes who are fading out don't count.</summary>
    bool IsAnotherHeroShown(int besideSlot)
    {
        for (int slot = 0; slot < HeroSlots; slot++)
        {
            if (slot != besideSlot && IsHero(ActiveGroup.targets[slot].target) && WantedWeight(ActiveGroup, slot) > 0)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Returns a hero's slot in the camera's group, or null. Indexes and slots can differ: a dead hero is removed from the list, so the
    /// heroes after him get lower indexes.
    /// </summary>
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
