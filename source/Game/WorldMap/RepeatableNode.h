#pragma once
#include "Game/WorldMap/Node.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace engine {
class Label;
}

namespace Tessarin {

class MultiCounterWidget;
class Timer;
class UITimer;

// How often a mission was played in its present period, and when the next one begins.
struct MissionRepetitions {
  std::int32_t Count = 0;
  std::int64_t RefreshTime = 0;  // Unix seconds; 0 when it has no periods.
  bool IsTimerShown = true;
};

struct RepeatableNodeFields {
  Ref<UITimer> _uiTimer;
  Ref<Timer> _hiddenResetTimer;         // Runs beside it, and tells of the end.
  List<Ref<SceneObject>> _objToEnable;  // Shown with the timer.
};

// A mission that can be played so many times in each period.
class RepeatableNode : public Node, RepeatableNodeFields {
 public:
  Event<RepeatableNode&> OnTimerExpired;

  using Node::Setup;
  using Node::UpdateNode;
  virtual void Setup(const DataModels::Mission& mission, State state, MissionRepetitions repetitions,
                     Ref<const ILocalizationProvider> localization,
                     Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime,
                     const Text& requirementsLocalizationKey);
  void UpdateNode(State state, MissionRepetitions repetitions);
  void Teardown() override;

 protected:
  // Called once the node is set up.
  virtual void UpdateCountDisplay(std::int32_t repetitionCount, std::int32_t maxRepetitions) = 0;
  virtual void UpdateRepetitions(MissionRepetitions repetitions);
  std::int32_t GetRepetitionCount() const { return _repetitionCount; }
  const ILocalizationProvider& GetLocalization() const { return *_locProvider; }

 private:
  bool IsExpiryUntold() const;
  void StopTimers();
  void HandleTimerExpired();

  std::int32_t _repetitionCount = 0;
  Ref<const Aldoran::Vantor::Time::VantorTime> _vantorTime;
  Ref<const ILocalizationProvider> _locProvider;
};

struct GeneratedNodeFields {
  Ref<Label> _countText;
};
// A mission that the backend makes anew for the player.
class GeneratedNode final : public RepeatableNode, GeneratedNodeFields {
  void UpdateCountDisplay(std::int32_t repetitionCount, std::int32_t maxRepetitions) override;
};

struct GrindableNodeFields {
  Ref<MultiCounterWidget> _counterWidget;
  Text _partialCompletionAnimationClipName;
  bool _shouldAnimateCounterOnFullCompletion = false;
};
// A mission that counts up to its completion.
class GrindableNode final : public RepeatableNode, GrindableNodeFields {
 public:
  using RepeatableNode::Setup;
  void Setup(const DataModels::Mission& mission, State state, MissionRepetitions repetitions,
             Ref<const ILocalizationProvider> localization,
             Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime,
             const Text& requirementsLocalizationKey) override;
  void Teardown() override;
  Task<> DoPlayTransitionAsync(bool isEnteringMission) override;

  void TriggerCounterWidgetAnimation();  // The transition begins with it.

 private:
  void SetAnimationState(State state) override;
  void UpdateCountDisplay(std::int32_t repetitionCount, std::int32_t maxRepetitions) override;
  bool IsCounterAnimated() const;
};

}  // namespace Tessarin
