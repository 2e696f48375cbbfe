#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "Data/Tags/TagTypeSet.h"
#include "GameData/Chapters.h"
#include "Utilities/Collections/Weighted.h"
#include "engine/assets/AssetReference.h"

namespace engine {
class Random;
}

namespace Tessarin {

struct LayoutReference {
  engine::AssetReference AssetReference;
  Text Id;                         // Missions refer to the layout by this id.
  Ref<TagTypeSet> ThematicTagSet;  // If null, the layout matches all themes.
  std::int32_t TagMask = 0;
  bool IsOverrideOnly = false;  // Used only by missions that refer to it.
};
using WeightedLayoutReference = Weighted<LayoutReference>;

struct ShellFields {
  Ref<TagTypeSet> _biomeTagSet;
  std::int32_t _biomeMask = 0;
  List<WeightedLayoutReference> _layoutsWithIds;
};

// The root of a room's scene: the scenery that all missions share, and the possible layouts.
class Shell : public BridgedComponent, ShellFields {
 public:
  // A mission without its own weather gets one that matches these tags.
  Text GetBiomeTagSetId() const { return _biomeTagSet ? _biomeTagSet->Id : Text(); }
  const List<Text>& GetBiomeTags() const { return _biomeTagSet->TagArrayForType; }
  std::int32_t GetBiomeMask() const { return _biomeMask; }
  void SetBiomeMask(std::int32_t mask) { _biomeMask = mask; }

  // Chooses a random layout by weight: among the overrides if there are any, otherwise among those that match
  // the theme. If there are none, returns the first possible layout. Throws an error if that doesn't exist
  // either.
  const AssetReference& PickLayout(Random& random, const List<LayoutOverride>& overrideList,
                                   const List<Tag>& thematicTags) const;
  static bool TagsMatch(const LayoutReference& layoutReference, const List<Tag>& thematicTags);

 private:
  using Layouts = std::vector<const WeightedLayoutReference*>;

  const AssetReference& PickOverride(Random& random, const List<LayoutOverride>& overrideList) const;
  const AssetReference& PickByTheme(Random& random, const List<Tag>& thematicTags) const;
};

}  // namespace Tessarin
