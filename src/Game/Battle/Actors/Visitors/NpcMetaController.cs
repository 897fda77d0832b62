using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Battle.UI.Windows.Visitors;
using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>Shows the visitors that the run has requested, and opens a visitor's window when the hero stops beside him.</summary>
public sealed class NpcMetaController : Component
{
    private static readonly Vector3 BesideHero = new(0, 0, 3.5f);

    [Content(Required = true)] private List<NpcController> _allNpc = [];
    [Content(Required = true)] private AudioSource _audio = null!;

    /// <summary>The visitors with whom the hero talks, each by the type of his window's data, until that window closes.</summary>
    private readonly Dictionary<Type, NpcController> _talking = [];

    private EventManager? _events;
    private NpcControlSystem? _control;

    public IReadOnlyList<NpcController> AllNpc => _allNpc;

    public void Init(EventManager events, BattleManager battle)
    {
        (_events, _control) = (events, battle.NpcControl);
        foreach (var npc in _allNpc)
            npc.OnInteracted += OnNpcInteracted;

        _control.OnNewRequestAdded += OnRequestAdded;
        _events.SubscribeTo<BattleHiddenActiveWindowEvent>(OnInteractionCompleted);
        _events.SubscribeTo<ShowNpcEvent_Debug>(OnDebugNpcShowRequest);
    }

    public void UnSubscribe()
    {
        foreach (var npc in _allNpc)
            npc.OnInteracted -= OnNpcInteracted;

        _control?.OnNewRequestAdded -= OnRequestAdded;
        _events?.UnSubscribeFrom<BattleHiddenActiveWindowEvent>(OnInteractionCompleted);
        _events?.UnSubscribeFrom<ShowNpcEvent_Debug>(OnDebugNpcShowRequest);
    }

    public void HideAllNpc() => _allNpc.ForEach(npc => npc.HideWithoutAnimation());

    /// <summary>
    /// Called when a chapter is loaded. Shows its visitors who still wait for the player's answer, at their places in the settlement.
    /// </summary>
    public void OnStageLoaded()
    {
        var chapter = GameCore.Instance.ChaptersManager.CurrentChapterNumber;
        foreach (var request in _control!.Requests)
        {
            if (request.Stage != Visits.NoStage && Visits.ChapterOf(request.Stage) == chapter)
                ShowNpc(request, inHub: true);
        }
    }

    public bool AlreadyShow(int stage) => _control!.IsAnswered(stage);

    protected override void OnDestroyed() => _control?.OnNewRequestAdded -= OnRequestAdded;

    private static IWindowData WindowOf(NpcType type) => type switch
    {
        NpcType.FortuneTeller => new FortuneTellerWindowData(),
        NpcType.Angel => new AngelWindowData(),
        NpcType.Demon => new DemonWindowData(),
        NpcType.Engineer => new EngineerWindowData(),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    private static Vector3 PlaceOf(NpcAppearData request, bool inHub)
    {
        var place = request.Stage == Visits.NoStage
            ? null
            : Scenes.FindAll<VisitorPlace>().FirstOrDefault(place => place.Npc == request.NpcType && place.IsInHub == inHub);
        return place?.Transform.Position ?? BattleController.Instance.PlayerController.Transform.Position + BesideHero;
    }

    private NpcController NpcOf(NpcType type) => _allNpc.Single(npc => npc.Type == type);

    private void OnRequestAdded(NpcAppearData request) => ShowNpc(request, inHub: false);

    private void ShowNpc(NpcAppearData request, bool inHub)
    {
        // The fortune teller has two requests for one visit.
        var npc = NpcOf(request.NpcType);
        if (AlreadyShow(request.Stage) || (npc.IsWaiting && npc.Data!.Stage == request.Stage))
            return;

        npc.Show(request, PlaceOf(request, inHub));
        After(0, _audio.Play);
    }

    private void OnNpcInteracted(NpcType type)
    {
        var (npc, window) = (NpcOf(type), WindowOf(type));
        if (!_talking.TryAdd(window.GetType(), npc))
            return;

        _control!.BeginVisit(npc.Data!);
        _events!.PushEvent(new BattleShowWindowEvent(window));
    }

    private void OnInteractionCompleted(BattleHiddenActiveWindowEvent e)
    {
        // A visitor whose request wasn't answered stays, so that the player can talk to him again.
        if (_talking.Remove(e.WindowDataType, out var npc) && !_control!.TakeAllRequestsForStage(npc.Data!.Stage).Any(npc.TrySetupFor))
            npc.OnInteractionCompleted();
    }

    private void OnDebugNpcShowRequest(ShowNpcEvent_Debug e)
    {
        NpcOf(e.NpcType).HideWithoutAnimation();
        _control!.Cheat_Invite(e.NpcType);
    }
}
