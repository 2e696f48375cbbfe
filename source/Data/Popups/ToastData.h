#pragma once
#include "Data/Popups/LocalizationArguments.h"
#include "GameData/Common.h"

namespace Tessarin {

// A small message that is shown for a short time at the edge of the screen.
struct ToastData {
  enum class ToastType { AchievementCompleted, DailyObjectiveCompleted, Error };
  struct ProgressData {
    float Amount = 0;
    float Total = 0;
  };

  Text TitleLocKey;
  Text DescriptionLocKey;
  std::int32_t Priority = 0;  // Toasts with a higher priority come first.
  Text GroupId;               // A newer toast may replace waiting ones with the same group and type.
  ToastType Type = ToastType::AchievementCompleted;
  LocalizationArguments DescriptionLocParams;
  std::optional<ProgressData> Progress;
  Text SpriteKey;

  // Returns the place to which a tap leads, or nullopt.
  std::optional<GoToData> GetGoToData() const;
};

}  // namespace Tessarin
