#pragma once
#include "GameData/Common.h"
#include "GameData/Requirements.h"

namespace DataModels {

struct News {
  Text id;
  std::int32_t priority = 0;  // the lowest comes first, then the latest
  Text mainSprite;
  Text thumbnailSprite;
  Text titleLocalizationKey = "";
  Text descriptionLocalizationKey = "";
  Text imageDescriptionLocalizationKey = "";
  std::int64_t startDate = 0;  // Unix seconds
  std::int64_t endDate = 0;
  bool endDateIsCountdown = false;
  GoToData goToData;
  List<Requirement> requirements;
  Text template_ = "";  // the layout
  Text extraInfoLocalizationKey = "";
  Text buttonLocalizationKey = "";
  std::int32_t maxAutoDisplayCount = 0;  // how often it opens by itself; negative: without limit
  // Seconds after which the count of automatic displays starts again.
  std::int64_t autoDisplayCountRefreshPeriod = 0;
};

}  // namespace DataModels
