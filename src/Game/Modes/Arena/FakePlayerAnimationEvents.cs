using Embermoor.Battle.Actors.Enemies;
using Embermoor.Engine;

namespace Embermoor.Modes.Arena;

/// <summary>A rival moves by the hero's clips. Of their cues only those of the death mean something to him.</summary>
public sealed class FakePlayerAnimationEvents : Component, IClipEvents
{
    [Content(Required = true)] private EnemyAudioController _audioController = null!;
    [Content(Required = true)] private EnemyAnimationController _enemyAnimationController = null!;

    public void OnClipEvent(string name, string text)
    {
        if (name == "Fall")
            _audioController.PlayDeathSound();
        else if (name == "DeathComplete")
            _enemyAnimationController.FinishDeath();
    }
}
