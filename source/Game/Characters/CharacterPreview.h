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

// A character's model as screens see it.
class ICharacterPreview {
 public:
  virtual bool IsPlayingPoseBreakAnimations() const = 0;
  virtual void SetIsPlayingPoseBreakAnimations(bool isPlaying) = 0;
  virtual SceneObject& GetGameObject() const = 0;

 protected:
  ~ICharacterPreview() = default;
};

// The first two links are looked for on the same object when they are left out, the animator also below it.
struct CharacterPreviewFields {
  Ref<CharacterVisual> _characterVisual;
  Ref<AssetLoaderControllerLinker> _assetLoaderControllerLinker;
  Ref<Animator> _animator;  // Its graph has the slots "Roster-Pose" and "Roster-PoseBreak".
  Ref<AnimationPreviewTemplate> _animationPreviewTemplate;
};

// Shows a character outside fights: it holds a pose, and now and then breaks it with a little movement. It hides
// itself until its clips are loaded, which begins when the linker has been given an asset loader.
class CharacterPreview : public Component, public ICharacterPreview, CharacterPreviewFields {
 public:
  Task<> InitializeAsync();  // It starts this itself when it is created.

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
