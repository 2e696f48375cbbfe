#pragma once
#include "Game/Combat/ActionModeEffectData.h"
#include "Game/Combat/ActiveEffectTags.h"

namespace Tessarin {

class ActionModeDataLoader;
class DamageableBase;

// Applies effects to a character. All effects have to go through the character's controller: it refuses or
// applies them, stores them for their duration, repeats their cycles, and reverts their changes at the end.
// The character calls Update() in each frame and handles the events. Listeners may add and remove effects.
//
// Effects are passed by value, because removing one may destroy the pointer that the caller has passed.
class EffectsController : public Tracked {
 public:
  static constexpr float kInfiniteDuration = ActionModeEffectData::kInfiniteDuration;
  static constexpr std::int32_t kInfiniteCycles = ActionModeEffectData::kInfiniteCycles;

  struct TemporaryEffect {
    EffectDataPtr Effect;
    float Elapsed = 0;        // Seconds.
    int CyclesElapsed = 1;    // The number of applications so far.
    CharacterDataPtr Source;  // Kept so that later cycles keep their strength if the source no longer exists.
    std::uint64_t Serial = 0;  // Distinguishes entries of the same effect. Later entries have higher numbers.
  };

  EffectsController(CharacterDataPtr characterData, std::shared_ptr<const ActionModeDataLoader> loader);

  // Raised for each cycle. The flag "is new" is always false.
  Event<const EffectDataPtr&, bool> OnEffectApplied;
  // The flag is true if a newer copy has replaced the effect.
  Event<const EffectDataPtr&, bool> OnEffectRemoved;
  // These two are raised only for effects that can stack.
  Event<const EffectDataPtr&> OnEffectMaxStacksReached;
  Event<const Text&> OnEffectTagStacksChanged;

  // ---- Adding effects. The contextual effect is the hit to which a ReflectDamage effect reacts. Effects
  // that are invalid or to which the character is immune are ignored.
  void ApplyEffect(EffectDataPtr effect, float elapsed = 0, int cyclesElapsed = 1,
                   const ActionModeEffectData* contextualEffect = nullptr);
  // The same for tags and pushes by a character. Some tags make the receiver target an enemy that has applied
  // them.
  void ApplyEffectTag(DamageableBase& receiver, DamageableBase* emitter, EffectDataPtr effect,
                      float elapsed = 0, int cyclesElapsed = 1);
  // Applies the effect once, without checks, events or storing it. Returns false for a tag that is refused,
  // and for a reflection without a hit that can be reflected.
  bool TryApplyEffect(const EffectDataPtr& effect, const ActionModeEffectData* contextualEffect = nullptr);
  void ApplyAttributeEffect(const EffectDataPtr& effect);
  void RevertAttributeEffect(const EffectDataPtr& effect);
  bool TryAddTag(const Text& tagId);  // Ends effects whose tags have a lower priority.
  void RemoveTag(const Text& tagId) { _tags.Remove(tagId); }

  void Update(float deltaTime);

  // ---- Removing effects. What an effect with several cycles has changed is not reverted.
  // This function reverts the attribute or tag even if the effect is not stored: call it only for effects
  // that you have applied.
  void RemoveEffect(EffectDataPtr effect, bool exceededStackCount = false);
  void RemoveAllEffectsWithId(const Text& effectId);
  void RemoveAllEffectsSharingTagTemplate(const EffectTagTemplate* tagTemplate);
  void ClearTemporaryEffects();
  void ClearEffects();  // Also removes the conditional attributes and the immunities to tags.
  void Dispose();       // Also removes all listeners.

  // ---- Queries
  bool IsEffectValid(const ActionModeEffectData& effect) const;
  bool IsEffectTagValid(const ActionModeEffectData& effect) const;
  bool CanApplyEffectTag(const Text& tagId) const { return _tags.CanApply(tagId); }
  bool IsCharacterImmuneToEffect(const ActionModeEffectData& effect) const;
  // If one of these effects adds a tag and is invalid, all are refused.
  bool CanApplyEffects(std::span<const EffectDataPtr> effects,
                       EffectDataPtr* effectPreventingApplication = nullptr) const;

  // In the order in which they were added.
  std::span<const TemporaryEffect> GetTemporaryEffects() const { return _temporaryEffects; }
  std::span<const EffectDataPtr> GetPermanentEffects() const { return _permanentEffects; }
  bool IsHolding(const EffectDataPtr& effect) const;

  bool DidTemporaryEffectReachMaxStack(const ActionModeEffectData& effect) const;
  bool DidPermanentEffectReachMaxStack(const ActionModeEffectData& effect) const;
  int GetNumberOfStacksOfAddTagTemporaryEffects(std::string_view tagId) const;
  void FillActiveEffectTagTemplatesWithVisualEffects(std::vector<const EffectTagTemplate*>& templates) const;

  // ---- Settings
  // The effect that makes the character stagger after a critical hit, or null if the content has none.
  const EffectDataPtr& GetCritReactEffectData() const { return _critReactEffectData; }
  void SetCritReactEffectData(EffectDataPtr effect) { _critReactEffectData = std::move(effect); }
  void SetEnableApGain(bool enable) { _enableApGain = enable; }
  void AddTemporaryEffectTagImmunity(const Text& tagId) { _tags.AddImmunity(tagId); }
  void RemoveTemporaryEffectTagImmunity(const Text& tagId) { _tags.RemoveImmunity(tagId); }

 private:
  enum class EffectDuration { Temporary, Permanent, Instant };

  bool TryRedirectToSource(const EffectDataPtr& effect);
  void ResolveTagTemplate(ActionModeEffectData& effect) const;
  void ApplyTemporaryEffect(const EffectDataPtr& effect, float elapsed, int cyclesElapsed,
                            const ActionModeEffectData* contextualEffect);
  void MakeRoomForTemporaryEffect(const ActionModeEffectData& effect);
  void ApplyPermanentEffect(const EffectDataPtr& effect, const ActionModeEffectData* contextualEffect);
  void ApplySubEffects(const ActionModeEffectData& effect);
  void SettleHealth(EffectResult& result, float damage, float healing);

  TemporaryEffect* FindEntryBefore(std::uint64_t serial);
  TemporaryEffect* FindEntry(std::uint64_t serial);
  bool RunDueCycles(const EffectDataPtr& effect, std::uint64_t serial);
  void Regenerate(float deltaTime);

  template <class Test>
  std::vector<EffectDataPtr> Collect(Test test) const;
  void RemoveThoseStillHeld(std::span<const EffectDataPtr> effects, bool exceededStackCount = false);

  void SendEffectAppliedEvents(const EffectDataPtr& effect, EffectDuration duration);

  CharacterDataPtr _characterData;
  std::shared_ptr<const ActionModeDataLoader> _loader;
  ActiveEffectTags _tags;
  std::vector<TemporaryEffect> _temporaryEffects;
  std::vector<EffectDataPtr> _permanentEffects;
  std::uint64_t _nextSerial = 0;
  EffectDataPtr _healthRegenEffectData, _critReactEffectData;
  bool _enableApGain = true;
};

}  // namespace Tessarin
