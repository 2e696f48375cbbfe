#pragma once

namespace engine {
class Animator;
}

namespace Tessarin {

class AnimationPreviewTemplate;
class AssetLoaderControllerLinker;
class CharacterAnimationAssetsController;
class CharacterVisual;
struct AnimationPreviewClip;

// The interface to a character's model for the screens that show it.
class ICharacterPreview {
 public:
  virtual bool IsPlayingPoseBreakAnimations() const = 0;
  virtual void SetIsPlayingPoseBreakAnimations(bool isPlaying) = 0;
  virtual SceneObject& GetGameObject() const = 0;

 protected:
  ~ICharacterPreview() = default;
};

// If one of the first two is null, the one on the same object is used; the animator may also be on a child.
struct CharacterPreviewFields {
  Ref<CharacterVisual> _characterVisual;
  Ref<AssetLoaderControllerLinker> _assetLoaderControllerLinker;
  Ref<Animator> _animator;  // Its graph must have the slots "Roster-Pose" and "Roster-PoseBreak".
  Ref<AnimationPreviewTemplate> _animationPreviewTemplate;
};

// Shows a character outside fights. It holds a pose, and sometimes plays a short movement. It is hidden until
// its clips are loaded, which starts when the linker has got an asset loader.
class CharacterPreview : public Component, public ICharacterPreview, CharacterPreviewFields {
 public:
  Task<> InitializeAsync();  // Called by itself when it is created.

  bool IsPlayingPoseBreakAnimations() const override { return _isPlayingPoseBreakAnimations; }
  void SetIsPlayingPoseBreakAnimations(bool isPlaying) override { _isPlayingPoseBreakAnimations = isPlaying; }
  SceneObject& GetGameObject() const override { return object(); }

 protected:
  void validate() override;
  void onCreated() override;
  void onUpdate() override;
  void onDestroyed() override;

 private:
  bool IsAnimated() const { return _animator && _animationPreviewTemplate; }
  const AnimationPreviewClip& ChoosePoseBreak();

  std::shared_ptr<CharacterAnimationAssetsController> _characterAnimationAssetsController;
  float _nextIdleBreakTimestamp = 0;
  bool _isFirstAnimation = true;
  bool _isPlayingPoseBreakAnimations = true;
};

}  // namespace Tessarin
