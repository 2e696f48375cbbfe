#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Steps.h"
#include "engine/time/DateTime.h"

namespace Aldoran {
namespace AppReview {
class IAppReviewer;
}
namespace ExtendedRoutines {
class Routine;
}
}  // namespace Aldoran

namespace Tessarin {

class GameDefinitions;
class UserDataController;

// Lets the phone's store ask the player for a review from time to time: after a mission that he has won in
// this session, not before the content's cooldown has passed, and only a few times a year. The store itself
// decides whether it really asks.
class RateAppController final : public Service {
 public:
  static constexpr int kMaximumTriesPerYear = 3;
  static constexpr const char* kLastTimeShown = "LastTimeShown";  // The key of the last prompt's date.

  RateAppController(std::shared_ptr<Aldoran::AppReview::IAppReviewer> appReviewer,
                    std::shared_ptr<const GameDefinitions> gameDefinitions,
                    std::shared_ptr<const UserDataController> userData);
  ~RateAppController() override;

  void HandleMissionCleared() { _wasAnyMissionClearedThisSession = true; }
  // The yearly limit always applies.
  void TryToTriggerRateAppFlow(bool bypassRequirements);

 private:
  bool CanTriggerRateAppFlow(DateTime currentTime) const;
  void TriggerNativeRateAppFlow(DateTime currentTime);
  static void Save(DateTime currentTime);
  static Steps NativeRateAppFlow(std::shared_ptr<Aldoran::AppReview::IAppReviewer> appReviewer);

  std::shared_ptr<Aldoran::AppReview::IAppReviewer> _appReviewer;
  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<const UserDataController> _userData;
  std::shared_ptr<Aldoran::ExtendedRoutines::Routine> _rateAppFlow;
  bool _wasAnyMissionClearedThisSession = false;
};

}  // namespace Tessarin
