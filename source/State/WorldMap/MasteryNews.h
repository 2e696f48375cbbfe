#pragma once
#include "Data/Popups/PlayerPopupData.h"
#include "GameData/GameContent.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"

namespace Tessarin {

// Call it when a mastery has reached a new level. Reports that to the attribution service, and returns the popup for the
// player; null when the content no longer has the mastery.
inline std::shared_ptr<MasteryLevelUpPopupData> MakeMasteryNews(const GameContent& content,
                                                                const Text& masteryId, std::int32_t level,
                                                                const List<Reward>& rewards) {
  phone<Attribution>().sendEvent(
      {.name = "af_level_achieved", .values = {{"af_level", std::to_string(level)}}});
  const Mastery* mastery = content.Masteries.find(masteryId);
  if (!mastery) return nullptr;
  auto popup = std::make_shared<MasteryLevelUpPopupData>();
  popup->Mastery = mastery;
  popup->Level = level;
  popup->RewardList = rewards;
  return popup;
}

}  // namespace Tessarin
