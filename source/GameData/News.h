#pragma once
#include "GameData/Common.h"
#include "GameData/Requirements.h"

namespace DataModels {

struct News {
  Text id;
  std::int32_t priority = 0;  // The lowest comes first; among equals, the latest.
  Text mainSprite;
  Text thumbnailSprite;
  Text titleLocalizationKey = "";
  Text descriptionLocalizationKey = "";
  Text imageDescriptionLocalizationKey = "";
  std::int64_t startDate = 0;  // Unix seconds.
  std::int64_t endDate = 0;
  bool endDateIsCountdown = false;
  GoToData goToData;
  List<Requirement> requirements;
  Text template_ = "";  // The name of the layout.
  Text extraInfoLocalizationKey = "";
  Text buttonLocalizationKey = "";
  // How often it opens by itself. A negative number means without limit.
  std::int32_t maxAutoDisplayCount = 0;
  // Seconds after which the count of automatic displays starts again.
  std::int64_t autoDisplayCountRefreshPeriod = 0;
};

}  // namespace DataModels
