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

// How an effect follows that part.
enum class FXAttachmentTypes { None, Children, PositionContraint, PositionAndRotationConstraint, LookAt };

using WeightedGORef = Weighted<AssetReference>;

// Effects for some situations.
struct VFXListElement {
  List<WeightedGORef> WeightedVFXList;
  // Tags of the device's quality, the enemy or the weather that must match.
  List<TagTuplePairing> TagTupleList;
  CharacterType CharacterTypeRestriction{};  // Flags; without any, every type fits.
};

struct VFXPlayerDataFields {
  VFXTargets VFXTarget = VFXTargets::Root;
  FXAttachmentTypes AttachmentType = FXAttachmentTypes::Children;
  List<VFXListElement> VFXPickers;  // The first entry that fits the situation is used.
};

// An effect on a character's body, which may differ by weather, enemy and device.
struct VFXPlayerData : Asset, VFXPlayerDataFields {
  // The effects to choose from by weight. When no picker's tags fit, the first one counts. Heroes take the
  // first whose tags fit, whatever its restriction; so do others for whom none is meant. Weather and enemies
  // may be unknown. Without pickers the list is empty.
  const List<WeightedGORef>& GetFXListMatchingCriteria(const WeatherScenario* weatherScenario,
                                                       const MobTagDatabase* mobDatabase,
                                                       std::optional<CharacterType> characterType = {},
                                                       const Text& mobId = {}) const;

  // Its first step: the pickers whose tags fit, or else the first one.
  std::vector<const VFXListElement*> FilterPickersByTags(const WeatherScenario* weatherScenario,
                                                         const MobTagDatabase* mobDatabase,
                                                         const Text& mobId) const;
  // Where both have a tag set, the enemy's tags count. Either may be null.
  static bool ShouldRemoveListElement(const VFXListElement& element, const TaggableTemplate* weather,
                                      const TaggableTemplate* mob);

 protected:
  void validate() override;
};

}  // namespace Tessarin
