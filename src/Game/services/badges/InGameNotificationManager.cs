namespace Game;

/// <summary>A saved counter for a badge. These fields are the saved format: never rename or reorder them.</summary>
public sealed class NotificationData
{
    public InGameNotificationType notificationType;

    /// <summary>Id of the item or hero that the counter belongs to; 0 if it belongs to the whole type.</summary>
    public uint id;
    public int amount;
}

/// <summary>Counts what is new or ready, for the badges in the menus.</summary>
public sealed class InGameNotificationManager : Component
{
    const string Key = "NotificationData", ResetKey = "ResetInGameNotificationForUpdate_1";

    /// <summary>The badge for each class and type of item, found by the names of the enumeration's values, such as Warrior_Helm.</summary>
    static readonly Dictionary<(CharacterClass, ItemType), InGameNotificationType> Kinds = (
        from wearer in Enum.GetValues<CharacterClass>()
        from type in Enum.GetValues<ItemType>()
        where Enum.IsDefined(typeof(InGameNotificationType), $"{wearer}_{type}")
        select ((wearer, type), Enum.Parse<InGameNotificationType>($"{wearer}_{type}"))).ToDictionary();

    public List<NotificationData> notificationDatas = [];

    public void Load()
    {
        if (SavedText.TryRead(Json.General, Key, Preferences.GetText(Key), out List<NotificationData?>? saved))
            notificationDatas = [.. saved.OfType<NotificationData>()];
        if (Preferences.GetInt(ResetKey) == 0)
        {
            notificationDatas.Clear();
            Preferences.Set(ResetKey, 1);
        }
        SetList();
    }

    public void SetList()
    {
        foreach (var kind in Enum.GetValues<InGameNotificationType>())
        {
            if (kind != InGameNotificationType.SkillPointAvailable && !notificationDatas.Exists(record => record.notificationType == kind))
                notificationDatas.Add(new() { notificationType = kind });
        }
    }

    public void Save(SaveType saveType)
    {
        if (saveType is not (SaveType.SaveNotification or SaveType.SaveAll))
            return;
        notificationDatas.RemoveAll(static record => record.amount == 0);
        var copies = notificationDatas.ConvertAll(static record => (record.notificationType, record.id, record.amount));
        Preferences.Set(Key, () => Json.General.Write(copies.ConvertAll(static copy =>
            new NotificationData { notificationType = copy.notificationType, id = copy.id, amount = copy.amount })));
        SaveManager.FlushCounters();
    }

    public void AddNotification(InGameNotificationType notificationType, int amount, uint id)
    {
        var target = notificationDatas.Find(record => record.notificationType == notificationType && (id == 0 || record.id == id));
        if (target is null)
            notificationDatas.Add(target = new() { notificationType = notificationType, id = id });
        target.amount = (int)Math.Min((long)target.amount + amount, int.MaxValue);
        Changed();
    }

    /// <summary>
    /// Lowers all counters of a type. If an id is given, lowers the first counter with that id instead, whatever its type. An amount of 0
    /// removes the counters.
    /// </summary>
    public void RemoveNotification(InGameNotificationType notificationType, int amount, uint id)
    {
        var targets =
            id == 0 ? notificationDatas.FindAll(record => record.notificationType == notificationType) : FirstWith(id) is { } one ? [one] : [];
        if (targets.Count == 0)
            return;
        foreach (var target in targets)
            target.amount = amount == 0 ? 0 : Math.Max(0, target.amount - amount);
        notificationDatas.RemoveAll(targets.Where(static target => target.amount == 0).ToHashSet().Contains);
        Changed();
    }

    /// <summary>Adds a badge for a new item. Items without a matching type of badge get none.</summary>
    public void AddItemNotification(Item item)
    {
        var type = MyTools.Instance.GetItemType(item.Category);
        var kind = InGameNotificationType.Cape;
        if (type == ItemType.Misc || Kinds.TryGetValue((item.Get<CharacterClass>("CharacterClass"), type), out kind))
            EventManager.AddNotification(kind, 1, item.Id);
    }

    /// <summary>Returns how many counters of this type are above 0, not their sum.</summary>
    public int GiveNotificationAmount(InGameNotificationType notificationType) =>
        notificationDatas.Count(record => record.notificationType == notificationType && record.amount > 0);

    /// <summary>
    /// Returns the amount of the first counter with this id. Returns -1 if the id has no counter of this type;
    /// <see cref="InGameNotificationType.NA"/> stands for any type.
    /// </summary>
    public int GiveNotificationAmount(uint id, InGameNotificationType notificationType) =>
        notificationType == InGameNotificationType.NA
            || notificationDatas.Exists(record => record.id == id && record.notificationType == notificationType)
            ? GiveNotificationAmount(id)
            : -1;

    public int GiveNotificationAmount(uint id) => FirstWith(id)?.amount ?? -1;

    protected override void Created() => Load();

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnSaveGame, Save, listens);
        EventManager.Listen(ref EventManager.OnAddNotification, AddNotification, listens);
        EventManager.Listen(ref EventManager.OnRemoveNotification, RemoveNotification, listens);
        EventManager.Listen(ref EventManager.OnGetNotificationAmount, GiveNotificationAmount, listens);
        EventManager.Listen(ref EventManager.OnGetNotificationAmountWithID, GiveNotificationAmount, listens);
        EventManager.Listen(ref EventManager.OnAddItemNotification, AddItemNotification, listens);
    }

    NotificationData? FirstWith(uint id) => notificationDatas.Find(record => record.id == id);

    void Changed()
    {
        EventManager.UpdateNotificationUIs();
        // The next flush calls Save. Calling Save here would copy all counters for every item that drops.
        SaveManager.FlushCounters();
    }
}
