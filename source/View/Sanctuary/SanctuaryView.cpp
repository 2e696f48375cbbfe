/*
 * Runs the player's screen, with the name, the rewards of the next two levels and the list of
 * masteries. PrepareOpening stores the parameters and shows the name, OnStartOpening connects the
 * buttons and lists, and OnEndOpening fills the lists. That order matters, because the mastery
 * list asks for its cards through events that must be connected by then. ShowMasteries builds
 * _masteries, and the list later refers to its entries by index. Closing empties the lists again.
 */
#include "View/Sanctuary/SanctuaryView.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Constants/Characters.h"
#include "View/BaseUISubsystem.h"
#include "View/Rewards/ItemPoolingScrollHandler.h"
#include "View/Sanctuary/MasteryWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "View/WorldMap/PlayerLevelWidget.h"
#include "engine/animation/NameHash.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::UpcomingRewardsWidget, engine::Component,
                               Tessarin::UpcomingRewardsWidgetFields>;
template struct reflect::Class<Tessarin::SanctuaryView, Tessarin::TessarinView,
                               Tessarin::SanctuaryViewFields>;

namespace Tessarin {
namespace {

// Shows the rewards of a player level that lies so many levels above the present one.
void ShowRewardsOfLevel(ItemPoolingScrollHandler& list, int levelsAhead, const UserDataController& userData,
                        const GameContent& content) {
  // The rewards are those of a single step. For a player at level 4, levelsAhead of 2 gives level
  // 6, and the call below covers the step from 5 to 6, without the rewards of level 5.
  const int level = userData.GetPlayerDataController().GetLevel() + levelsAhead;
  List<Reward> rewards;
  LevelProgressionUtils::FillPlayerLevelUpRewards(level - 1, level, content, userData, rewards);
  list.SetRewards(rewards, userData.GetWallet(), /*haveAlreadyBeenRewarded=*/false);
}

}  // namespace

// ---- The level after the next one

void UpcomingRewardsWidget::Setup(
    RewardWidgetServices services, Ref<const UserDataController> userDataController,
    Ref<const VantorGameDefinitionDataController> gameDefinitionDataController) {
  // Copied before services is moved into the container at the end; after the move it could no
  // longer be relied on.
  _localizationProvider = services.localizationProvider;
  _userDataController = std::move(userDataController);
  _gameDefinitionDataController = std::move(gameDefinitionDataController);
  _upcomingRewardsContainer->IsAnimated = false;
  _upcomingRewardsContainer->Initialize(std::move(services));
}

void UpcomingRewardsWidget::UpdateContent() {
  // The 2 has to match the levelsAhead in the call below, or the title would name another level
  // than the one whose rewards are listed. At level 4 both refer to level 6.
  _upcomingRewardsTitleText->setText(_localizationProvider->GetText(
      "sanctuary_UpcomingRewards_title", {_userDataController->GetPlayerDataController().GetLevel() + 2}));
  ShowRewardsOfLevel(*_upcomingRewardsContainer, 2, *_userDataController,
                     _gameDefinitionDataController->GetGameContent());
}

void UpcomingRewardsWidget::EmptyScroll() { _upcomingRewardsContainer->EmptyScroll(); }

// ---- The screen

void SanctuaryView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  _shown = args.Read<Parameters>();
  PlayerDataController& player = GetUserDataController()->GetPlayerDataController();
  // A player without a name, or with one of only blanks, sees the screen's general title instead.
  ShowPlayerName(isBlank(player.GetPlayerName()) ? GetLocalizationProvider()->GetText("sanctuary_title")
                                                 : player.GetPlayerName(),
                 player.GetPlayerNameSuffix());
  Listen(player.OnPlayerProfileUpdated, &SanctuaryView::ShowPlayerName);
  // Must happen before ShowNextRewards, which calls UpdateContent and so needs the services and
  // controllers stored here.
  _upcomingRewardsWidget->Setup(RewardServicesOf(*this), GetUserDataController(),
                                GetGameDefinitionDataController());
}

void SanctuaryView::ShowPlayerName(const std::string& name, const std::string& suffix) {
  _playerName->setText(name);
  _playerNameSuffix->setText(suffix);
}

void SanctuaryView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _levelWidget->Setup({.LocalizationProvider = GetLocalizationProvider(),
                       .UserData = GetUserDataController(),
                       .UI = _shown.UI,
                       .Definitions = GetGameDefinitionDataController(),
                       .Rewards = GetRewardController()});
  // Passes the level widget's event on unchanged, so that the owner of this screen needs to listen
  // only here.
  Listen(_levelWidget->OnLevelUpViewClosed,
         [this](const Text& origin, const List<Reward>& displayed, const List<Reward>& all) {
           OnLevelUpViewClosed(origin, displayed, all);
         });

  Listen(_backButton->onClicked, &SanctuaryView::RequestBack);
  Listen(_dinosaurButton->onClicked, [this] { OnDinosaurRosterRequested(""); });
  Listen(_editNameButton->onClicked, [this] { OnEditNameRequested(); });
  Listen(_masteryOpenButton->onClicked, [this] { PlayTabAnimation(_openMasteriesAnimationTrigger); });
  Listen(_masteryCloseButton->onClicked, [this] { PlayTabAnimation(_closeMasteriesAnimationTrigger); });
  Listen(_masteryPoolingScrollHandler->OnShowMasteryWidget, &SanctuaryView::HandleMasteryShown);
  // Undoes HandleMasteryShown. The card goes back to the list for reuse, so it must drop its
  // icons, its cells and its subscription to the player's data.
  Listen(_masteryPoolingScrollHandler->OnHideMasteryWidget, [this](MasteryWidget& card, int) {
    card.OnDinosaurRequest.remove(this);
    card.Teardown();
  });

  _rewardsContainer->IsAnimated = false;
  // The container needs its services before OnEndOpening gives it rewards.
  _rewardsContainer->Initialize(RewardServicesOf(*this));
  _editNameButton->object().setActive(_shown.IsPlayerNameEnabled);
}

void SanctuaryView::OnEndOpening() {
  TessarinView::OnEndOpening();
  ShowNextRewards();
  ShowMasteries();
}

void SanctuaryView::OnStartClosing() {
  // The lists are emptied before the base class starts to close, the reverse of OnEndOpening,
  // where the base class goes first.
  _rewardsContainer->EmptyScroll();
  _upcomingRewardsWidget->EmptyScroll();
  _masteryPoolingScrollHandler->EmptyScroll();
  TessarinView::OnStartClosing();
}

bool SanctuaryView::BackRequested(bool isFTUECurrentlyPlaying) {
  // A visible tooltip uses up the request, so the screen itself reacts only when there was none to
  // hide.
  return GetTooltipController()->TryHideTooltip() || TessarinView::BackRequested(isFTUECurrentlyPlaying);
}

void SanctuaryView::ShowNextRewards() {
  // This list shows the level directly above the present one, and the widget below shows the one
  // after that.
  ShowRewardsOfLevel(*_rewardsContainer, 1, *GetUserDataController(),
                     GetGameDefinitionDataController()->GetGameContent());
  _upcomingRewardsWidget->UpdateContent();
}

// ---- The masteries

void SanctuaryView::ShowMasteries() {
  _masteries.clear();
  // The entries point into the game content, so the loop must bind by reference. A mastery whose
  // family is empty gets no card.
  for (const auto& [id, mastery] : GetGameDefinitionDataController()->GetGameContent().Masteries)
    if (auto family = GetFamily(mastery); !family.empty())
      _masteries.push_back({&mastery, std::move(family), HasOneOf(mastery)});
  // Comparing the flags with > puts true before false, so the masteries that the player has come
  // first.
  MergeSort(std::span(_masteries),
            [](const ShownMastery& a, const ShownMastery& b) { return a.IsUnlocked > b.IsUnlocked; });

  // One template name for each mastery, in the same order as _masteries. If a locked, an unlocked
  // and a locked mastery were found, sorting gives unlocked, locked, locked, and index 0 means the
  // unlocked one in both lists. _masteries mustn't be reordered after this without a new
  // SetupScroll.
  std::vector<Text> types;
  types.reserve(_masteries.size());
  for (const ShownMastery& mastery : _masteries)
    types.push_back(mastery.IsUnlocked ? _unlockedMasteryElementType : _lockedMasteryElementType);
  _masteryPoolingScrollHandler->SetupScroll(std::move(types));
}

bool SanctuaryView::HasOneOf(const Mastery& mastery) const {
  const auto& owned = GetUserDataController()->GetUnlockablesDataController().GetUnlockableCharacters();
  // One owned companion of the family is enough. Unlike GetFamily, this doesn't ask whether the
  // companion is enabled.
  return std::ranges::any_of(
      GetGameDefinitionDataController()->GetGameContent().Characters, [&](const auto& entry) {
        const Character& character = entry.value;
        return character.master == mastery.master &&
               character.type == Constants::CharacterTypes::kCompanion && owned.contains(character.id);
      });
}

// Returns all creatures that the mastery strengthens, the rarest first.
std::vector<const Character*> SanctuaryView::GetFamily(const Mastery& mastery) const {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  const auto isThere = [&](const Character& character) {
    // The cast gives null both for an unknown creature and for a template of another kind. Either
    // way the creature is left out, as are those whose companion data isn't found or is disabled.
    const auto* look =
        dynamic_cast<const CompanionTemplate*>(_shown.CharacterDatabase->GetTemplateById(character.id));
    const CompanionData* companion = look ? content.Companions.find(look->CompanionId) : nullptr;
    return companion && companion->isEnabled;
  };
  std::vector<const Character*> family;
  for (const auto& [id, character] : content.Characters)
    if (character.master == mastery.master && character.type == Constants::CharacterTypes::kCompanion &&
        isThere(character))
      family.push_back(&character);
  const auto rarityOf = [&](const Character* character) {
    // A rarity that the content doesn't list counts as 0. Creatures with the values 1, 3 and an
    // unlisted rarity are therefore ordered 3, 1, unlisted.
    const auto* rarity = content.PowerParameters.characterRarities.find(character->rarity);
    return rarity ? rarity->value : 0;
  };
  MergeSort(std::span(family),
            [&](const Character* a, const Character* b) { return rarityOf(a) > rarityOf(b); });
  return family;
}

void SanctuaryView::HandleMasteryShown(MasteryWidget& card, int index) {
  // The index is that of the type list given to SetupScroll. at() throws if it lies outside
  // _masteries.
  const ShownMastery& mastery = _masteries.at(index);
  card.Initialize({.Sprites = GetSessionSpritesContainer(),
                   .UserData = GetUserDataController(),
                   .Definitions = GetGameDefinitionDataController(),
                   .Rewards = GetRewardController(),
                   .Localization = GetLocalizationProvider(),
                   .CharacterDatabase = _shown.CharacterDatabase,
                   .Tooltip = GetTooltipController(),
                   .List = _masteryPoolingScrollHandler});
  // Needs the services from Initialize. The card keeps the address of the mastery in the game
  // content, not of the entry in _masteries, so rebuilding that vector doesn't affect it.
  card.Setup(*mastery.Mastery, mastery.Characters, mastery.IsUnlocked);
  // Removed before it is added, so a card that is shown again without having been hidden raises
  // the request only once.
  card.OnDinosaurRequest.remove(this);
  card.OnDinosaurRequest.add(this, [this](const Text& id) { OnDinosaurRosterRequested(id); });
}

void SanctuaryView::PlayTabAnimation(const Text& stateName) {
  // Stops the animation that was started last, so that opening and closing the masteries don't
  // play against each other when the player presses both buttons quickly.
  stopRoutine(std::exchange(_currentAnimationRoutine, nullptr));
  // The routine is kept so that the next call can stop it.
  _currentAnimationRoutine = startRoutine(DoAnimationAsync(nameHash(stateName)));
}

}  // namespace Tessarin
