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
  Text Id;                         // Missions name it by this.
  Ref<TagTypeSet> ThematicTagSet;  // Without one it fits every theme.
  std::int32_t TagMask = 0;
  bool IsOverrideOnly = false;  // Only missions that name it get it.
};
using WeightedLayoutReference = Weighted<LayoutReference>;

struct ShellFields {
  Ref<TagTypeSet> _biomeTagSet;
  std::int32_t _biomeMask = 0;
  List<WeightedLayoutReference> _layoutsWithIds;
};

// The root of a room's scene: the scenery that is the same in every mission, and the layouts that it can hold.
class Shell : public BridgedComponent, ShellFields {
 public:
  // A mission without a weather of its own gets one that fits these.
  Text GetBiomeTagSetId() const { return _biomeTagSet ? _biomeTagSet->Id : Text(); }
  const List<Text>& GetBiomeTags() const { return _biomeTagSet->TagArrayForType; }
  std::int32_t GetBiomeMask() const { return _biomeMask; }
  void SetBiomeMask(std::int32_t mask) { _biomeMask = mask; }

  // Draws one by weight: among the overrides if there are any, else among those that fit the theme. When that leaves
  // none, the first that might have been chosen is taken without a draw. Throws when there is not even that.
  const AssetReference& PickLayout(Random& random, const List<LayoutOverride>& overrideList,
                                   const List<Tag>& thematicTags) const;
  static bool TagsMatch(const LayoutReference& layoutReference, const List<Tag>& thematicTags);

 private:
  using Layouts = std::vector<const WeightedLayoutReference*>;

  const AssetReference& PickOverride(Random& random, const List<LayoutOverride>& overrideList) const;
  const AssetReference& PickByTheme(Random& random, const List<Tag>& thematicTags) const;
};

}  // namespace Tessarin
