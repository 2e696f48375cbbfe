/*
 * Shows a character's lines in a bubble that is created once and then reused, and defines the
 * tutorial trigger that makes the hero speak. The trigger does not touch a bubble itself but goes
 * through the hero it finds.
 */
#include "Game/Characters/SpeechBubbleBehaviour.h"

#include "Game/Characters/Hero.h"
#include "Game/Presentation/Widgets/SpeechBubble.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

void SpeechBubbleBehaviour::Show(const Text& locKey, float duration) {
  if (!_localizationProvider) return;
  if (!_speechBubble) {
    // Created as a child of the anchor's object, which has to be set by then, as does the prefab.
    _speechBubble = &instantiate(*_bubblePrefab, &_bubbleAnchor->object());
    _speechBubble->Initialize(_localizationProvider);
    _speechBubble->Hide();
  }
  _speechBubble->Show(locKey, duration);
}

void SpeechBubbleBehaviour::Hide() {
  // Hiding before the first line does not create a bubble.
  if (_speechBubble) _speechBubble->Hide();
}

struct FTUEHeroSpeechBubbleTriggerFields {
  Text _bubbleLocKey;
  float _bubbleDuration = -1;  // Seconds; -1 keeps the line until it is hidden.
  bool _canTriggerMultipleTimes = false;
};

// A trigger in a scene of the tutorial. The hero says a line when he enters it.
class FTUEHeroSpeechBubbleTrigger : public Component, FTUEHeroSpeechBubbleTriggerFields {
  void onContactEnter(Collider& other) override {
    if (_wasTriggered && !_canTriggerMultipleTimes) return;
    // The collider may sit on a part below the hero's object, so the search goes upwards.
    // Colliders that belong to no hero do not use up the trigger.
    if (auto* hero = other.object().findAbove<Hero>()) {
      _wasTriggered = true;
      hero->ActivateSpeechBubble(_bubbleLocKey, _bubbleDuration);
    }
  }

  bool _wasTriggered = false;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::SpeechBubbleBehaviour, Tessarin::BridgedComponent,
                               Tessarin::SpeechBubbleBehaviourFields>;
template struct reflect::Class<Tessarin::FTUEHeroSpeechBubbleTrigger, engine::Component,
                               Tessarin::FTUEHeroSpeechBubbleTriggerFields>;
