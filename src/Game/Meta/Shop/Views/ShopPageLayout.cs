using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Meta.Shop.Views;

/// <summary>Lays the sections out in rows of one or two. Two rows fill the view.</summary>
internal static class ShopPageLayout
{
    private const float Left = 9, HalfWidth = 750, FullWidth = 1527, RowHeight = 408, RowGap = 18, ViewHeight = 2 * RowHeight + RowGap;
    private const float LoneScale = 1.8f;

    /// <returns>The height of the page.</returns>
    public static float Arrange(IReadOnlyList<(ShopCategory Category, ShopSection Section)> page)
    {
        // A new player's shop has only chests, which would be lost in a corner of the panel.
        if (page is [{ Category.Wide: false } lone])
        {
            var corner = new Vector2(FullWidth - HalfWidth * LoneScale, ViewHeight - RowHeight * LoneScale) / 2;
            Place(lone.Section.Rectangle, Left + corner.X, corner.Y, HalfWidth, LoneScale);
            return ViewHeight;
        }

        var top = 0f;
        for (var i = 0; i < page.Count; i++)
        {
            var height = page[i].Category.Tall ? ViewHeight : RowHeight;
            var halves = page.Skip(i).TakeWhile(entry => !entry.Category.Wide).Count();
            var isFull = halves == 0 || (page[i].Category.Stretches && halves % 2 == 1);
            Place(page[i].Section.Rectangle, Left, top, isFull ? FullWidth : HalfWidth, height: height);
            if (!isFull && halves > 1)
                Place(page[++i].Section.Rectangle, Left + FullWidth - HalfWidth, top, HalfWidth);
            top += height + RowGap;
        }

        return Math.Max(0, top - RowGap);
    }

    private static void Place(Rectangle section, float left, float top, float width, float scale = 1, float height = RowHeight)
    {
        (section.Anchor, section.Pivot) = (Vector2.UnitY, Vector2.UnitY);
        (section.AnchoredPosition, section.Size) = (new Vector2(left, -top), new Vector2(width, height));
        section.LocalScale = new Vector3(scale);
    }
}
