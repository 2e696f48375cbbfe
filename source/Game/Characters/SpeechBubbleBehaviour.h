#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "framework/Names.h"

namespace Tessarin {

class SpeechBubble;

struct SpeechBubbleBehaviourFields {
  Ref<Transform> _bubbleAnchor;
  Ref<SpeechBubble> _bubblePrefab;
};

// Shows a character's lines in a bubble over its head. The bubble is made when it is first needed.
class SpeechBubbleBehaviour : public BridgedComponent, SpeechBubbleBehaviourFields {
 public:
  // The mission calls this for all of the room's speakers before play. Until then nobody speaks.
  void Initialize(Ref<const ILocalizationProvider> localizationProvider) {
    _localizationProvider = std::move(localizationProvider);
  }

  void Show(const Text& locKey, float duration);  // Seconds; -1 keeps it until it is hidden.
  void ShowEvent(const Text& locKey) { Show(locKey, -1); }
  void Hide();

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<SpeechBubble> _speechBubble;
};

}  // namespace Tessarin
