using System.Numerics;
using Embermoor.Engine;

namespace Gallery;

/// <summary>Fills the hero's window with sample items, as a window of the game does from its data.</summary>
public sealed class HeroSample : Component
{
    private static readonly (string Icon, int Count, string Rarity, int Stars)[] Worn =
    [
        ("hat", 12, "Epic", 2), ("coat", 9, "Rare", 1), ("gloves", 7, "Fine", 0), ("boots", 8, "Rare", 1),
        ("two-revolvers", 14, "Legendary", 3), ("", 0, "", 0), ("ring-ember", 10, "Epic", 2), ("owl", 11, "Cursed", 2),
    ];

    private static readonly (string Icon, int Count, string Rarity, int Stars)[] Owned =
    [
        ("storm-gun", 11, "Epic", 0), ("lever-rifle", 8, "Rare", 0), ("crossbow", 6, "Fine", 0), ("disc", 9, "Epic", 0),
        ("drum-shotgun", 12, "Legendary", 0), ("knife", 3, "Common", 0), ("revolver", 4, "Common", 0),
        ("chestplate", 7, "Rare", 0), ("cape", 10, "Epic", 0), ("belt", 5, "Fine", 0), ("ring", 13, "Legendary", 0),
        ("boots", 2, "Common", 0), ("cat", 6, "Rare", 0), ("wisp", 15, "Cursed", 0),
        ("potion-health", 24, "Common", 0), ("potion-rage", 7, "Fine", 0), ("potion-haste", 3, "Rare", 0), ("bomb", 18, "Fine", 0),
        ("key", 2, "Epic", 0), ("scroll", 9, "Common", 0), ("", 0, "", 0),
    ];

    private static readonly (string Name, string Icon, int New, float Width)[] Tabs =
        [("All", "bag", 0, 123), ("Weapons", "revolver", 2, 189), ("Armour", "chestplate", 0, 174), ("Potions", "potion-health", 0, 174), ("Pets", "owl", 1, 135)];

    protected override void OnCreated()
    {
        for (var i = 0; i < Worn.Length; i++)
            AddSlot(Object.Find(i < 4 ? "Left" : "Right")!, Worn[i], 126, i == 4);
        for (var i = 0; i < Owned.Length; i++)
            AddSlot(Object.Find("Items")!, Owned[i], 111, i == 0);
        var shown = AddSlot(Object.Find("Item")!, Owned[0] with { Stars = 2 }, 168, false).Rectangle!;
        (shown.Anchor, shown.Pivot, shown.AnchoredPosition) = (Vector2.UnitY, Vector2.UnitY, Vector2.Zero);
        foreach (var tab in Tabs)
            AddTab(tab.Name, tab.Icon, tab.New, tab.Width);
    }

    private static SceneObject AddSlot(SceneObject parent, (string Icon, int Count, string Rarity, int Stars) item, float size, bool chosen)
    {
        var slot = Content.Load<Template>("ItemSlot")!.Spawn(parent);
        slot.Rectangle!.Size = new Vector2(size);
        if (item.Icon == "")
            return slot;
        var frame = slot.Get<Image>()!;
        (frame.Piece, frame.State) = ($"Slot.{item.Rarity}", chosen ? PieceState.Chosen : PieceState.Normal);
        var icon = slot.Find("Icon")!;
        icon.Active = true;
        icon.Rectangle!.Size = new Vector2(MathF.Round(size * 0.72f));
        icon.Get<Image>()!.Picture = Content.Load<VectorImage>(item.Icon);
        var count = slot.Find("Count")!.Get<Label>()!;
        (count.Text, count.Size) = (item.Count.ToString(), size > 150 ? 39 : size > 120 ? 28.5f : 25.5f);
        for (var i = 0; i < item.Stars; i++)
            Content.Load<Template>("Star")!.Spawn(slot.Find("Stars"));
        slot.Find("New")!.Active = item.Icon is "gloves" or "drum-shotgun" or "wisp";
        return slot;
    }

    private void AddTab(string name, string icon, int news, float width)
    {
        var tabs = Object.Find("Tabs")!;
        var tab = Content.Load<Template>("WindowTab")!.Spawn(tabs);
        tab.Rectangle!.Size = new Vector2(width, name == "All" ? 66 : 58);
        tab.Find("Icon")!.Get<Image>()!.Picture = Content.Load<VectorImage>(icon);
        tab.Find("Label")!.Get<Label>()!.Text = name;
        var toggle = tab.Get<Toggle>()!;
        (toggle.Group, toggle.IsOn) = (tabs.Get<ToggleGroup>(), name == "All");
        if (news > 0)
            Content.Load<Template>("NumberBadge")!.Spawn(tab).Find("Label")!.Get<Label>()!.Text = news.ToString();
    }
}
