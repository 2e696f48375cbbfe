#include "Game/Characters/SpeechBubbleBehaviour.h"

#include "Game/Characters/Hero.h"
#include "engine/physics/Collider.h"

namespace Tessarin {

void SpeechBubbleBehaviour::Show(const Text&, float) {
  // Open place: make the SpeechBubble under the anchor at first use, and show the line on it.
}

void SpeechBubbleBehaviour::Hide() {
  // Open place: hide the SpeechBubble when it exists.
}

struct FTUEHeroSpeechBubbleTriggerFields {
  Text _bubbleLocKey;
  float _bubbleDuration = -1;  // Seconds; -1 keeps the line until it is hidden.
  bool _canTriggerMultipleTimes = false;
};

// A trigger volume in a tutorial scene. The hero says a line on walking into it.
class FTUEHeroSpeechBubbleTrigger : public Component, FTUEHeroSpeechBubbleTriggerFields {
  void onContactEnter(Collider& other) override {
    if (_wasTriggered && !_canTriggerMultipleTimes) return;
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
