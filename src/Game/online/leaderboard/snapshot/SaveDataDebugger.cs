using System.Text;

namespace Game;

public static class SaveDataDebugger
{
    /// <summary>Logs a packed party as other players' games will read it.</summary>
    public static void PrintDecompressedData(string? base64String)
    {
        if (string.IsNullOrEmpty(base64String))
        {
            CustomDebug.LogWarning("Provided string is empty.");
            return;
        }
        var text = new StringBuilder().AppendLine("<b>=== DECOMPRESSED SAVE DATA ===</b>\n");
        foreach (var (slot, hero) in new LeaderboardMetadataCompressor().DecompressWholeParty(new() { [ScoreMetadata.Party] = base64String }).Index())
        {
            if (hero is not null)
                Describe(text, slot, hero);
        }
        CustomDebug.Log(text);
    }

    static void Describe(StringBuilder text, int slot, CharacterSaveDataWithItems whole)
    {
        var hero = whole.CharacterData;
        text.AppendLine($"index {slot}")
            .AppendLine($"<color=#00FFFF><b>[Character {slot}]</b></color>")
            .AppendLine($"Class: {hero.characterClass} | Level: {hero.characterLevel}")
            .AppendLine($"  Rarity: {hero.characterRarity} | Modular ID: {hero.modularCharacterId}");
        if (hero.upgradeSaveDatas is [var training, ..])
            text.AppendLine($"  Upgrade Level: {training.upgradeLevel}");
        text.AppendLine($"\n  <color=#00FF00><b>--- Equipped Items ({hero.equippedItemsSaveDatas.Count}) ---</b></color>");
        foreach (var (place, item) in whole.DeepItemsData.Index())
        {
            text.AppendLine($"  <b>Item {place + 1}:</b> Definition ID: {item.itemDefinitionId} ");
            foreach (var attribute in item.attributes)
            {
                string value = attribute.value?.ToString() ?? "";
                bool isPacked = attribute.name == LeaderboardMetadataCompressor.Affixes && !value.StartsWith('{');
                text.AppendLine($"    > {attribute.name}: {(isPacked ? "[Compressed Binary Stats Payload]" : value)}");
            }
            if (item.attributes.Count == 0)
                text.AppendLine("    > (No custom attributes saved)");
            text.AppendLine();
        }
        text.AppendLine("--------------------------------------------------\n");
    }
}
