#pragma once
#include "Data/Missions/BossFightEvent.h"
#include "framework/Names.h"

namespace Tessarin {

class BossFightController;
class BossFightPointsAggregator;
class BossFightView;
class MissionHelper;

// What a mission has to do when there is a boss in its room: it says what gives points, shows the fight's own screen, and
// keeps the score. In other rooms everything here is null.
class MissionBossFight final : public Tracked {
 public:
  explicit MissionBossFight(MissionHelper& mission) : _mission(mission) {}

  void Initialize();    // Call it once the room is laid out.
  void StartPlaying();  // Does nothing unless the mission's definition says that it is a boss fight.
  void Close();

  const Ref<BossFightController>& GetController() const { return _controller; }
  const Ref<BossFightView>& GetView() const { return _view; }
  const std::shared_ptr<BossFightPointsAggregator>& GetPointsProvider() const { return _points; }

 private:
  void HandleBossFightEventAdded(const BossFightEvent& bossFightEvent);
  void HandleSummonsEnabledChanged(bool areEnabled);

  MissionHelper& _mission;
  Ref<BossFightController> _controller;
  Ref<BossFightView> _view;
  std::shared_ptr<BossFightPointsAggregator> _points;
};

}  // namespace Tessarin
