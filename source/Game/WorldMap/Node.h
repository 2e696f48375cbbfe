#pragma once
#include "Data/Combat/FXData.h"
#include "Game/WorldMap/CustomizableNodeIcon.h"
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "engine/maths/Vec3.h"

namespace engine {
class Button;
class ClipPlayer;
class Transform;
}  // namespace engine

namespace Tessarin {

class CompletedNode;
class LockedNode;
class UnlockedNode;

struct NodeFields {
  Ref<Transform> _cameraCenterPoint;  // What the camera looks at.
  Ref<LockedNode> _lockedNode;
  Ref<UnlockedNode> _unlockedNode;
  Ref<CompletedNode> _completedNode;
  Ref<Button> _backgroundButton;
  Ref<Button> _lockedButton;  // Optional.
  Ref<CustomizableNodeIcon> _customizableIcon;
  Ref<ClipPlayer> _transitionAnimation;  // Plays the clips of these names.
  Text _unlockingAnimationClipName, _completingAnimationClipName, _enterMissionAnimationClipName;
  std::optional<FXData> _onUnlockedMissionSelectedFxs, _onLockedMissionSelectedFxs;
};

// A mission on the world map. Its pool lends it out; the WorldMapController sets it up, updates and returns it.
//
// The states between locked, unlocked and completed last from the opening of the map after a mission until the node's
// transition, and say which one it plays.
class Node : public UXIdSubstringProvider, NodeFields {
 public:
  enum class State { Locked, Unlocking, Unlocked, PartialCompleting, Completing, Completed };

  Event<Node&> OnTapped;
  // What the player needs for a locked mission has been shown for long enough.
  Event<Node&> OnAutoDeselected;

  // The key is that of the requirement that fails; without one the text is a general one.
  virtual void Setup(const DataModels::Mission& mission, State state,
                     Ref<const ILocalizationProvider> localization, const Text& requirementsLocalizationKey);
  void SetupCustomizableIcon(CustomizableNodeIcon::Sources sources);
  void SetLocation(Vec3 location);
  virtual void UpdateNode(State state);
  virtual void Teardown();

  void SetIsSelected(bool isSelected);
  void SetIsFocused(bool isFocused);

  // Plays what leads to its next state. An unlocked mission that is selected is entered, or left again.
  virtual Task<> DoPlayTransitionAsync(bool isEnteringMission);

  const DataModels::Mission* GetMission() const { return _mission; }
  State GetNodeState() const { return _nodeState; }
  bool IsSelected() const { return _isSelected; }
  bool IsFocused() const;
  Vec3 GetCenterPoint() const { return _centerPoint; }  // In the world.
  std::optional<Text> TryGetUXIdSubstring() const override;

  bool IsEventPreview = false, IsEventOver = false;  // Set before Setup().

 protected:
  void onCreated() override;

  void UpdateState(State state, bool shouldUseDefaultInAnimations);
  virtual void SetAnimationState(State state);
  void ForceAnimationFrame(const Text& clipName, float normalizedTime);
  Task<> DoPlayAnimationAsync(Text clipName);
  // Ends in the next state, unless the node has been set up anew or updated meanwhile.
  Task<> PlayTransitionToAsync(Text clipName, State nextState);

 private:
  void HandleRequirementsTextFadedOut() { OnAutoDeselected(*this); }
  void PlaySelectionEffect() const;

  const DataModels::Mission* _mission = nullptr;
  Ref<const ILocalizationProvider> _localization;
  Text _requirementsKey;  // Of what the player needs while it is locked.
  State _nodeState = State::Locked;
  int _useCount = 0;  // Grows whenever the pool takes it back.
  bool _isSelected = false;
  Vec3 _centerPoint;
};

}  // namespace Tessarin
