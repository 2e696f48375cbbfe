#pragma once
#include "Game/Combat/CombatTypes.h"
#include "engine/reflection/Text.h"

namespace Tessarin {

class EffectTagTemplate;
struct EffectTagDatabase;

// The part of an EffectsController that counts the tags which effects give a character. It also stores the
// tags to which the character is immune, and shortens tags that are applied repeatedly. A tag without a
// template is only counted.
class ActiveEffectTags {
 public:
  ActiveEffectTags(ActionModeCharacterData& characterData, const EffectTagDatabase* database)
      : _characterData(characterData), _database(database) {}

  const EffectTagTemplate* FindTemplate(const Text& tagId) const;
  std::span<const EffectTagTemplate* const> GetTemplates() const { return _activeTemplates; }

  // Returns false if immunity to crowd control, a tag of higher priority or diminishing returns prevent it.
  bool CanApply(const Text& tagId) const;
  void Add(const Text& tagId);
  void Remove(const Text& tagId);

  // Immunities are not counted: one call to remove it ends it.
  void AddImmunity(const Text& tagId);
  void RemoveImmunity(const Text& tagId);
  void ClearImmunities() { _immunities.clear(); }
  bool IsImmuneTo(const Text& tagId) const;

  // Counts another application of a tag with diminishing returns, and returns by how many seconds the
  // duration is reduced.
  float Diminish(const EffectTagTemplate& tag, float duration);

 private:
  struct Counter {
    Text TagId;
    int Count = 0;
  };
  struct EffectTagDiminishingReturns {
    const EffectTagTemplate* Tag = nullptr;
    // The game time until which applications are counted together.
    float EndOfDiminishingReturnsTimeStamp = 0;
    float EndOfDiminishedEffectTimeStamp = 0;
    int NumberOfTimesEffectWasDiminished = 0;
  };

  ActionModeCharacterData& _characterData;
  const EffectTagDatabase* _database;
  std::vector<Counter> _counters;
  std::vector<const EffectTagTemplate*> _activeTemplates, _immunities;
  std::vector<EffectTagDiminishingReturns> _diminishingReturns;
};

}  // namespace Tessarin
