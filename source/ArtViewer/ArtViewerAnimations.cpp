/*
 * Offers the clips of the current model, plays the chosen one and steps through them during
 * autoplay. GenerateAnimationButtons fills _listedClips and the dropdown in the same order, and
 * LoadAnimation uses the dropdown's value as an index into those clips. UpdateAnimationDemo only
 * moves the dropdown and leaves the loading to the listener that onStart has connected.
 */
#include "ArtViewer/ArtViewer.h"
#include "ArtViewer/ArtViewerAnimationList.h"
#include "ArtViewer/ArtViewerEventReceiver.h"
#include "Data/Animation/AnimationEventData.h"
#include "engine/animation/Animator.h"

template struct reflect::Class<Tessarin::ArtViewerAnimationList, engine::Component,
                               Tessarin::ArtViewerAnimationListFields>;

namespace Tessarin {

static constexpr float kSecondsForEachAnimation = 5;
static constexpr const char* kEmptyClip = "EmptyClip";  // Stands for the model's own animation.

void ArtViewer::GenerateAnimationButtons() {
  if (!AnimationDropdown) return;
  _listedClips.clear();
  _currentAnimationList = _current3DModel->find<ArtViewerAnimationList>();
  const Animator* animator = _current3DModel->find<Animator>();
  if (_currentAnimationList) {
    _animationDemoActive = false;
    UpdateAutoPlayUI();
    _listedClips.assign(_currentAnimationList->Animations.begin(), _currentAnimationList->Animations.end());
  } else if (animator && animator->graph) {
    for (const Animator::ClipOverride& clip : animator->overrides()) _listedClips.push_back(clip.original);
  }
  // Must happen before the names are collected: each clip is dereferenced there, and both lists
  // need the same positions.
  std::erase(_listedClips, nullptr);

  if (_currentAnimationList || animator) {
    _currentAnimEventReceiver = _current3DModel->find<ArtViewerEventReceiver>();
    if (!_currentAnimEventReceiver)
      _currentAnimEventReceiver = &_current3DModel->add<ArtViewerEventReceiver>();
  }
  List<Text> names;
  for (const Ref<AnimationClip>& clip : _listedClips) names.push_back(clip->name());
  AnimationDropdown->setOptions(names);
  if (names.empty()) return;
  // A model that offers its graph's clips starts on its own animation, if it has the clip that
  // stands for it.
  if (!_currentAnimationList) {
    for (int i = 0; i < std::ssize(names); ++i)
      if (names[i] == kEmptyClip) AnimationDropdown->setValue(i);
  }
  AnimationDropdown->object().setActive(true);
  // What the list shows plays at once. To choose it would change nothing.
  if (_currentAnimationList) LoadAnimation();
}

void ArtViewer::LoadAnimation() {
  // A choice made by hand also gets its full five seconds before autoplay goes on.
  if (_animationDemoActive) _animationDemoTimer = kSecondsForEachAnimation;
  if (_currentAnimEventReceiver) _currentAnimEventReceiver->ClearAccessories();
  Animator* animator = _current3DModel ? _current3DModel->find<Animator>() : nullptr;
  if (!animator || _listedClips.empty()) return;
  const Ref<AnimationClip> clip = _listedClips[static_cast<std::size_t>(AnimationDropdown->value())];
  if (!clip) return;
  // Brings back the graph saved by ShowSelectedModel in place of playing the clip.
  if (clip->name() == kEmptyClip) {
    animator->setGraph(_currentModelDefaultController);
  } else {
    animator->setOverride(lastAnimation, clip);
    animator->restart();
  }
  // Doing this again for the same clip changes nothing, since only effect events are left after
  // the first time.
  if (!clip->events().empty()) KeepEffectEvents(*clip);
}

// Removes all other events, because they call components of a mission's characters. The clip stays changed
// until the program ends.
void ArtViewer::KeepEffectEvents(AnimationClip& clip) const {
  List<AnimationEvent> effects;
  // Works on copies, so the clip's own events stay as they are until setEvents replaces them.
  for (AnimationEvent event : clip.events()) {
    if (!dynamic_cast<const FXEventData*>(event.object.get())) continue;
    event.function = "PlayFX";
    effects.push_back(std::move(event));
  }
  clip.setEvents(std::move(effects));
}

void ArtViewer::ToggleAutoPlay() {
  // The timer is not reset, so the first change can come at the next update.
  _animationDemoActive = !_animationDemoActive;
  UpdateAutoPlayUI();
}

void ArtViewer::UpdateAnimationDemo() {
  // Autoplay moves on only for models with their own list of clips.
  if (!_animationDemoActive || !_currentAnimationList || !AnimationDropdown) return;
  _animationDemoTimer -= Loop::delta();
  if (_animationDemoTimer > 0) return;
  _animationDemoTimer = kSecondsForEachAnimation;
  const int next = AnimationDropdown->value() + 1;
  // Wraps around: three clips play as 0, 1, 2, 0.
  AnimationDropdown->setValue(next < std::ssize(AnimationDropdown->options()) ? next : 0);
}

void ArtViewer::UpdateAutoPlayUI() const {
  if (AutoPlayText) AutoPlayText->setText(_animationDemoActive ? "AUTOPLAY : True" : "AUTOPLAY : False");
}

}  // namespace Tessarin
