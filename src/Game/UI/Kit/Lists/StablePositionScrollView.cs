using Embermoor.Engine;

namespace Embermoor.UI.Kit.Lists;

/// <summary>
/// Makes a carousel of the horizontal scroll view on the same object: after each movement, one child is aligned with the left edge.
/// </summary>
public sealed class StablePositionScrollView : Component, IPointerDrag
{
    /// <summary>
    /// The speed, in units per second, from which the end of a drag moves the carousel on to the next child. <see cref="_defaultSpeed"/> is
    /// the speed of that movement.
    /// </summary>
    [Content] private float _minSwipeSpeed = 1000;
    [Content] private float _defaultSpeed = 2500;

    private readonly List<Rectangle> _children = [];
    private Tween? _snap;

    /// <summary>Raised when the carousel starts to move to another child.</summary>
    public event Action? ChangeSelectItem;
    public event Action? BeginDrag;

    public int Select { get; private set; }
    public int ChildCount => _children.Count;

    private ScrollView View => Get<ScrollView>()!;
    private Rectangle Strip => View.Content!;

    /// <summary>Call this after the children have changed. Only active children count, and the first one is selected.</summary>
    public void UpdateViews()
    {
        Layout.Rebuild(Strip);
        _children.Clear();
        _children.AddRange(Strip.Object.Children.Where(child => child.Active).Select(child => child.Rectangle!));
        SelectChild(0);
    }

    public void SelectChild(int index) => SelectChild(index, float.PositiveInfinity);
    public void SelectNextChild(int direction) => SelectChild(Select + direction);

    public void SelectChild(int index, float speed)
    {
        if (ChildCount == 0)
            return;

        Select = Math.Clamp(index, 0, ChildCount - 1);
        StopTween();
        var seconds = MathF.Abs(GetChildOffset(Select)) / speed;
        if (seconds > 0)
            _snap = Strip.SlideXTo(-GetChildPosition(Select), seconds);
        else
            Strip.AnchoredPosition = Strip.AnchoredPosition with { X = -GetChildPosition(Select) };

        ChangeSelectItem?.Invoke();
    }

    public int FindNearest() => ChildCount == 0 ? Select : Enumerable.Range(0, ChildCount).MinBy(index => MathF.Abs(GetChildOffset(index)));

    public float GetChildPosition(int index) =>
        _children[index].AnchoredPosition.X - _children[index].Width / 2 - Strip.Object.Get<Row>()!.Padding.Left;

    /// <summary>The distance between a child and its resting position.</summary>
    public float GetChildOffset(int index) => -Strip.AnchoredPosition.X - GetChildPosition(index);

    public void StopTween()
    {
        _snap?.Stop();
        View.StopMovement();
    }

    void IPointerDrag.OnBeginDrag(PointerEvent pointer)
    {
        StopTween();
        BeginDrag?.Invoke();
    }

    void IPointerDrag.OnDrag(PointerEvent pointer) { }

    void IPointerDrag.OnEndDrag(PointerEvent pointer)
    {
        var velocity = View.Velocity.X;
        SelectChild(MathF.Abs(velocity) <= _minSwipeSpeed ? FindNearest() : Select - MathF.Sign(velocity), _defaultSpeed);
    }

    protected override void OnStarted()
    {
        if (ChildCount == 0)
            UpdateViews();
    }
}
