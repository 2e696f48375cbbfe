#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "framework/Names.h"

namespace Tessarin {

class SpeechBubble;

struct SpeechBubbleBehaviourFields {
  Ref<Transform> _bubbleAnchor;
  Ref<SpeechBubble> _bubblePrefab;
};

// Shows a character's lines in a speech bubble above its head. The bubble is created when it is first needed.
class SpeechBubbleBehaviour : public BridgedComponent, SpeechBubbleBehaviourFields {
 public:
  // The mission calls it for all speakers of a room before the start. Before that, Show() does nothing.
  void Initialize(Ref<const ILocalizationProvider> localizationProvider) {
    _localizationProvider = std::move(localizationProvider);
  }

  void Show(const Text& locKey, float duration);  // In seconds; -1 keeps the bubble until it is hidden.
  void ShowEvent(const Text& locKey) { Show(locKey, -1); }
  void Hide();

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<SpeechBubble> _speechBubble;
};

}  // namespace Tessarin
