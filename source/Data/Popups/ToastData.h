#pragma once
#include "Data/Popups/LocalizationArguments.h"
#include "GameData/Common.h"

namespace Tessarin {

// A short banner over the screen.
struct ToastData {
  enum class ToastType { AchievementCompleted, DailyObjectiveCompleted, Error };
  struct ProgressData {
    float Amount = 0;
    float Total = 0;
  };

  Text TitleLocKey;
  Text DescriptionLocKey;
  std::int32_t Priority = 0;  // The highest comes first.
  Text GroupId;               // A newer toast may replace waiting ones of the same group and type.
  ToastType Type = ToastType::AchievementCompleted;
  LocalizationArguments DescriptionLocParams;
  std::optional<ProgressData> Progress;
  Text SpriteKey;

  // Where a tap leads, if anywhere.
  std::optional<GoToData> GetGoToData() const;
};

}  // namespace Tessarin
