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
struct CharacterDatabase;
struct MissionOutcome;
struct MobTagDatabase;

// The results of a completed mission. The definitions belong to the content, which outlives this data.
struct EndMissionViewData {
  const DataModels::Mission* Mission = nullptr;
  const DataModels::MissionDifficulty* Difficulty = nullptr;
  bool IsMissionSuccessful = false;
  bool IsMissionAbandoned = false;
  // The player's level and experience at the start of the mission.
  std::optional<std::int32_t> StartMissionLevel, StartMissionXp;
  std::vector<ObjectiveData> ObjectivesData;
  // Both pointers are set for a boss fight.
  const DataModels::BossFight* BossFightDefinitionData = nullptr;
  std::shared_ptr<const BossFightPointsAggregator> BossFightPoints;
  Tessarin::MissionStats MissionStats;
  // Set for a mission in which he has to hold out for several waves.
  std::optional<MultiWavesEncounterData> WavesEncounterData;
  FactionTag MissionTag = FactionTag::None;
};

struct EndMissionViewFields {
  Ref<WaitButtonWidget> _openButton, _quitButton;
  Ref<MobTagDatabase> _mobTagDatabase;
  Ref<CharacterDatabase> _characterDatabase;
  Ref<Label> _congratulationsText, _missionFailedTooltipText;
  Ref<SceneObject> _missionFailedTooltipObject, _missionCompleteTitleObject, _missionFailedTitleObject;
  Ref<SceneObject> _bossFightTitleObject, _reportPanel;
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
  Text _victorySoundEvent, _defeatSoundEvent;
  Text _countingSoundEvent;  // While the rewards count up.
};

// The results of a mission, which may also have been skipped: victory or defeat, the objectives, and the
// rewards. After a victory the player has to open the crates before leaving. The view's owner enables its
// buttons, and closes it on request:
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
    List<Reward> SkipMissionRewards;  // Empty unless the mission was skipped.
  };

  Event<> OnCloseRequested;
  Event<const List<Reward>&> OnOpenCrate;  // Passes the contents of the crates.
  // Raised when the counters of these currencies may show their new amounts.
  Event<const List<Reward>&> OnUnfreezeRewards;
  // Raised when the player wants to multiply a reward. Passes the store offer's id.
  Event<const Text&> OnWatchAd;

  // Updates everything from the same data.
  void SetupView();
  void WithdrawRewards();  // The backend has refused the mission's report.
  void SetButtonInteractable(bool isInteractable);
  void HandleQuitClicked();
  // Call it when the advert's offer was bought. Adds the first reward to the shown amounts.
  void HandleAdRewardClaimed(const List<ReceivedReward>& receivedRewards);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

  // Returns the rewards as they are shown, including the bonus of subscriptions.
  const List<Reward>& GetRewards() const { return _rewards; }
  // Only those of the mission itself, without what the hero has picked up.
  const List<Reward>& GetMissionRewards() const { return _missionRewards; }

 protected:
  void onCreated() override;
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  bool IsBossFightMission() const { return _data.BossFightDefinitionData && _data.BossFightPoints; }
  // A lost fight counts for the ranking, too, unless he gave up.
  bool ShowsBossFightPoints() const { return IsBossFightMission() && !_data.IsMissionAbandoned; }
  bool IsWaveMission() const { return _data.WavesEncounterData.has_value(); }

  void TakeRewards(const List<Reward>& skipMissionRewards, const MissionOutcome& outcome);
  void ShowVIPBanner();
  void ShowRescuedDino();
  void ShowBossFightPoints();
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
  List<Reward> _rewards = noItems, _missionRewards = noItems;
  Map<List<Reward>> _cratesRewards;  // By the crate.
  int _nbCrates = 0;                 // Crates of the same kind share a cell and count as one.
};

}  // namespace Tessarin
