/*
 * Shows a character's model in a pose and now and then plays a short break from it. Creation hides
 * an animated object and starts InitializeAsync(), which waits for the asset loader, loads the
 * clips, sets the pose and shows the object again. The animator stays disabled until the pose is
 * set, and onUpdate() takes this as the sign that no break may start yet. Without an animator or a
 * template there is nothing to load, and the model appears unanimated.
 */
#include "Game/Characters/CharacterPreview.h"

#include "Core/AssetLoader/AssetLoaderControllerLinker.h"
#include "Core/AssetLoader/CharacterAnimationAssetsController.h"
#include "Data/Animation/AnimationPreviewTemplate.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Presentation/Hooks/AnimationEventListener.h"
#include "Game/Presentation/VFXPlayer.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/animation/Animator.h"

template struct reflect::Class<Tessarin::CharacterPreview, engine::Component,
                               Tessarin::CharacterPreviewFields>;

namespace Tessarin {

void CharacterPreview::validate() {
  LinkRequired(*this, _characterVisual, "_characterVisual");
  LinkRequired(*this, _assetLoaderControllerLinker, "_assetLoaderControllerLinker");
  if (!_animator) _animator = object().findBelow<Animator>(Search::All);
}

void CharacterPreview::onCreated() {
  if (IsAnimated()) {
    object().setActive(false);
    _animator->setEnabled(false);
    auto& player = GameObjectExtensions::GetOrAddComponent<VFXPlayer>(_animator->object());
    GameObjectExtensions::GetOrAddComponent<AnimationEventListener>(_animator->object())
        .SetVFXPlayer(&player);
  }
  _characterVisual->Initialize();
  _characterVisual->ApplyShader(CharacterVisual::ShaderType::Base);
  forget(InitializeAsync());
}

Task<> CharacterPreview::InitializeAsync() {
  if (IsAnimated()) {
    while (!_assetLoaderControllerLinker->GetAssetLoaderController()) co_await nextFrame();
    if (!_animationPreviewTemplate) co_return;  // The screen is closing, and its content is unloaded.
    _characterAnimationAssetsController = std::make_shared<CharacterAnimationAssetsController>(
        _assetLoaderControllerLinker->GetAssetLoaderController());
    _characterAnimationAssetsController->AddEntityWithAnimationClipsToLoad(*_animationPreviewTemplate);
    co_await _characterAnimationAssetsController->LoadDataAsync();
    // Tested again because the content may also have been unloaded during the loading.
    if (!_animationPreviewTemplate) co_return;

    _animator->setOverride("Roster-Pose", _animationPreviewTemplate->GetPoseClip());
    _animator->setEnabled(true);
    co_await nextFrame();
  }
  object().setActive(true);
}

void CharacterPreview::onUpdate() {
  if (!_isPlayingPoseBreakAnimations || !IsAnimated() || !_animator->enabled()) return;
  const AnimationPreviewTemplate& poses = *_animationPreviewTemplate;
  // The timestamp starts at 0, so the first break comes without a waiting time.
  if (poses.PoseBreakClips.empty() || Loop::gameTime() <= _nextIdleBreakTimestamp) return;

  const Ref<AnimationClip> clip = ChoosePoseBreak().Clip;
  _animator->setOverride("Roster-PoseBreak", clip);
  // The waiting time counts from the end of the clip. At time 100, with a clip of 2 s and limits
  // of 5 and 10, the next break starts between 107 and 112.
  _nextIdleBreakTimestamp =
      Loop::gameTime() + (clip ? clip->length() : 0) +
      Random::cosmetic().floatIn(poses.MinWaitingTimeForPoseBreak, poses.MaxWaitingTimeForPoseBreak);
  _animator->setTrigger(nameHash("PoseBreakTrigger"));
}

const AnimationPreviewClip& CharacterPreview::ChoosePoseBreak() {
  const List<AnimationPreviewClip>& clips = _animationPreviewTemplate->PoseBreakClips;
  // The exchange clears the flag even if no clip is marked, so this search is made once at most.
  if (std::exchange(_isFirstAnimation, false))
    if (const auto first = std::ranges::find_if(clips, &AnimationPreviewClip::IsPlayedFirst);
        first != clips.end())
      return *first;
  // Needs a list that isn't empty, which onUpdate() has tested.
  return *RandomUtils::Pick(clips, &Random::cosmetic());
}

void CharacterPreview::onDestroyed() {
  // Null if the loading never began, as for a model without animation.
  if (!_characterAnimationAssetsController) return;
  _characterAnimationAssetsController->ReleaseData();
  _characterAnimationAssetsController->Dispose();
}

}  // namespace Tessarin
