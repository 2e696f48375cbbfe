#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Presentation/OwnedFX.h"

namespace Tessarin {

class CharacterBase;
class EffectTagTemplate;

struct EffectTagVisualFields {
  Ref<CharacterBase> _character;  // When left out, that of the same object.
};

// Shows the tags that effects have given a character, such as stunned or burning, one at a time. A new tag comes
// first; after that they take turns, with a short pause between two.
class EffectTagVisual : public Component, EffectTagVisualFields {
 public:
  // Null while no tag is shown.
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
  bool RefreshCandidates();  // False when there is nothing that may be shown.
  bool IsCandidate(const EffectTagTemplate* tag) const;
  const EffectTagTemplate* TakeNextTag();
  Task<> PlayEffectTagFXAsync(Ref<const EffectTagTemplate> tag);
  void DeleteEffectObjects();

  std::vector<const EffectTagTemplate*> _effectTagTemplatesQueue;  // Those shown before, the oldest first.
  std::vector<const EffectTagTemplate*> _effectTagCandidates;
  const EffectTagTemplate* _displayedEffectTagTemplate = nullptr;
  OwnedFX _effectObjects;
  std::shared_ptr<Routine> _rotation;
};

}  // namespace Tessarin
