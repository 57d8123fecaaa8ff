/*
 * Keeps one pooled panel for each turned-on buff and each spell above level 0, with effectToPanel
 * as the record of what is on show. Initialization fills the pool, shows the effects that are
 * there already and then subscribes to the events of Spell and PlayerBuff, which bring later
 * changes to ShowState and ShowLevel. Sibling order carries meaning: a spell goes to index 0 when
 * its level changes, and a new buff goes where the first buff stands. The foremost spell is
 * published as RightSpellPanel, while OnUpdate refreshes the bars from the effects.
 */
using Shoalkin.Engine.Interface;

/// <summary>The buffs and the spells of the older generation's player, what came last in front of its kind.</summary>
public sealed class BuffsAndSpellsPanel : UISingleton<BuffsAndSpellsPanel>
{
    private const int prewarmedBuffItems = 2;

    private readonly Dictionary<IEffect, EffectPanel> effectToPanel = [];
    private PanelPool<EffectPanel> pool = null!;

    public static event EventHandler? RightSpellPanelChanged;

    public required Template BuffItemTemplate { get; init; }

    public required Template SpellItemTemplate { get; init; }

    /// <summary>The first of the spells.</summary>
    public EffectPanel? RightSpellPanel { get; private set; }

    public void OpenEffectDescription(EffectPanel item)
    {
        // The dictionary leads from effect to panel, so the way back is a search through its
        // entries; a panel that is no longer in it opens nothing.
        foreach (var (effect, panel) in effectToPanel)
        {
            if (panel != item) { continue; }
            if (effect is Spell spell) { EffectWindow.Required.OpenBySpell(spell, isOpeningByPlayer: true); }
            else { EffectWindow.Required.OpenByBuff((PlayerBuff)effect, isOpeningByPlayer: true); }
            return;
        }
    }

    protected override void OnSingletonInitialize()
    {
        pool = new PanelPool<EffectPanel>(Transform);
        pool.Prewarm(SpellItemTemplate, UIManager_Legacy.Required.spellSprites.Count);
        pool.Prewarm(BuffItemTemplate, prewarmedBuffItems);
        foreach (var buff in PlayerManager_Legacy.Required.Buffs)
        {
            ShowState(buff);
        }
        if (PlayerSpawner_Legacy.IsPlayerSpawned)
        {
            foreach (var spell in PlayerSpawner_Legacy.Player!.SpellController.Spells)
            {
                ShowLevel(spell);
            }
        }
        Spell.LevelChanged += OnSpellLevelChanged;
        Spell.ActiveStateChanged += OnSpellActiveStateChanged;
        PlayerBuff.StateChanged += OnBuffStateChanged;
    }

    protected override void OnSingletonDestroy()
    {
        Spell.LevelChanged -= OnSpellLevelChanged;
        Spell.ActiveStateChanged -= OnSpellActiveStateChanged;
        PlayerBuff.StateChanged -= OnBuffStateChanged;
    }

    protected override void OnUpdate()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        foreach (var (effect, item) in effectToPanel)
        {
            item.Bar.SetValue(effect.NormalizedBuffValue, 1);
        }
    }

    private void ShowState(PlayerBuff buff)
    {
        if (!buff.IsTurnedOn)
        {
            Hide(buff);
            return;
        }
        if (effectToPanel.ContainsKey(buff)) { return; }
        // Found before Show adds the new panel, which would otherwise be a candidate itself. With
        // spells at 0 and 1 and buffs at 2 and 3 the new buff gets 2, in front of the others;
        // without any buff, int.MaxValue asks for the last place.
        int place = FindFirst(BuffItemTemplate)?.Transform.SiblingIndex ?? int.MaxValue;
        var sprite = UIManager_Legacy.Required.buffSprites.Find(entry => entry.name == buff.Name).sprite;
        Show(buff, BuffItemTemplate, sprite).Transform.SiblingIndex = place;
    }

    private void ShowLevel(Spell spell)
    {
        if (spell.CurLevel == 0) { Hide(spell); }
        else
        {
            if (!effectToPanel.TryGetValue(spell, out var item))
            {
                var sprite = UIManager_Legacy.Required.spellSprites.Find(entry => entry.name == spell.SpellData.Id).sprite;
                item = Show(spell, SpellItemTemplate, sprite);
                // Needed only for a new panel; later switches of the same spell arrive through
                // OnSpellActiveStateChanged.
                item.ShowState(spell.IsEnabled);
            }
            item.ShowLevel(spell.CurLevel);
            item.Transform.SiblingIndex = 0;
        }

        // Looked up after hiding as well as showing: when the foremost spell falls to level 0, the
        // next one takes over, or null if none is left.
        var first = FindFirst(SpellItemTemplate);
        if (RightSpellPanel == first) { return; }
        RightSpellPanel = first;
        RightSpellPanelChanged?.Invoke(this, EventArgs.Empty);
    }

    private EffectPanel Show(IEffect effect, Template template, Sprite? icon)
    {
        var item = pool.Pull(template);
        item.Icon.Sprite = icon;
        item.Bar.SetValueInstantly(effect.NormalizedBuffValue, 1);
        effectToPanel.Add(effect, item);
        return item;
    }

    private void Hide(IEffect effect)
    {
        // An effect without a panel is passed over, so a spell of level 0 or a turned-off buff may
        // come here at the start.
        if (effectToPanel.Remove(effect, out var item)) { pool.Push(item); }
    }

    private EffectPanel? FindFirst(Template template)
    {
        EffectPanel? first = null;
        foreach (var item in effectToPanel.Values)
        {
            // The order of the dictionary says nothing about the place on the screen, so sibling
            // indices are compared; the template tells spells from buffs.
            if (item.SceneObject.Template == template && (first is null || item.Transform.SiblingIndex < first.Transform.SiblingIndex)) { first = item; }
        }
        return first;
    }

    private void OnBuffStateChanged(object? buff, EventArgs args) => ShowState((PlayerBuff)buff!);

    private void OnSpellLevelChanged(object? sender, Spell.LevelChangedArgs args) => ShowLevel(args.spell);

    private void OnSpellActiveStateChanged(object? sender, Spell.StateChangedArgs args)
    {
        if (effectToPanel.TryGetValue(args.spell, out var item)) { item.ShowState(args.spell.IsEnabled); }
    }
}
