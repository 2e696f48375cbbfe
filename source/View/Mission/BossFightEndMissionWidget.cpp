/*
 * Fills the boss fight's part of the mission results from the mission's stats and the points
 * aggregator. SetupText does it in one pass: the total, a row for each loop, the damage rows of
 * heroes and companions, then the participation points and the loop number. The rows turn numbers
 * into localized text and darken themselves when they gave nothing. SetupText hands the total to
 * its own widget, whose animation starts only with AnimateTotalPointsText.
 */
#include "View/Mission/BossFightEndMissionWidget.h"

#include "Data/Missions/BossFightPoints.h"
#include "Data/Models/MissionStats.h"
#include "Utilities/Constants/Time.h"
#include "View/Widgets/LerpableIntText.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/scene/Callable.h"
#include "engine/scene/SceneObject.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::BossFightEndMissionStatWidget, engine::Component,
                               Tessarin::BossFightEndMissionStatWidgetFields>;
template struct reflect::Class<Tessarin::BossFightEndMissionWidget, engine::Component,
                               Tessarin::BossFightEndMissionWidgetFields>;
template struct engine::Callable<&Tessarin::BossFightEndMissionWidget::AnimateTotalPointsText>;

namespace Tessarin {
namespace {

// Serves heroes and companions alike, since it needs only their damageDealtPerLoop lists. It adds
// up fractions and leaves the conversion to the caller; an empty list gives 0.
template <class Stats>
float SumDamage(const List<Stats>& characters) {
  float sum = 0;
  for (const Stats& character : characters)
    for (const float damage : character.damageDealtPerLoop) sum += damage;
  return sum;
}

// The member pointer chooses which kind of points is added. The conversion to int comes after the
// sum, so that fractions of several loops count together: 0.5 and 0.5 give 1.
int SumPoints(const List<BossFightPointsPerLoop>& loops, float BossFightPointsPerLoop::* source) {
  float sum = 0;
  for (const BossFightPointsPerLoop& loop : loops) sum += loop.*source;
  return toInt(sum);
}

}  // namespace

// The overlay depends on isValueActive alone, so a darkened row still shows both of its numbers.
void BossFightEndMissionStatWidget::SetIntStat(int intValue, int points, bool isValueActive,
                                               const ILocalizationProvider& texts) {
  _statValueText->setText(texts.GetInt(intValue));
  _pointsText->setText(GetLocalizedPoints(static_cast<float>(points), texts));
  _darkenedOverlay->setActive(!isValueActive);
}

void BossFightEndMissionStatWidget::SetTimeStat(Duration timeValue, int points,
                                                const ILocalizationProvider& texts) {
  _statValueText->setText(texts.GetTimeSpan(timeValue, Constants::Time::kMinutesSecondsStringFormat));
  _pointsText->setText(GetLocalizedPoints(static_cast<float>(points), texts));
  // The results screen is kept, and this row may have been blank last time.
  _darkenedOverlay->setActive(false);
}

void BossFightEndMissionStatWidget::SetBlankTimeStat(const ILocalizationProvider& texts) {
  // This must come before the overlay is switched on, because SetTimeStat switches it off. The row
  // then shows a time of zero and 0 points, darkened.
  SetTimeStat({}, 0, texts);
  _darkenedOverlay->setActive(true);
}

void BossFightEndMissionStatWidget::SetIcon(Ref<Sprite> sprite) { _iconImage->setSprite(std::move(sprite)); }

std::string BossFightEndMissionStatWidget::GetLocalizedPoints(float points,
                                                              const ILocalizationProvider& texts) {
  return texts.GetInt(toInt(points));
}

void BossFightEndMissionWidget::SetupText(const BossFight& bossFight,
                                          const BossFightPointsAggregator& pointsProvider,
                                          const MissionStats& missionStats,
                                          Ref<const ILocalizationProvider> localizationProvider) {
  const ILocalizationProvider& texts = *localizationProvider;
  // If the mission has no boss fight stats, default ones stand in, so the rest needs no special
  // case.
  const BossFightStats fight = missionStats.bossFightStats.value_or(BossFightStats{});
  const List<BossFightPointsPerLoop>& points = pointsProvider.GetPointsPerLoop();
  // The provider is moved away here, so everything below uses the reference "texts", which was
  // taken before.
  _totalPointsWidget->Initialize(toInt(pointsProvider.GetTotalPoints()), std::move(localizationProvider));
  // The number of rows is fixed by the widget's list, not by the fight. With five rows and
  // numLoops 3, rows 0 to 2 are shown and 3 and 4 are hidden. Loops beyond the last row get none.
  for (std::size_t i = 0; i < _loopStatsWidgets.size(); ++i) {
    _loopStatsWidgets[i]->object().setActive(std::cmp_less(i, bossFight.numLoops));
    SetupLoopStats(i, fight, pointsProvider, texts);
  }

  // Points, not damage, decide whether the row is bright: damage that earned no points still shows
  // its amount, but darkened.
  const int heroPoints = SumPoints(points, &BossFightPointsPerLoop::HeroDamagePoints);
  _heroDamageStats->SetIntStat(toInt(SumDamage(missionStats.heroes)), heroPoints, heroPoints > 0, texts);
  const int companionPoints = SumPoints(points, &BossFightPointsPerLoop::CompanionDamagePoints);
  _companionDamageStats->SetIntStat(toInt(SumDamage(missionStats.companions)), companionPoints,
                                    companionPoints > 0, texts);

  _participationPointsText->setText(texts.GetInt(toInt(pointsProvider.GetParticipationPoints())));
  // This is the loop that was reached, so it is one more than those completed, but no more than
  // the fight has. With numLoops 3, one completed loop shows 2, and three completed loops show 3,
  // not 4.
  _loopCountText->setText(texts.GetInt(std::min(fight.bossLoopsCompleted + 1, bossFight.numLoops)));
}

void BossFightEndMissionWidget::SetupLoopStats(std::size_t index, const BossFightStats& bossFightStats,
                                               const BossFightPointsAggregator& points,
                                               const ILocalizationProvider& texts) {
  BossFightEndMissionStatWidget& row = *_loopStatsWidgets[index];
  const List<float>& remainingTimes = bossFightStats.bossLoopRemainingTimes;
  // The index starts at 0, so with two completed loops rows 0 and 1 count as completed.
  const bool isCompleted = std::cmp_less(index, bossFightStats.bossLoopsCompleted);
  // The remaining times and the points come from different objects, and either list may be shorter
  // than the number of completed loops. Checking both here keeps the indexing below in range.
  if (!isCompleted || index >= remainingTimes.size() || index >= points.GetPointsPerLoop().size())
    return row.SetBlankTimeStat(texts);
  row.SetTimeStat(Duration::fromSeconds(toInt(remainingTimes[index])),
                  toInt(points.GetPointsPerLoop()[index].TimeBonusPoints), texts);
}

void BossFightEndMissionWidget::SetHeroPortrait(Ref<Sprite> portrait) {
  _heroDamageStats->SetIcon(std::move(portrait));
}

void BossFightEndMissionWidget::AnimateTotalPointsText() { _totalPointsWidget->StartAnimation(); }

}  // namespace Tessarin
