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

// Base of what adapts a part of a room to the mission's weather and the device's quality. The mission validates every
// operator after it has applied the weather, and again whenever the quality changes.
class RoomContextOperator : public BridgedComponent, RoomContextOperatorFields {
 public:
  const List<Ref<TagTypeSet>>& GetTagSetList() const { return _tagSetList; }
  const List<MaskTuple>& GetMaskTupleList() const { return _maskTupleList; }

  // Both may be null.
  virtual void ValidateRoomObject(const WeatherScenario* /*scenario*/,
                                  WeatherScenarioContainer* /*weatherContainer*/) {}

 protected:
  void validate() override;

  // A tag set that the quality level has is decided by the level alone, which must have no tag but the included ones.
  // Of any other set the weather must have all included tags. Without a scenario everything passes.
  bool AreConditionsRespected(const WeatherScenario* scenario) const;
};

}  // namespace Tessarin
