#pragma once
#include "Data/Combat/FXData.h"
#include "engine/frame/Static.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Camera;
class Label;
}  // namespace engine

namespace Tessarin {

class InteractiveObject;
class LayoutController;
class SpeechBubbleBehaviour;
class WorldSpaceTransformFollower;
struct InteractPromptTemplate;

struct InteractPromptBaseFields {
  Ref<Button> _button;
  Ref<Label> _titleTextMesh;
  Vec3 _interactPromptOffset;
  // Active while the conditions for using the object are met, and while they are not.
  List<Ref<SceneObject>> _activeGameObjectsWhenPromptIsInteractable,
      _activeGameObjectsWhenPromptIsNotInteractable;
  // Played when a use is refused.
  FXData _wrongInteractionFX;
  Ref<SpeechBubbleBehaviour> _speechBubble;
  // Hidden unless a key presses the button, and this is the one that it would press. It may be absent, and its text
  // too.
  Ref<SceneObject> _keyHint;
  Ref<Label> _keyText;
  float _speechBubbleDuration = 5;
};

// The button with which the player uses an interactive object. The object creates it, and its
// InteractedStateTransition controls it.
class InteractPromptBase : public Component, protected InteractPromptBaseFields {
 public:
  static inline Static<std::string> KeyName;  // What a person at a desk presses; the program tells.

  virtual void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                          Ref<LayoutController> layoutController);

  const Ref<InteractiveObject>& GetInteractiveObject() const { return _interactiveObject; }
  void SetInteractiveObject(Ref<InteractiveObject> interactiveObject) {
    _interactiveObject = std::move(interactiveObject);
  }

  // Without a localisation provider, the title is the template's key.
  void SetInteractPromptTemplate(Ref<const InteractPromptTemplate> promptTemplate);
  Text GetTitleText() const;
  void SetTitleText(Text text);

  bool IsInteractable() const;  // Returns whether the button reacts to touches at all.
  void SetIsInteractable(bool isInteractable);
  // If false, a touch is refused.
  void SetAreConditionsMetForInteraction(bool areConditionsMetForInteraction);

  void Refuse();  // Tells the player that it isn't time yet.

  // Whether the key and the gamepad's button for interactions use this one. Of all that the hero can reach it is the
  // nearest, above all in front of him. What isn't possible yet comes after that, and the mission's goal last, because
  // it may end the mission. The goal also waits until nothing else has been next for a second. Touches don't wait.
  bool IsNext() const { return _isNext; }

  // The action is called for touches that are not refused.
  void AddListener(const Tracked* owner, std::function<void()> action) {
    _onClickEvent.add(owner, std::move(action));
  }
  void RemoveListener(const Tracked* owner) { _onClickEvent.remove(owner); }

 protected:
  void validate() override;
  void onLateUpdate() override;
  void onDisabled() override { _isNext = false; }
  void onDestroyed() override;
  void LogMissing(std::string_view what) const;

  Ref<Camera> _mainCamera;

 private:
  void HandleClick();
  std::tuple<bool, bool, float> GetPlaceInLine() const;
  bool IsTooSoonForGoal() const;

  Ref<InteractiveObject> _interactiveObject;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const InteractPromptTemplate> _template;
  Event<> _onClickEvent;
  bool _areConditionsMetForInteraction = false, _isNext = false;
};

// A prompt that lies on the floor at its object. It also follows the object in a room without a floor for
// widgets.
class InteractButton : public InteractPromptBase {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<LayoutController> layoutController) override;

 protected:
  void onLateUpdate() override;
};

struct FloatingInteractButtonFields {
  Ref<WorldSpaceTransformFollower> _worldSpaceTransformFollower;
};

// A prompt in the air at its object's anchor.
class FloatingInteractButton : public InteractPromptBase, FloatingInteractButtonFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<LayoutController> layoutController) override;

 protected:
  void onLateUpdate() override;
};

}  // namespace Tessarin
