#pragma once
#include "Data/Combat/CharacterType.h"
#include "Data/Tags/TagMasks.h"
#include "Utilities/Collections/Weighted.h"
#include "engine/assets/AssetReference.h"

namespace Tessarin {

struct MobTagDatabase;
struct TaggableTemplate;
struct WeatherScenario;

// Parts of a character's body.
enum class VFXTargets {
  Root,
  Head,
  LeftHand,
  RightHand,
  LeftWeapon,
  RightWeapon,
  LeftFoot,
  RightFoot,
  LeftKnee,
  RightKnee,
  LeftHip,
  RightHip,
  LeftClavicle,
  RightClavicle,
  LeftShoulder,
  RightShoulder,
  LeftElbow,
  RightElbow,
  Pelvis,
  TorsoA,
  TorsoB,
  TorsoC,
  Neck
};

// How an effect is attached to that part.
enum class FXAttachmentTypes { None, Children, PositionContraint, PositionAndRotationConstraint, LookAt };

using WeightedGORef = Weighted<AssetReference>;

// The effects for some situations.
struct VFXListElement {
  List<WeightedGORef> WeightedVFXList;
  // Tags of the device's quality, the enemy or the weather that must match.
  List<TagTuplePairing> TagTupleList;
  CharacterType CharacterTypeRestriction{};  // Flags. Without any, every type is accepted.
};

struct VFXPlayerDataFields {
  VFXTargets VFXTarget = VFXTargets::Root;
  FXAttachmentTypes AttachmentType = FXAttachmentTypes::Children;
  List<VFXListElement> VFXPickers;  // The first entry that fits the situation is used.
};

// Effects on a character's body. They can depend on the weather, the enemy and the device.
struct VFXPlayerData : Asset, VFXPlayerDataFields {
  // Returns the effects from which one is chosen by weight. When no picker's tags match, the first picker is
  // used. Heroes use the first picker whose tags match, whatever its restriction; so do other characters when
  // no picker is for them. The weather and the enemy may be null. The list is empty when there are no
  // pickers.
  const List<WeightedGORef>& GetFXListMatchingCriteria(const WeatherScenario* weatherScenario,
                                                       const MobTagDatabase* mobDatabase,
                                                       std::optional<CharacterType> characterType = {},
                                                       const Text& mobId = {}) const;

  // The first step of the choice: returns the pickers whose tags match, or else the first one.
  std::vector<const VFXListElement*> FilterPickersByTags(const WeatherScenario* weatherScenario,
                                                         const MobTagDatabase* mobDatabase,
                                                         const Text& mobId) const;
  // When both have tags of a set, those of the enemy count. Either may be null.
  static bool ShouldRemoveListElement(const VFXListElement& element, const TaggableTemplate* weather,
                                      const TaggableTemplate* mob);

 protected:
  void validate() override;
};

}  // namespace Tessarin
