#pragma once
#include "Data/Combat/FXData.h"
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
  // Shown while the conditions of a use are met, and while they are not.
  List<Ref<SceneObject>> _activeGameObjectsWhenPromptIsInteractable,
      _activeGameObjectsWhenPromptIsNotInteractable;
  // How a use is refused.
  FXData _wrongInteractionFX;
  Ref<SpeechBubbleBehaviour> _speechBubble;
  float _speechBubbleDuration = 5;
};

// The button by which the player uses an interactive object. The object makes it, and its InteractedStateTransition
// drives it.
class InteractPromptBase : public Component, protected InteractPromptBaseFields {
 public:
  virtual void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                          Ref<LayoutController> layoutController);

  const Ref<InteractiveObject>& GetInteractiveObject() const { return _interactiveObject; }
  void SetInteractiveObject(Ref<InteractiveObject> interactiveObject) {
    _interactiveObject = std::move(interactiveObject);
  }

  // Until there is a localization provider, the title is the template's key.
  void SetInteractPromptTemplate(Ref<const InteractPromptTemplate> promptTemplate);
  Text GetTitleText() const;
  void SetTitleText(Text text);

  bool IsInteractable() const;  // Whether the button takes a touch at all.
  void SetIsInteractable(bool isInteractable);
  // Without them a touch is refused.
  void SetAreConditionsMetForInteraction(bool areConditionsMetForInteraction);

  // The listeners hear of the touches that were not refused.
  void AddListener(const Tracked* owner, std::function<void()> action) {
    _onClickEvent.add(owner, std::move(action));
  }
  void RemoveListener(const Tracked* owner) { _onClickEvent.remove(owner); }

 protected:
  void validate() override;
  void onDestroyed() override;
  void LogMissing(std::string_view what) const;

  Ref<Camera> _mainCamera;

 private:
  void HandleClick();

  Ref<InteractiveObject> _interactiveObject;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const InteractPromptTemplate> _template;
  Event<> _onClickEvent;
  bool _areConditionsMetForInteraction = false;
};

// A prompt that lies on the floor, at its object. It follows that also in a room that has no floor for widgets.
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

// A prompt that floats at its object's anchor.
class FloatingInteractButton : public InteractPromptBase, FloatingInteractButtonFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<LayoutController> layoutController) override;

 protected:
  void onLateUpdate() override;
};

}  // namespace Tessarin
