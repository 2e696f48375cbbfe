#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Presentation/OwnedFX.h"

namespace Tessarin {

class CharacterBase;
class EffectTagTemplate;

struct EffectTagVisualFields {
  Ref<CharacterBase> _character;  // If null, the one on the same object.
};

// Shows the tags that a character has got from effects, such as "stunned" or "burning", one at a time. A new
// tag is shown first. After that the tags take turns, with a short pause in between.
class EffectTagVisual : public Component, EffectTagVisualFields {
 public:
  // Returns null while no tag is shown.
  const EffectTagTemplate* GetDisplayedEffectTagTemplate() const { return _displayedEffectTagTemplate; }

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  void ListenToEffects();
  void HandleActivityUpdated(bool isActive);
  void HandleEffectTagStacksChanged(const Text& tagId);
  void HandleEffectMaxStacksReached(const EffectDataPtr& effect);

  Steps Rotate();
  bool RefreshCandidates();  // Returns false when there is no tag to show.
  bool IsCandidate(const EffectTagTemplate* tag) const;
  const EffectTagTemplate* TakeNextTag();
  Task<> PlayEffectTagFXAsync(Ref<const EffectTagTemplate> tag);
  void DeleteEffectObjects();

  // The tags that have been shown, the oldest first.
  std::vector<const EffectTagTemplate*> _effectTagTemplatesQueue;
  std::vector<const EffectTagTemplate*> _effectTagCandidates;
  const EffectTagTemplate* _displayedEffectTagTemplate = nullptr;
  OwnedFX _effectObjects;
  std::shared_ptr<Routine> _rotation;
};

}  // namespace Tessarin
