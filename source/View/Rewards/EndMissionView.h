#pragma once
#include "Data/Missions/MultiWavesEncounterData.h"
#include "Data/Missions/ObjectiveProgress.h"
#include "Data/Models/MissionStats.h"
#include "GameData/FactionTag.h"
#include "GameData/Rewards.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "framework/Vantor/API/Models/Common.h"

namespace DataModels {
struct BossFight;
struct Mission;
struct MissionDifficulty;
struct StoreOfferDefinition;
}  // namespace DataModels
namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class BossFightEndMissionWidget;
class BossFightPointsAggregator;
class EncounterWavesWidget;
class EndMissionAdMultiplierWidget;
class ItemAmountWidget;
class ObjectiveResultsCollectionWidget;
class RewardCollectionWidget;
class WaitButtonWidget;
struct MobTagDatabase;

// A mission that is over, as its results are shown. The definitions are those of the content, which outlives it.
struct EndMissionViewData {
  const DataModels::Mission* Mission = nullptr;
  const DataModels::MissionDifficulty* Difficulty = nullptr;
  bool IsMissionSuccessful = false;
  bool IsMissionAbandoned = false;
  // The player's own, when the mission began.
  std::optional<std::int32_t> StartMissionLevel, StartMissionXp;
  std::vector<ObjectiveData> ObjectivesData;
  // Both are there for a boss fight.
  const DataModels::BossFight* BossFightDefinitionData = nullptr;
  std::shared_ptr<const BossFightPointsAggregator> BossFightPoints;
  Tessarin::MissionStats MissionStats;
  std::optional<MultiWavesEncounterData> WavesEncounterData;  // Set for a mission of several waves.
  FactionTag MissionTag = FactionTag::None;
};

struct EndMissionViewFields {
  Ref<WaitButtonWidget> _openButton, _quitButton;
  Ref<MobTagDatabase> _mobTagDatabase;
  Ref<Label> _congratulationsText, _missionFailedTooltipText;
  Ref<SceneObject> _missionFailedTooltipObject, _missionCompleteTitleObject, _missionFailedTitleObject;
  List<Ref<Label>> _missionCompleteTexts;
  Ref<BossFightEndMissionWidget> _bossEventCompleteMissionWidget;
  Ref<SceneObject> _rewardsPanel;
  Ref<RewardCollectionWidget> _rewardCollectionWidget;
  Ref<ObjectiveResultsCollectionWidget> _objectiveResultsWidget;
  Ref<EncounterWavesWidget> _waveWidget;
  Ref<Picture> _tessarinLogoImage, _rescuedDino;
  List<Ref<Picture>> _backgroundImages;
  Color _tessarinPrimarySuccessColour, _tessarinPrimaryFailedColour;
  Color _headerTextSuccessColour, _headerTextFailedColour;
  Ref<SceneObject> _iconSuccessFX, _iconFailedFX;
  Ref<EndMissionAdMultiplierWidget> _endMissionAdMultiplierWidget;
  Ref<SceneObject> _vipBanner;
  Ref<Label> _vipBannerText;
};

// The results of a mission, also of one that was skipped: how it ended, its objectives, and the rewards. After a victory
// the player opens his crates before he may leave. Whoever shows it decides when its buttons can be used, and closes it
// when it asks for that:
//
//   auto* view = sessionUI->ShowView<EndMissionView>({.Data = results});
//   view->OnCloseRequested.add(this, &MissionCompletedState::HandleEndMissionViewClosed);
class EndMissionView final : public TessarinView,
                             public ILocalizedView,
                             public IUserDataView,
                             public ISessionSpriteView,
                             public IGameContentView,
                             public IRewardView,
                             public ITooltipControllerView,
                             EndMissionViewFields {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;
  struct Parameters {
    EndMissionViewData Data;
    List<Reward> SkipMissionRewards;  // Absent unless the mission was skipped.
  };

  Event<> OnCloseRequested;
  Event<const List<Reward>&> OnOpenCrate;  // Passes what is in the crates.
  // The counters of these currencies may move now.
  Event<const List<Reward>&> OnUnfreezeRewards;
  Event<const Text&> OnWatchAd;  // The player wants to multiply a reward; with the id of that store offer.

  // Draws everything anew from the same data.
  void SetupView();
  void SetButtonInteractable(bool isInteractable);
  void HandleQuitClicked();
  // The advert's offer was bought. The first reward is added to the shown amounts.
  void HandleAdRewardClaimed(const List<ReceivedReward>& receivedRewards);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

  // What it shows, as subscriptions have raised it.
  const List<Reward>& GetRewards() const { return _rewards; }

 protected:
  void onCreated() override;
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  bool IsBossFightMission() const { return _data.BossFightDefinitionData && _data.BossFightPoints; }
  bool IsWaveMission() const { return _data.WavesEncounterData.has_value(); }

  void TakeRewards(const List<Reward>& skipMissionRewards);
  void ShowVIPBanner();
  void ShowRescuedDino();
  void ShowRewards();
  void ShowButtons();
  void ShowObjectives();
  void ShowFailureTip();
  void ShowOutcome();
  void ShowWaves();
  void OfferAdMultiplier();
  void ShowAdMultiplierWidget(const DataModels::StoreOfferDefinition& offer, int tierIndex, int amountLeft);

  void HandleOpenClicked();
  void HandleTooltipToggled(ItemAmountWidget& widget, bool isActive);

  EndMissionViewData _data;
  List<Text> _vipPerkSources;
  List<Reward> _rewards = noItems;
  Map<List<Reward>> _cratesRewards;  // Keyed by the crate.
  int _nbCrates = 0;                 // Crates of one kind share a cell, and count once.
};

}  // namespace Tessarin
