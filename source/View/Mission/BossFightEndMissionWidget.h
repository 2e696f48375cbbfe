#pragma once
#include "engine/time/Duration.h"
#include "framework/Names.h"

namespace DataModels {
struct BossFight;
}
namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

class BossFightPointsAggregator;
class LerpableIntText;
struct BossFightStats;
struct MissionStats;

struct BossFightEndMissionStatWidgetFields {
  Ref<Label> _statValueText, _pointsText;
  Ref<Picture> _iconImage;
  Ref<SceneObject> _darkenedOverlay;  // Covers a row that gave no points.
};

// One source of points: the amount, and the points for it.
class BossFightEndMissionStatWidget final : public Component, BossFightEndMissionStatWidgetFields {
 public:
  void SetIntStat(int intValue, int points, bool isValueActive, const ILocalizationProvider& texts);
  void SetTimeStat(Duration timeValue, int points, const ILocalizationProvider& texts);
  void SetBlankTimeStat(const ILocalizationProvider& texts);
  void SetIcon(Ref<Sprite> sprite);  // Without a sprite, the row keeps its own.
  static std::string GetLocalizedPoints(float points, const ILocalizationProvider& texts);
};

struct BossFightEndMissionWidgetFields {
  Ref<LerpableIntText> _totalPointsWidget;
  List<Ref<BossFightEndMissionStatWidget>> _loopStatsWidgets;  // In the order of the loops.
  Ref<BossFightEndMissionStatWidget> _heroDamageStats, _companionDamageStats;
  Ref<Label> _loopCountText, _participationPointsText;
};

// Shows in the mission's results what the points of a boss fight were given for.
class BossFightEndMissionWidget final : public Component, BossFightEndMissionWidgetFields {
 public:
  void SetupText(const DataModels::BossFight& bossFight, const BossFightPointsAggregator& pointsProvider,
                 const MissionStats& missionStats, Ref<const ILocalizationProvider> localizationProvider);
  void SetHeroPortrait(Ref<Sprite> portrait);
  void AnimateTotalPointsText();

 private:
  void SetupLoopStats(std::size_t index, const BossFightStats& bossFightStats,
                      const BossFightPointsAggregator& points, const ILocalizationProvider& texts);
};

}  // namespace Tessarin
