#pragma once
#include "Game/Combat/ActionModeEffectData.h"
#include "Game/Combat/ActiveEffectTags.h"

namespace Tessarin {

class ActionModeDataLoader;
class DamageableBase;

// Every effect that reaches a character goes through its controller, which refuses or applies it, keeps it while
// it lasts, repeats its cycles, and takes back what it changed when it ends. The character calls Update in every
// frame, and reacts to the events. Listeners may apply and remove effects while they are being told.
//
// Effects are taken by value, because removing one may drop the very pointer that the caller passed.
class EffectsController : public Tracked {
 public:
  static constexpr float kInfiniteDuration = ActionModeEffectData::kInfiniteDuration;
  static constexpr std::int32_t kInfiniteCycles = ActionModeEffectData::kInfiniteCycles;

  struct TemporaryEffect {
    EffectDataPtr Effect;
    float Elapsed = 0;         // Seconds.
    int CyclesElapsed = 1;     // Applications so far.
    CharacterDataPtr Source;   // Kept so that later cycles are as strong when their cause is gone.
    std::uint64_t Serial = 0;  // Tells entries of the same effect apart; later entries have higher ones.
  };

  EffectsController(CharacterDataPtr characterData, std::shared_ptr<const ActionModeDataLoader> loader);

  Event<const EffectDataPtr&, bool> OnEffectApplied;  // For each cycle; the flag "is new" is always false.
  Event<const EffectDataPtr&, bool> OnEffectRemoved;  // The flag: a newer copy has pushed it out.
  // These two are raised only for effects that can stack.
  Event<const EffectDataPtr&> OnEffectMaxStacksReached;
  Event<const Text&> OnEffectTagStacksChanged;

  // ---- Applying. The contextual effect is the blow that a ReflectDamage effect answers.
  // An effect that is invalid, or that the character is immune to, is dropped without a word.
  void ApplyEffect(EffectDataPtr effect, float elapsed = 0, int cyclesElapsed = 1,
                   const ActionModeEffectData* contextualEffect = nullptr);
  // The same for tags and pushes from a character. Some tags turn the receiver on a hostile emitter.
  void ApplyEffectTag(DamageableBase& receiver, DamageableBase* emitter, EffectDataPtr effect,
                      float elapsed = 0, int cyclesElapsed = 1);
  // One bare application, without checks, entry or events. It fails for a tag that is refused, and for a
  // reflection without a blow that can be reflected.
  bool TryApplyEffect(const EffectDataPtr& effect, const ActionModeEffectData* contextualEffect = nullptr);
  void ApplyAttributeEffect(const EffectDataPtr& effect);
  void RevertAttributeEffect(const EffectDataPtr& effect);
  bool TryAddTag(const Text& tagId);  // Ends the effects whose tags have a lower priority.
  void RemoveTag(const Text& tagId) { _tags.Remove(tagId); }

  void Update(float deltaTime);

  // ---- Removing. What an effect with several cycles has changed stays.
  // This one takes back the attribute or tag even of an effect that isn't held: remove only what you applied.
  void RemoveEffect(EffectDataPtr effect, bool exceededStackCount = false);
  void RemoveAllEffectsWithId(const Text& effectId);
  void RemoveAllEffectsSharingTagTemplate(const EffectTagTemplate* tagTemplate);
  void ClearTemporaryEffects();
  void ClearEffects();  // Also the conditional attributes and the immunities to tags.
  void Dispose();       // Also drops all listeners.

  // ---- Asking
  bool IsEffectValid(const ActionModeEffectData& effect) const;
  bool IsEffectTagValid(const ActionModeEffectData& effect) const;
  bool CanApplyEffectTag(const Text& tagId) const { return _tags.CanApply(tagId); }
  bool IsCharacterImmuneToEffect(const ActionModeEffectData& effect) const;
  // Effects that come together are refused together, when one of them adds a tag and is invalid.
  bool CanApplyEffects(std::span<const EffectDataPtr> effects,
                       EffectDataPtr* effectPreventingApplication = nullptr) const;

  // In the order of their application.
  std::span<const TemporaryEffect> GetTemporaryEffects() const { return _temporaryEffects; }
  std::span<const EffectDataPtr> GetPermanentEffects() const { return _permanentEffects; }
  bool IsHolding(const EffectDataPtr& effect) const;

  bool DidTemporaryEffectReachMaxStack(const ActionModeEffectData& effect) const;
  bool DidPermanentEffectReachMaxStack(const ActionModeEffectData& effect) const;
  int GetNumberOfStacksOfAddTagTemporaryEffects(std::string_view tagId) const;
  void FillActiveEffectTagTemplatesWithVisualEffects(std::vector<const EffectTagTemplate*>& templates) const;

  // ---- Settings
  // What makes the character stagger after a critical hit. Null when the content has no such effect.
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
