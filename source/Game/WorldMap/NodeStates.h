#pragma once
#include "Data/Configurations/WorldMapConfigurations.h"
#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
class Label;
class Picture;
class Routine;
}  // namespace engine

// What a mission node shows in each of its states.
namespace Tessarin {

struct NodeStateBehaviourFields {
  Ref<ClipPlayer> _defaultInAnimation;  // Optional. It plays when the state is shown without a transition.
};
class NodeStateBehaviour : public Component, NodeStateBehaviourFields {
 public:
  virtual void SetDefaultInAnimationEnabled(bool isEnabled);
};

struct LockedNodeFields {
  Ref<Label> _requirementsText;
  Ref<Picture> _requirementsPlate;  // Around the text, with which it shows and fades.
  Ref<NodeConfiguration> _config;
};
// Says for a while what the player needs, once he has tapped the mission.
class LockedNode final : public NodeStateBehaviour, LockedNodeFields {
 public:
  Event<> OnRequirementsTextFadedOut;
  void SetRequirementsText(const Text& text);
  void ToggleRequirementsText(bool shouldShow);

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void ShowRequirements(bool shouldShow) const;
  Steps FadeOut();

  std::shared_ptr<Routine> _fade;
};

struct UnlockedNodeFields {
  Ref<SceneObject> _focusVFX;
};
class UnlockedNode final : public NodeStateBehaviour, UnlockedNodeFields {
 public:
  bool IsFocused() const { return _isFocused; }
  void ToggleFocus(bool isFocused);

 private:
  bool _isFocused = false;
};

class CompletedNode final : public NodeStateBehaviour {};

}  // namespace Tessarin
