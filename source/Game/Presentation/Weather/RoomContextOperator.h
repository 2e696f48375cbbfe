#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "Data/Tags/TagMasks.h"
#include "Data/Tags/TagTypeSet.h"

namespace Tessarin {

class WeatherScenarioContainer;
struct WeatherScenario;

struct RoomContextOperatorFields {
  List<Ref<TagTypeSet>> _tagSetList;
  List<MaskTuple> _maskTupleList;  // One for each tag set.
};

// Base of the components that adapt parts of a room to the mission's weather and the device's quality level.
// The mission validates all of them when it has applied the weather, and again after each change of the
// quality.
class RoomContextOperator : public BridgedComponent, RoomContextOperatorFields {
 public:
  const List<Ref<TagTypeSet>>& GetTagSetList() const { return _tagSetList; }
  const List<MaskTuple>& GetMaskTupleList() const { return _maskTupleList; }

  // Both may be null.
  virtual void ValidateRoomObject(const WeatherScenario* /*scenario*/,
                                  WeatherScenarioContainer* /*weatherContainer*/) {}

 protected:
  void validate() override;

  // For a tag set that the quality level has, only the quality level is checked: it may have no other tags
  // than the included ones. For all other tag sets, the weather must have all included tags. Returns true
  // without a scenario.
  bool AreConditionsRespected(const WeatherScenario* scenario) const;
};

}  // namespace Tessarin
