/*
 * Holds the switches and numbers that developers change while the game runs, in one shared
 * instance that other code reads through Current. Each setter goes through Store, which writes the
 * value and then notifies both events. Most options only keep their value until someone reads it;
 * GodMode, TimeScaleValue and HideUI also act on the game at once. The other parts of the class
 * add actions that use the same State and Party helpers.
 */
using System.ComponentModel;
using System.Runtime.CompilerServices;

namespace Game;

/// <summary>
/// Options and actions for developers. The <see cref="DebugPanel"/> lists every public property as an option, and every public method
/// without parameters as an action. Options aren't saved.
/// </summary>
public sealed partial class DebugOptions : INotifyPropertyChanged
{
    public static DebugOptions Current { get; internal set; } = new();

    public event Action<string>? OptionChanged;

    public event PropertyChangedEventHandler? PropertyChanged;

    [Listed(DebugCategory.Dungeon)]
    public bool GodMode
    {
        get;
        set
        {
            Store(ref field, value);
            // Applies the new value to the heroes who are already there; the event below covers
            // groups that are created later. The value must be stored first, because ApplyGodMode
            // reads the property.
            ApplyGodMode(Scenes.FindAll<PlayableCharacter_Base>());
            // Removed before it is added, so switching the option on twice still leaves a single
            // handler.
            EventManager.OnPlayableGroupInstantiated -= ApplyGodMode;
            if (value)
                EventManager.OnPlayableGroupInstantiated += ApplyGodMode;
        }
    }

    [Listed(DebugCategory.Dungeon)]
    public bool GuaranteedMimic { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Dungeon)]
    public bool GuaranteedSurpriseBoss { get; set => Store(ref field, value); }

    /// <summary>
    /// Switch and factor are separate options: turning this off keeps the factor below for the next
    /// time.
    /// </summary>
    [Listed(DebugCategory.Dungeon)]
    public bool HeroDamageMultiplierEnabled { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Dungeon), Between(1, 100, 1)]
    public float HeroDamageMultiplier { get; set => Store(ref field, value); } = 2;

    [Listed(DebugCategory.Dungeon)]
    public bool EnemyDamageMultiplierEnabled { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Dungeon), Between(1, 100, 1)]
    public float EnemyDamageMultiplier { get; set => Store(ref field, value); } = 2;

    [Listed(DebugCategory.Dungeon)]
    public bool MobCountMultiplierEnabled { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Dungeon), Between(1, 10, 1)]
    public float MobCountMultiplier { get; set => Store(ref field, value); } = 2;

    [Listed(DebugCategory.Dungeon)]
    public bool ItemDropRateMultiplierEnabled { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Dungeon), Between(1, 100, 1)]
    public float ItemDropRateMultiplier { get; set => Store(ref field, value); } = 2;

    [Listed(DebugCategory.Dungeon)]
    public bool GoldDropRateMultiplierEnabled { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Dungeon), Between(1, 100, 1)]
    public float GoldDropRateMultiplier { get; set => Store(ref field, value); } = 2;

    /// <summary>
    /// Listeners are told the name "ItemLvl" here, not the name of the property, so code that
    /// compares names must use that one.
    /// </summary>
    [Listed(DebugCategory.HeroGroup)]
    public int CreateTeam_ItemLvl { get; set => Store(ref field, value, "ItemLvl"); }

    /// <summary>
    /// The setter changes the speed of the game at once; at 0 the clock stands still. The initial 1
    /// goes straight into the backing field, without running the setter, so creating the options
    /// neither touches the clock nor raises an event.
    /// </summary>
    [Listed(DebugCategory.Utilities), Between(0, 1, .1)]
    public float TimeScaleValue
    {
        get;
        set
        {
            Store(ref field, value);
            Clock.Scale = value;
        }
    } = 1;

    [Listed(DebugCategory.Items)]
    public int MythicAffixId { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Graphics)]
    public bool HideUI
    {
        get;
        set
        {
            Store(ref field, value);
            // When the interface is shown again, inactive canvases are included. Otherwise, screens that were closed in the meantime would
            // stay invisible.
            foreach (var canvas in Scenes.FindAll<Canvas>(inactive: !value))
            {
                // Switching the root canvas is enough to hide what is nested in it. Canvases from
                // the order of the readouts upwards stay visible, so that test results can still
                // be read.
                if (canvas.IsRoot && canvas.SortingOrder < CanvasOrder.Readouts)
                    canvas.IsEnabled = !value;
            }
        }
    }

    /// <summary>Plays dungeons automatically, from the next dungeon on.</summary>
    [Listed(DebugCategory.PlayTest)]
    public bool AutoPlay { get; set => Store(ref field, value); }

    [Listed(DebugCategory.PlayTest)]
    public bool RandomizeSkillEveryDungeon { get; set => Store(ref field, value); }

    [Listed(DebugCategory.PlayTest)]
    public bool UseUltimateWhileAutoPlaying { get; set => Store(ref field, value); }

    [Listed(DebugCategory.PlayTest)]
    public bool BreakVases { get; set => Store(ref field, value); }

    [Listed(DebugCategory.PlayTest)]
    public bool OpenChests { get; set => Store(ref field, value); }

    [Listed(DebugCategory.PlayTest)]
    public bool TapOnEnemies { get; set => Store(ref field, value); }

    /// <summary>
    /// TestManager reads this when a dungeon scene has loaded, so a change during a dungeon doesn't
    /// add the test to it.
    /// </summary>
    [Listed(DebugCategory.NavMeshTest)]
    public bool AutoNavMeshPathTesting { get; set => Store(ref field, value); }

    /// <summary>
    /// While on, the first dungeon without a path stays in place and the camera shows all of it.
    /// While off, the test counts the failure and goes on: 3 failures in 200 tests are reported as
    /// 1.5%.
    /// </summary>
    [Listed(DebugCategory.NavMeshTest)]
    public bool StopTestingWhenNavmeshFails { get; set => Store(ref field, value); } = true;

    [Listed(DebugCategory.CommunityEvent)]
    public bool OpenWithSpecifiReward { get; set => Store(ref field, value); }

    /// <summary>
    /// Has an effect only while the switch above is on.
    /// </summary>
    [Listed(DebugCategory.CommunityEvent)]
    public int OpenWithSpecificRewardId { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Invasion)]
    public int IslandIndexToInvade { get; set => Store(ref field, value); }

    [Listed(DebugCategory.Invasion)]
    public int DungeonIdToInvade { get; set => Store(ref field, value); }

    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>
    /// A new list at each call, without the empty slots of the group. A position in it therefore
    /// need not match the slot: with slot 0 empty, the hero of slot 1 comes first.
    /// </summary>
    static List<Character_Data> Party => [.. State.selectedCharacterGroup.OfType<Character_Data>()];

    public void OnPropertyChanged(string propertyName)
    {
        OptionChanged?.Invoke(propertyName);
        PropertyChanged?.Invoke(this, new(propertyName));
    }

    /// <summary>
    /// The compiler fills in the name of the calling property, so the setter of BreakVases reports
    /// "BreakVases". The value is written before the events are raised, so listeners read the new
    /// one. There is no check for equality: setting the same value again notifies again.
    /// </summary>
    void Store<T>(ref T option, T value, [CallerMemberName] string name = "")
    {
        option = value;
        OnPropertyChanged(name);
    }

    void ApplyGodMode(List<PlayableCharacter_Base> heroes) => heroes.ForEach(hero => hero.SetTestMode(GodMode));
}
