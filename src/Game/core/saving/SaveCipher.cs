using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>The key that encrypts the inventory file on the device. With another key, existing files can't be read.</summary>
public sealed class SaveSettings : DataAsset
{
    internal const string AssetName = "Save Settings";

    /// <summary>The key, as a text of 16 decimal digits.</summary>
    public string cipherKey = "";

    protected override void Check()
    {
        if (cipherKey.Length != 16 || !cipherKey.All(char.IsAsciiDigit))
            throw new ContentException($"{Name}: the cipherKey must have 16 decimal digits; write it as a text.");
    }
}

/// <summary>
/// Encrypts and decrypts the text of a save file. The same text always gives the same bytes, because the format has no random part.
/// </summary>
public sealed class SaveCipher(string key)
{
    static readonly byte[] ZeroVector = new byte[16];

    /// <summary>
    /// Encoding that throws an exception for invalid UTF-8. This detects damaged files: they have no checksum, but their decrypted text is
    /// hardly ever valid.
    /// </summary>
    static readonly Encoding StrictUtf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    readonly byte[] _key = Encoding.UTF8.GetBytes(key);

    public static SaveCipher FromSettings() => new(Assets.Get<SaveSettings>(SaveSettings.AssetName).cipherKey);

    public byte[] Encrypt(string plainText)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        return aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), ZeroVector);
    }

    /// <summary>Returns the decrypted text. Throws an exception if the data can't be decrypted to a text.</summary>
    public string Decrypt(byte[] cipherData)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        return StrictUtf8.GetString(aes.DecryptCbc(cipherData, ZeroVector)).TrimStart('\uFEFF');
    }
}
