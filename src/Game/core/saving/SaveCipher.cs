using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>What the inventory file is locked with, here and in the cloud. Another key makes every existing file unreadable.</summary>
public sealed class SaveSettings : DataAsset
{
    internal const string AssetName = "Save Settings";

    /// <summary>16 decimal digits.</summary>
    public string cipherKey = "";

    protected override void Check()
    {
        if (cipherKey.Length != 16 || !cipherKey.All(char.IsAsciiDigit))
            throw new ContentException($"{Name}: the cipherKey must have 16 decimal digits; write it as a text.");
    }
}

/// <summary>
/// Turns a text into the content of a locked file and back. The same text always gives the same content: that is the file's format.
/// </summary>
public sealed class SaveCipher(string key)
{
    static readonly byte[] NoVector = new byte[16];

    /// <summary>A locked file has no checksum, but damage to it hardly ever leaves letters that make sense.</summary>
    static readonly Encoding Letters = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    readonly byte[] _key = Encoding.UTF8.GetBytes(key);

    public static SaveCipher FromSettings() => new(Assets.Get<SaveSettings>(SaveSettings.AssetName).cipherKey);

    public byte[] Encrypt(string plainText)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        return aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), NoVector);
    }

    /// <summary>Throws for anything else than a locked text.</summary>
    public string Decrypt(byte[] cipherData)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        return Letters.GetString(aes.DecryptCbc(cipherData, NoVector)).TrimStart('\uFEFF');
    }
}
