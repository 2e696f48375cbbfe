/*
 * Shows a character's active effect tags in turn. When the character becomes active, Rotate
 * starts; it refreshes the candidates, takes the next tag and plays it through
 * PlayEffectTagFXAsync, while a change of stacks replays the shown tag by the same way. Both rely
 * on _displayedEffectTagTemplate, which is set when a tag starts to play and cleared together with
 * its objects. The queue keeps the order in which the tags had their turns.
 */
#include "Game/AI/Behaviours/EffectTagVisual.h"

#include "Core/ActionModeGameConstants.h"
#include "Data/Combat/EffectTagTemplate.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/ComponentLinks.h"

template struct reflect::Class<Tessarin::EffectTagVisual, engine::Component, Tessarin::EffectTagVisualFields>;

namespace Tessarin {

void EffectTagVisual::validate() { LinkRequired(*this, _character, "_character"); }

void EffectTagVisual::onEnabled() {
  _character->OnActivityUpdated.add(this, &EffectTagVisual::HandleActivityUpdated);
  ListenToEffects();
}

void EffectTagVisual::onDisabled() {
  // The character can already be gone when this component is disabled.
  if (!_character) return;
  _character->OnActivityUpdated.remove(this);
  if (const auto& effects = _character->GetEffectsController()) {
    effects->OnEffectTagStacksChanged.remove(this);
    effects->OnEffectMaxStacksReached.remove(this);
  }
}

// Also called at each activation, because a character that was never hidden gets its effects after this
// component is enabled.
void EffectTagVisual::ListenToEffects() {
  const auto& effects = _character->GetEffectsController();
  if (!effects) return;
  // Removing the handler before adding it keeps one registration, however often this method is
  // called.
  effects->OnEffectTagStacksChanged.remove(this);
  effects->OnEffectTagStacksChanged.add(this, &EffectTagVisual::HandleEffectTagStacksChanged);
  effects->OnEffectMaxStacksReached.remove(this);
  effects->OnEffectMaxStacksReached.add(this, &EffectTagVisual::HandleEffectMaxStacksReached);
}

void EffectTagVisual::HandleActivityUpdated(bool isActive) {
  // The old routine is stopped in both cases, so a repeated activation can't leave two of them
  // running.
  stopRoutine(std::exchange(_rotation, nullptr));
  DeleteEffectObjects();
  if (!isActive) return;
  ListenToEffects();
  _rotation = startRoutine(Rotate());
}

void EffectTagVisual::HandleEffectTagStacksChanged(const Text& tagId) {
  const EffectTagTemplate* shown = _displayedEffectTagTemplate;
  if (!shown || shown->Id != tagId) return;
  // The shown tag has to be cleared first, since PlayEffectTagFXAsync returns early for a tag that
  // is already displayed. The local pointer still holds the tag afterwards.
  DeleteEffectObjects();
  forget(PlayEffectTagFXAsync(shown));
}

void EffectTagVisual::HandleEffectMaxStacksReached(const EffectDataPtr& effect) {
  if (effect->TagTemplate)
    FxHelper::TriggerFX(effect->TagTemplate->OnMaxStackReachedFX, &transform(), transform().position(),
                        {.Character = _character});
}

Steps EffectTagVisual::Rotate() {
  constexpr float kMinSecondsBetweenTagRefreshes = 0.2f;
  // A configured time of 0.05 becomes 0.2 seconds, so the tags can't change too quickly.
  const float turnLength =
      std::max(ActionModeGameConstants::GetSecondsBetweenTagRefreshes(), kMinSecondsBetweenTagRefreshes);
  while (true) {
    if (!RefreshCandidates()) {
      DeleteEffectObjects();
    } else {
      const Ref<const EffectTagTemplate> tag = TakeNextTag();
      // The pause comes only between two different tags. A single tag that takes every turn stays
      // on without a gap.
      if (_displayedEffectTagTemplate && tag != _displayedEffectTagTemplate) {
        DeleteEffectObjects();
        co_yield seconds(ActionModeGameConstants::GetSecondsBetweenTagChanges());
      }
      // TakeNextTag has removed a tag that was shown before, so it now goes to the back and waits
      // for the others.
      _effectTagTemplatesQueue.push_back(tag.get());
      forget(PlayEffectTagFXAsync(tag));
      const float end = Loop::gameTime() + turnLength;
      // The turn ends early when the tag has run out or the visuals are switched off.
      while (Loop::gameTime() < end && RefreshCandidates() && IsCandidate(_displayedEffectTagTemplate))
        co_yield frame;
    }
    // This wait is also needed when there is nothing to show, as the loop would otherwise never
    // give up the frame.
    co_yield frame;
  }
}

// Rebuilds the list from scratch, so it also drops tags that have ended. IsCandidate and
// TakeNextTag depend on this list.
bool EffectTagVisual::RefreshCandidates() {
  _effectTagCandidates.clear();
  if (const auto& effects = _character->GetEffectsController())
    effects->FillActiveEffectTagTemplatesWithVisualEffects(_effectTagCandidates);
  return !_effectTagCandidates.empty() && _character->GetModelVisibility().AreEffectTagVisualsActive;
}

bool EffectTagVisual::IsCandidate(const EffectTagTemplate* tag) const {
  return std::ranges::find(_effectTagCandidates, tag) != _effectTagCandidates.end();
}

// Returns a candidate that was not shown yet, or otherwise the one that has waited longest. There must be a
// candidate.
const EffectTagTemplate* EffectTagVisual::TakeNextTag() {
  auto& queue = _effectTagTemplatesQueue;
  for (const EffectTagTemplate* candidate : _effectTagCandidates)
    if (std::ranges::find(queue, candidate) == queue.end()) return candidate;

  // At this point every candidate is in the queue, so a match exists. With A, B, C queued and only
  // B and C active, B is found.
  const auto next = std::ranges::find_if(queue, [this](const auto* tag) { return IsCandidate(tag); });
  const EffectTagTemplate* tag = *next;
  // Ended tags in front of the match go as well: A and B are erased, C stays, and Rotate then
  // appends B. If A comes back later, it counts as new and is shown first.
  queue.erase(queue.begin(), next + 1);
  return tag;
}

Task<> EffectTagVisual::PlayEffectTagFXAsync(Ref<const EffectTagTemplate> tag) {
  if (!activeAndEnabled() || tag == _displayedEffectTagTemplate) co_return;
  // The tag is recorded before the wait, so a second call for it returns at once while its effects
  // are being played.
  _displayedEffectTagTemplate = tag.get();
  const int stacks = _character->GetEffectsController()->GetNumberOfStacksOfAddTagTemporaryEffects(tag->Id);
  if (const FXData* fx = tag->TryGetFXData(stacks)) co_await _effectObjects.PlayAsync(*fx, *_character);
  // The state may have changed during the wait, in which case the new objects are removed again.
  if (!activeAndEnabled() || !_character->IsAlive() || _character->IsLeavingScreen()) DeleteEffectObjects();
}

void EffectTagVisual::DeleteEffectObjects() {
  _effectObjects.Remove();
  _displayedEffectTagTemplate = nullptr;
}

}  // namespace Tessarin
