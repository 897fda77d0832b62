using Embermoor.Battle.Actors.Enemies;
using Embermoor.Engine;

namespace Embermoor.Modes.Arena;

/// <summary>Handles the animation events of a rival. He uses the hero's clips, but only the events of the death clip matter.</summary>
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
