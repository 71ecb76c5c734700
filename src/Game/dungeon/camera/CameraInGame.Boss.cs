namespace Game;

// The camera during a boss fight. After the death of a surprise boss, the camera returns to the party's view.
partial class CameraInGame
{
    /// <summary>
    /// Distance from the boss in units. When his fight begins, heroes further away are left out of the view, unless no other hero is in it.
    /// </summary>
    const float FarFromBoss = 25;

    Routine? bossFightVCamRoutine;
    TargetSlot[]? bossTargetsBeforeBoss;

    void AddBossToCameraFollow(SceneObject bossObj)
    {
        bossTargetsBeforeBoss = [.. ctg_Boss.targets];
        StopRoutine(bossFightVCamRoutine);
        bossFightVCamRoutine = StartRoutine(WaitBeforeEnablingBossFightVCam(bossObj));
    }

    IEnumerator<Wait> WaitBeforeEnablingBossFightVCam(SceneObject bossObj)
    {
        CheckDistanceWithBossObj(bossObj);
        var party = ActiveGroup.targets[..HeroSlots];
        foreach (ref var slot in party.AsSpan())
        {
            if (!IsHero(slot.target))
                slot.target = null;
            else if (slot.weight != 0)
                slot.weight = 1;
        }
        ctg_Boss.targets = [.. party, ctg_Boss.targets[HeroSlots] with { target = bossObj.Transform }];
        if (HeroRescueCage != null)
            ctg_Boss.targets = [.. ctg_Boss.targets, new(HeroRescueCage.Transform, 1, 1)];

        ctg_Boss.Object.SetActive(true);
        yield return Wait.EndOfFrame;
        vcam_Boss.Object.SetActive(true);
        do
            yield return Wait.EndOfFrame;
        while (brain.IsBlending);
        vcam.Object.SetActive(false);
        ctg.Object.SetActive(false);
    }

    void CheckDistanceWithBossObj(SceneObject bossObj)
    {
        cameraManualControl = false;
        for (int hero = 0; hero < characters.Count; hero++)
        {
            if (characters[hero] == null)
                continue;
            if (Vector3.Distance(characters[hero].Transform.Position, bossObj.Transform.Position) > FarFromBoss)
                RemoveDistantCharacterFromCameraImmediately(hero);
            else
                AddCloseCharacterToCameraImmediately(hero);
        }
    }

    void RemoveBossFromCameraFollow(SceneObject bossObj)
    {
        StopRoutine(bossFightVCamRoutine);
        bossFightVCamRoutine = null;
        for (int slot = 0; slot < HeroSlots; slot++)
        {
            if (IsHero(ctg.targets[slot].target) && ctg.targets[slot].target == ctg_Boss.targets[slot].target)
                ctg.targets[slot].weight = ctg_Boss.targets[slot].weight;
        }
        ctg.Object.SetActive(true);
        vcam.Object.SetActive(true);
        vcam_Boss.Object.SetActive(false);
        StartRoutine(WaitBeforeDisablingBossTargetGroup());
    }

    IEnumerator<Wait> WaitBeforeDisablingBossTargetGroup()
    {
        do
            yield return Wait.EndOfFrame;
        while (brain.IsBlending);
        // If another boss has appeared while the camera was moving back, his fight still needs this target group.
        if (bossFightVCamRoutine is not null)
            yield break;
        ctg_Boss.Object.SetActive(false);
        ctg_Boss.targets = bossTargetsBeforeBoss ?? ctg_Boss.targets;
    }
}
