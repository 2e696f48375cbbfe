/*
 * Maps the type of a toast to the screen and section that a tap opens; an error leads nowhere, so
 * it gives nullopt.
 */
#include "Data/Popups/ToastData.h"

namespace Tessarin {

std::optional<GoToData> ToastData::GetGoToData() const {
  switch (Type) {
    case ToastType::AchievementCompleted: return GoToData{.location = "Challenges", .focus = "Achievements"};
    case ToastType::DailyObjectiveCompleted:
      return GoToData{.location = "Challenges", .focus = "DailyObjectives"};
    case ToastType::Error: break;
  }
  return std::nullopt;
}

}  // namespace Tessarin
