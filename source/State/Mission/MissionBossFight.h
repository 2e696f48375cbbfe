#pragma once
#include "Data/Missions/BossFightEvent.h"
#include "framework/Names.h"

namespace Tessarin {

class BossFightController;
class BossFightPointsAggregator;
class BossFightView;
class MissionHelper;

// The additional work of a mission with a boss in its room: it defines what gives points, shows the screen of
// the boss fight, and counts the score. In other rooms all its members are null.
class MissionBossFight final : public Tracked {
 public:
  explicit MissionBossFight(MissionHelper& mission) : _mission(mission) {}

  void Initialize();    // Call it when the layout of the room is complete.
  void StartPlaying();  // Does nothing unless the mission is defined as a boss fight.
  void Close();

  const Ref<BossFightController>& GetController() const { return _controller; }
  const Ref<BossFightView>& GetView() const { return _view; }
  const std::shared_ptr<BossFightPointsAggregator>& GetPointsProvider() const { return _points; }

 private:
  void HandleBossFightEventAdded(const BossFightEvent& bossFightEvent);
  void ShowWay(const BossFightEvent& bossFightEvent) const;
  void HandleSummonsEnabledChanged(bool areEnabled);

  MissionHelper& _mission;
  Ref<BossFightController> _controller;
  Ref<BossFightView> _view;
  std::shared_ptr<BossFightPointsAggregator> _points;
};

}  // namespace Tessarin
