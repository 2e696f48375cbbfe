/*
 * Tracks the tags that effects put on one character, its immunities, and how far repeated effects
 * are shortened. Add and Remove must be paired, since a tag stays until it has been removed as
 * often as it was added. CanApply only reads the records of diminishing returns, while Diminish
 * creates and updates them.
 */
#include "Game/Combat/ActiveEffectTags.h"

#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Rules/Formulas.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "engine/maths/Scalar.h"

namespace Tessarin {

const EffectTagTemplate* ActiveEffectTags::FindTemplate(const Text& tagId) const {
  return _database ? _database->GetTemplateById(tagId) : nullptr;
}

bool ActiveEffectTags::CanApply(const Text& tagId) const {
  const EffectTagTemplate* tag = FindTemplate(tagId);
  if (!tag) return true;
  // Tags without a template skip all these checks and can always be applied.
  if (!tag->CanApplyEffectTag(_activeTemplates, _characterData.IsImmuneToCrowdControls())) return false;

  const auto record = std::ranges::find(_diminishingReturns, tag, &EffectTagDiminishingReturns::Tag);
  if (record == _diminishingReturns.end() || Loop::gameTime() > record->EndOfDiminishingReturnsTimeStamp)
    return true;
  // Looks one application ahead, with the same count that Diminish would reach next, and refuses
  // the tag if the formula would leave nothing of its duration.
  const auto nextCount = static_cast<float>(record->NumberOfTimesEffectWasDiminished + 1);
  return Evaluate(tag->GetDiminishingReturns()->Formula, nextCount) > 0;
}

void ActiveEffectTags::Add(const Text& tagId) {
  const auto counter = std::ranges::find(_counters, tagId, &Counter::TagId);
  if (counter != _counters.end()) {
    ++counter->Count;
    return;
  }
  _counters.push_back({tagId, 1});
  _characterData.Tags.Add(tagId);
  if (const EffectTagTemplate* tag = FindTemplate(tagId)) _activeTemplates.push_back(tag);
}

void ActiveEffectTags::Remove(const Text& tagId) {
  const auto counter = std::ranges::find(_counters, tagId, &Counter::TagId);
  // Only the last removal goes on to clear the tag and its template. Removing an unknown tag does
  // nothing.
  if (counter == _counters.end() || --counter->Count > 0) return;
  _counters.erase(counter);
  _characterData.Tags.Remove(tagId);
  std::erase(_activeTemplates, FindTemplate(tagId));
}

void ActiveEffectTags::AddImmunity(const Text& tagId) {
  const EffectTagTemplate* tag = FindTemplate(tagId);
  // Each immunity is stored once, so a single RemoveImmunity ends it, however often it was added.
  if (tag && !IsImmuneTo(tagId)) _immunities.push_back(tag);
}

void ActiveEffectTags::RemoveImmunity(const Text& tagId) { std::erase(_immunities, FindTemplate(tagId)); }

bool ActiveEffectTags::IsImmuneTo(const Text& tagId) const {
  return std::ranges::any_of(_immunities, [&](const EffectTagTemplate* tag) { return tag->Id == tagId; });
}

// Returns the seconds to cut from the duration, not the seconds that remain. At time 10, with a
// duration of 4, a formula result of 0.5 and an earlier effect ending at 11, the new end is 12 and
// the result is 10 + 4 - 12 = 2. The tag must have a diminishing returns rule.
float ActiveEffectTags::Diminish(const EffectTagTemplate& tag, float duration) {
  const DiminishingReturnsData& rule = *tag.GetDiminishingReturns();
  const float now = Loop::gameTime();

  auto record = std::ranges::find(_diminishingReturns, &tag, &EffectTagDiminishingReturns::Tag);
  if (record == _diminishingReturns.end())
    record = _diminishingReturns.insert(record, {&tag, now + rule.Duration, now + duration});
  // The period runs from its first application and isn't extended by later ones. Once it is over,
  // the count starts again.
  if (now > record->EndOfDiminishingReturnsTimeStamp) {
    record->EndOfDiminishingReturnsTimeStamp = now + rule.Duration;
    record->NumberOfTimesEffectWasDiminished = 0;
  }

  const auto count = static_cast<float>(++record->NumberOfTimesEffectWasDiminished);
  const float end = now + duration * clamp01(Evaluate(rule.Formula, count));
  // A weaker effect replaces the running one, so it must not end before that one would have.
  record->EndOfDiminishedEffectTimeStamp = std::max(record->EndOfDiminishedEffectTimeStamp, end);
  return std::max(0.f, now + duration - record->EndOfDiminishedEffectTimeStamp);
}

}  // namespace Tessarin
