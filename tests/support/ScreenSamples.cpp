/*
 * Provides ready-made ways to open the game's views with sample data, so that a view can be shown
 * without playing up to it. An opener gets a view and the texts, builds the parameters or the
 * popup record, partly from the services of the view itself, and calls Open; some then fill in the
 * opened view. Some openers also change the player's data or the collected rewards first. What a
 * view receives as a plain pointer is kept alive by a static, by the popup record or by a handler
 * on the view. GetScreenSamples gathers the openers and picks those of one view by name.
 */
#include "support/ScreenSamples.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Missions/BossFightPoints.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Popups/ToastData.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/FindDefinitions.h"
#include "GameData/Actions.h"
#include "GameData/ContentUnlocks.h"
#include "GameData/GameContent.h"
#include "State/Notice.h"
#include "View/MissionSetup/BusyCharacterPopup.h"
#include "View/MissionSetup/SkipSquadMissionPopup.h"
#include "View/MissionSetup/SquadMissionListView.h"
#include "View/MissionSetup/SquadMissionSetupView.h"
#include "View/MissionSetup/StandardMissionSetupView.h"
#include "View/Popups/BanPopup.h"
#include "View/Rewards/EndMissionView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Rewards/LevelUpView.h"
#include "View/Roster/CharacterView.h"
#include "View/Roster/DinosaurView.h"
#include "View/Roster/FindPopup.h"
#include "View/Roster/UnlockDinoPopup.h"
#include "View/Sanctuary/GachaView.h"
#include "View/Sanctuary/SanctuaryView.h"
#include "View/Settings/CustomerSupportPopup.h"
#include "View/Settings/MapSettingsView.h"
#include "View/Settings/SettingsTabSelectionWidget.h"
#include "View/Settings/SupportSettingsTab.h"
#include "View/StartUp/AppUpdateView.h"
#include "View/StartUp/ConsentView.h"
#include "View/StartUp/DownloadView.h"
#include "View/Tutorial/IDialogView.h"
#include "View/WorldMap/ChapterButton.h"
#include "View/WorldMap/WorldMapCenterView.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"
#include "engine/assets/AssetUse.h"
#include "engine/assets/Atlas.h"
#include "engine/canvas/TextInput.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/Clock.h"
#include "engine/scene/SceneObject.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Notifications/NotificationsController.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Tessarin {

using Aldoran::UI::View;

namespace {

using SampleTexts = Aldoran::Localization::ILocalizationProvider;

// The static keeps the database in use for the rest of the run, so views can hold the returned Ref
// after the opener has ended.
Ref<const CharacterDatabase> GetSampleCharacters() {
  static const AssetUse characters = AssetUse::of("application/databases/Characters.json");
  return characters.get<CharacterDatabase>();
}

// The record for all message popups.
std::shared_ptr<BannedErrorPopupData> MakeSampleMessage(const std::string& subject,
                                                        std::initializer_list<const char*> buttonKeys) {
  // Both keys come from the subject: "timeout" gives "timeout_title" and "timeout_desc". A new
  // subject therefore needs texts under both names.
  auto data = std::make_shared<BannedErrorPopupData>();
  data->TitleLocalizationKey = subject + "_title";
  data->DescriptionLocalizationKey = subject + "_desc";
  for (const char* key : buttonKeys)
    data->Buttons.emplace_back(std::make_shared<PopupButtonData>())->LocalizationKey = key;
  // Both extra buttons start switched off. OpenBan and OpenFullestMessage switch them on
  // afterwards in the returned record, which they can still change because only the pointer is
  // const.
  data->ShouldDisplayCustomerSupportButton = data->ShouldDisplayEulaButton = false;
  return data;
}

void OpenTimeout(View& view, const SampleTexts&) {
  view.Open(Args(MakeSampleMessage("timeout", {"btn_Cancel", "btn_Retry"})));
}

// The lambda copies the pointers, not the characters, and runs long after this call. Pass string
// literals, or other texts that live as long as the sample.
auto OpenNotice(const char* subject, const char* buttonKey) {
  return [=](View& view, const SampleTexts&) { view.Open(Args(MakeSampleMessage(subject, {buttonKey}))); };
}

void OpenStorageError(View& view, const SampleTexts&) {
  view.Open(Args(MakeSampleMessage("storage_error", {"btn_LeaveGame", "btn_Retry"})));
}

void OpenFailedPurchase(View& view, const SampleTexts&) {
  // Unlike MakeSampleMessage, this takes the whole keys, including their endings. The description
  // below is finished text and not a key.
  const auto data = MakeNotice<ErrorPopupData>("error_PurchaseFailed_title", "error_PurchaseFailed_desc");
  data->ErrorDescription = "The offer has run out.";
  view.Open(Args(data));
}

void OpenBan(View& view, const SampleTexts&) {
  const auto data = MakeSampleMessage("banned", {"btn_OK"});
  data->ShouldDisplayCustomerSupportButton = data->ShouldDisplayEulaButton = true;
  data->BanInfo = {.banPeriod = 100'000, .banReason = "The account has used a changed game."};
  view.Open(Args(data));
}

// The longest possible texts, which must not displace anything.
void OpenFullestMessage(View& view, const SampleTexts&) {
  const auto data =
      MakeSampleMessage("server_generic_error", {"btn_Cancel", "btn_ChangeAccount", "btn_Retry"});
  data->ShouldDisplayCustomerSupportButton = data->ShouldDisplayEulaButton = true;
  data->ErrorCode = "500";
  // The assignment runs from right to left, so Url and ErrorDescription both get the 5,000
  // letters, and the ban reason takes them from Url. A text without spaces offers no place to
  // break a line between words, which is the hardest case for the layout.
  data->ErrorDescription = data->Url = std::string(5'000, 'x');
  data->BanInfo = {.banPeriod = 100'000, .banReason = data->Url};
  view.Open(Args(data));
}

void OpenConsent(View& view, const SampleTexts& texts) {
  // The consent view takes finished texts instead of keys, so they are looked up here and set
  // after opening. The mandatory and the optional consent view both use this opener and show the
  // same texts.
  view.Open();
  auto& consent = dynamic_cast<ConsentView&>(view);
  consent.SetTitleLocalizedText(texts.GetText("mandatory_gdpr_consent_title"));
  consent.SetDescriptionLocalizedText(texts.GetText("mandatory_gdpr_consent_description"));
  consent.SetContinueButtonLocalizedText(texts.GetText("btn_mandatory_gdpr_consent_continue"));
}

// Rewards of every kind.
List<Reward> MakeSampleRewards() {
  // Each entry gives an id, an amount and the type that the id belongs to. The type matters: DNA
  // and blueprints count as currencies, while the crate is a collection and the hero a character.
  return {{{"SC", 12500, "currency"}},          {{"HC", 20, "currency"}},
          {{"DNA_Raptor", 15, "currency"}},     {{"Blueprint_Teo", 3, "currency"}},
          {{"DinoXP", 640, "currency"}},        {{"GachaKey", 1, "currency"}},
          {{"Crate_Harbour", 2, "collection"}}, {{"Hero_Mara", 1, "character"}}};
}

// Popup data that owns what it shows. The pictures and the unlock are members of the record, so
// they live exactly as long as the popup holds it, and no static is needed.
struct SampleUnlock : ContentUnlockPopupData {
  AssetUse harbour = AssetUse::of("ui/places/Mission_Harbour_05.json"),
           marsh = AssetUse::of("ui/places/Mission_Marsh_01.json");
  ContentUnlock unlock{
      .showNewTag = true,
      .titleTexts = {{.mainLocalizationKey = "unlock_title", .parameterLocalizationKeys = {"squads_name"}}},
      .unlockTexts = {{.mainLocalizationKey = "unlock_squads_text"}},
      .buttons = {{.localizationKey = "unlock_button_map", .type = "Primary"}}};
};

void OpenUnlockedContent(View& view, const SampleTexts&) {
  const auto data = std::make_shared<SampleUnlock>();
  // The pointer leads into the record itself, so it can only be set once the record exists, and a
  // copy of the record would still point to the old one.
  data->ContentUnlockData = &data->unlock;
  // The view gets a pointer to the base type. The shared pointer still destroys the whole
  // SampleUnlock at the end, including its pictures.
  view.Open(Args(std::shared_ptr<ContentUnlockPopupData>(data)));
}

void OpenCompletedChapter(View& view, const SampleTexts&) {
  const auto data = std::make_shared<SampleUnlock>();
  data->ContentUnlockData = &data->unlock;
  // Replaces the texts of the default unlock. Of the button only the key changes further down, so
  // it keeps its type "Primary".
  data->unlock.titleTexts = {{.mainLocalizationKey = "unlock_chapter_level_title",
                              .parameterLocalizationKeys = {"Group_Harbour_title", "difficulties_Medium"}}};
  data->unlock.unlockTexts = {{.mainLocalizationKey = "unlock_chapter_level_text",
                               .parameterLocalizationKeys = {"Group_Marsh_title", "difficulties_Medium"}}};
  data->unlock.buttons.front().localizationKey = "unlock_button_next";
  // The sprites belong to the two AssetUse members of the same record and so stay loaded while the
  // popup shows them.
  data->LeftSprite = data->harbour.get<Sprite>();
  data->RightSprite = data->marsh.get<Sprite>();
  view.Open(Args(std::shared_ptr<ContentUnlockPopupData>(data)));
}

// Some downloads are still running, so that the bar is partly full.
struct SampleDownload final : IDownloadOperation {
  DownloadStatus GetDownloadStatus() const override {
    // 180 << 20 is 188,743,680 bytes, and 77,700,000 of them are about 41 percent. Both numbers
    // stay the same however often the view asks, so the picture of the bar does too.
    return {.totalBytes = 180 << 20, .downloadedBytes = 77'700'000};
  }
};

std::shared_ptr<DownloadPopupData> MakeSampleDownload() {
  const auto data = std::make_shared<DownloadPopupData>();
  data->DownloadBytes = 180 << 20;
  return data;
}

auto OpenEditName(bool isFTUE, const char* name, EditNamePopupData::State state = {}) {
  return [=](View& view, const SampleTexts&) {
    const auto data = std::make_shared<EditNamePopupData>();
    data->TitleKey = isFTUE ? "FTUE_EditName_Title" : "EditName_Title";
    data->DescriptionKey = isFTUE ? "FTUE_EditName_Desc" : "EditName_Desc";
    data->VantorId = "0b9c1a2b";
    data->IsFTUE = isFTUE;
    view.Open(Args(data));
    // The name is typed into the field of the opened view, since the record has no part in it
    // here. The state comes last and is set on the record, so the refused name is already in the
    // field when the failure is reported.
    Ref(view.object().findBelow<TextInput>())->setText(name);
    data->SetCurrentState(state);
  };
}

auto OpenDialogue(const char* lineKey, const char* side, const char* position) {
  return [=](View& view, const SampleTexts&) {
    const AssetUse portraits = AssetUse::of("characters/Teo/Portraits.json");
    // UpdateDialog fills a view that is already open. Going through IDialogView lets the same
    // opener serve DialogView and FTUEDialogView.
    view.Open();
    // The key of the line also serves as its id. The speaker and the portrait are Teo's for all
    // samples, so only the line, the side and the position vary.
    dynamic_cast<IDialogView&>(view).UpdateDialog(
        {.id = lineKey, .orientation = side, .position = position, .isSequenceSkippable = true},
        portraits.get<Atlas>()->copySprites().front(), "Hero_Teo", nullptr,
        /*isRaycastBlockingEnabled=*/true);
  };
}

// The backend has given some coins, and a crate for the victory. The hero has collected the other rewards.
EndMissionViewData PlaySampleMission(const EndMissionView& view, const char* id, bool isSuccessful) {
  const UserDataController& player = *view.GetUserDataController();
  // Rewards for victory and defeat are both set, whatever the outcome, so that the view has to
  // choose the right ones by IsMissionSuccessful.
  player.GetCurrentMissionDataController().SetMissionInfo(
      {.missionRewards = {{{"SC", 1240, "currency"}},
                          {{"GachaKey", 1, "currency"}, {.groupId = "Crate_Harbour", .groupUniqueId = "1"}}},
       .missionFailedRewards = {{{"SC", 85, "currency"}}, {{"DinoXP", 40, "currency"}}}});
  // Clearing first keeps the numbers the same when several samples are opened in one session.
  // Otherwise the 320 DinoXP would add to those of the sample before.
  view.GetRewardController()->ClearCollectedRewards();
  view.GetRewardController()->CollectRewards(
      {{{"DNA_Raptor", 12, "currency"}}, {{"DinoXP", 320, "currency"}}, {{"HC", 5, "currency"}}});
  // The id must belong to a mission of the sample content with at least one difficulty, because
  // the result is used below without a check.
  const Mission* mission = view.GetGameDefinitionDataController()->GetGameContent().TryGetMissionFromId(id);
  // This objective counts as failed in each sample, even after a victory, so the view shows
  // reached and failed objectives side by side.
  const auto lost = std::make_shared<ObjectiveProgress>(1, 0);
  lost->SetAsFailed();
  return {.Mission = mission,
          .Difficulty = &mission->difficulties.front(),
          .IsMissionSuccessful = isSuccessful,
          .ObjectivesData = {
              {std::make_shared<ObjectiveProgress>(12, 12),
               {.LocalizationKey = "objective_clear", .CountLocalizationKey = "Objective_Tracker"}},
              {std::make_shared<ObjectiveProgress>(3, 3),
               {.LocalizationKey = "objective_crates", .CountLocalizationKey = "Objective_Tracker"}},
              {lost, {.LocalizationKey = "objective_lamp", .CountLocalizationKey = "Objective_Tracker"}}}};
}

auto OpenEndMission(
    const char* mission, bool isSuccessful,
    const std::function<void(EndMissionViewData&)>& change = [](EndMissionViewData&) {}) {
  // Capturing by value copies the function behind the reference `change`. The lambda runs later,
  // when the default argument or a converted function pointer no longer exists.
  return [=](View& view, const SampleTexts&) {
    EndMissionViewData data = PlaySampleMission(dynamic_cast<EndMissionView&>(view), mission, isSuccessful);
    // The change comes after the common data and before opening, so it can replace any part of
    // that data and the view sees only the result.
    change(data);
    view.Open(Args(EndMissionView::Parameters{data}));
  };
}

void AddSampleWaves(EndMissionViewData& data) { data.WavesEncounterData = {4, 8, EncounterStatus::Started}; }

void AddSampleBossFight(EndMissionViewData& data) {
  using enum BossFightEvent::Type;
  // The data holds only a pointer to the definition, so the fight has to outlast this function.
  static const BossFight fight{.numLoops = 3};
  const auto points = std::make_shared<BossFightPointsAggregator>(3);
  // TotalPoints is a running sum that is kept by hand: 112,210 + 34,500 = 146,710, and 1,500 for
  // the loop make 148,210. Whoever changes one AddedPoints must change the totals from there on.
  points->UpdatePoints({.EventType = HeroDamage, .AddedPoints = 112'210, .TotalPoints = 112'210});
  points->UpdatePoints({.EventType = CompanionDamage, .AddedPoints = 34'500, .TotalPoints = 146'710});
  points->UpdatePoints({.EventType = LoopCompleted, .AddedPoints = 1500, .TotalPoints = 148'210});
  data.BossFightDefinitionData = &fight;
  data.BossFightPoints = points;
  // The hero has damage in two loops and one loop is completed, so the fight ended during the
  // second of three. This has to agree with the single LoopCompleted event above and the single
  // remaining time below.
  data.MissionStats.heroes = {{.damageDealtPerLoop = {51'990, 30'110}}};
  data.MissionStats.companions = {{.damageDealtPerLoop = {34'500}}};
  data.MissionStats.bossFightStats = BossFightStats{.bossLoopsCompleted = 1, .bossLoopRemainingTimes = {75}};
}

void OpenWorldMap(View& view, const SampleTexts&) {
  struct Sources {
    AssetUse characters = AssetUse::of("application/databases/Characters.json");
    std::shared_ptr<MultiSourceSpriteController> pictures =
        std::make_shared<MultiSourceSpriteController>(nullptr);
  };
  // The map gets plain references to the database and the picture controller. Both are therefore
  // put into one shared object, which the empty handler below holds through its capture.
  const auto sources = std::make_shared<Sources>();
  auto& map = dynamic_cast<WorldMapCenterView&>(view);
  const ChapterGroup& group =
      map.GetGameDefinitionDataController()->GetGameContent().ChapterGroups.at("Group_Harbour");
  // The parts of the map are set up after opening, each by its own call, because this view takes
  // no parameters in Open.
  view.Open();
  map.OnInAnimationDone.add(&map, [sources] {});  // Keeps them as long as the view lives.
  map.SetupChapters(sources->characters.get<CharacterDatabase>(), sources->pictures.get());
  map.PopulateChapters(group.chapters.front(), group);
  map.SetupEvents(sources->pictures.get(), true);
  map.SetupOfferwall(true);
  map.SetupVIPShopOffer(true);
  // The end is counted from the view's own estimated time and not from the device's. 81,000
  // seconds are 22 hours and 30 minutes.
  map.SetupSquadMission(static_cast<std::int64_t>(map.GetVantorTime()->GetEstimatedTimestamp()) + 81'000);
  map.SetCharactersNotifier(true);
  map.SetFreeBanner(true);
}

void OpenWorldMapChapters(View& view, const SampleTexts& texts) {
  OpenWorldMap(view, texts);
  // Unfolds the list of chapters by its toggle, as a tap would. The map has to be opened and
  // filled first, or the list would have nothing to show.
  view.object().findBelow<DropdownChaptersPoolingScrollHandler>()->object().find<Toggle>()->setOn(true);
}

// Of a mission against these.
template <FactionTag opponents>
void OpenMissionSetup(View& view, const SampleTexts&) {
  // A template has its own statics for each faction, so the three samples of this view don't share
  // a mission. They are static because the view gets only pointers to them.
  static const AssetUse classes = AssetUse::of("application/databases/Classes.json");
  static const auto pictures = std::make_shared<MultiSourceSpriteController>(nullptr);
  auto& lineUp = dynamic_cast<StandardMissionSetupView&>(view);
  static Mission mission;  // Without its pictures, which a session loads.
  // This copies the mission, so that clearing the pictures leaves the content of the session as it
  // is. Each opening copies it afresh.
  mission =
      *lineUp.GetGameDefinitionDataController()->GetGameContent().TryGetMissionFromId("Mission_Marsh_03");
  mission.foregroundImage = mission.backgroundImage = "";

  StandardMissionSetupView::Parameters parameters;
  parameters.Mission = &mission;
  // Points into the copy, so it must be taken after the assignment, which can replace the list of
  // difficulties.
  parameters.Difficulty = &mission.difficulties.front();
  parameters.MissionPowerLevel = parameters.Difficulty->GetShownPower();
  parameters.MissionFactionTag = opponents;
  // Only the sample without an opposing faction has a slot requirement: a creature of at least
  // level 12 in slot 1. The other two show the faction instead, so both kinds of hint are seen.
  if (opponents == FactionTag::None)
    parameters.SlotRequirements = {{.operator_ = "AND",
                                    .slotId = 1,
                                    .requirements = {{.operator_ = "AND",
                                                      .type = "DinoMinLevel",
                                                      .requirementFailedLocKey = "requirement_creature_level",
                                                      .values = {"12"}}}}};
  parameters.Rewards = MakeSampleRewards();
  parameters.Costs = {{"Stamina", 5, "currency"}};
  parameters.Characters = GetSampleCharacters();
  parameters.Classes = classes.get<ClassDatabase>();
  parameters.MissionBannerSpriteController = pictures.get();
  view.Open(Args(parameters));
  // The line-up is chosen after opening and from the characters that the player owns, not from the
  // database. The null pointers leave the second and third companion slots empty.
  const auto& owned = lineUp.GetUserDataController()->GetOwnedCharacters();
  lineUp.SetSelectedCompanions({owned.find("Dino_Raptor"), nullptr, nullptr});
  lineUp.SetSelectedHero(owned.find("Hero_Mara"));
}

void OpenSanctuary(View& view, const SampleTexts&) {
  view.Open(Args(SanctuaryView::Parameters{.CharacterDatabase = GetSampleCharacters()}));
}

Task<Ref<SceneObject>> LoadSampleFigure(Text key) {
  static std::map<Text, AssetUse> files;
  // The map keeps each figure in use, so a second request for the same key gets the one already
  // there. The key lacks the ending: "characters/Triceratops/Figure" loads
  // "characters/Triceratops/Figure.json".
  co_return files.try_emplace(key, AssetUse::of(key + ".json")).first->second.get<SceneObject>();
}
Task<Ref<Material>> LoadNoMaterial() { co_return nullptr; }

// For the screens of heroes and creatures. The player owns one character, of level 7.
template <class RosterScreen>
typename RosterScreen::Parameters MakeSampleRoster(View& view, const char* ownedId, const char* focus) {
  // Stands in for the loading of figures in a session. Releasing does nothing because
  // LoadSampleFigure keeps its files anyway. It is static since the parameters take only a plain
  // pointer.
  static const auto visuals =
      std::make_shared<WorldMapCharacterVisualsContainer>(WorldMapCharacterVisualsContainer::Operations{
          .LoadVisualAsync =
              [](const auto& character) { return LoadSampleFigure(character.PreviewPrefab.runtimeKey()); },
          .ReleaseVisual = [](const auto&) {},
          .LoadLockedMaterialAsync = [](const auto&) { return LoadNoMaterial(); },
          .ReleaseLockedMaterial = [](const auto&) {}});
  // The character enters the player's data before the screen opens, so that the screen finds it as
  // owned from the start. The id is needed twice, for the stored object and for its definition.
  CharacterSplinteredState owned{.objectId = ownedId, .version = 1};
  owned.data = {.rank = 1, .definitionId = ownedId, .level = 7};
  dynamic_cast<RosterScreen&>(view).GetUserDataController()->GetUnlockablesDataController().UpdateData(owned);

  typename RosterScreen::Parameters parameters;
  parameters.Characters = GetSampleCharacters();
  parameters.CharacterVisuals = visuals.get();
  // The focus may differ from the owned character. With "Dino_Raptor" owned and "Dino_Ankylosaur"
  // in focus, the screen shows a creature that the player doesn't have.
  parameters.CharacterIdToFocus = focus;
  return parameters;
}

auto OpenCreatures(const char* focus) {
  return [=](View& view, const SampleTexts&) {
    view.Open(Args(MakeSampleRoster<DinosaurView>(view, "Dino_Raptor", focus)));
  };
}

// Mara is the owned hero whatever the focus is, so "Hero_Mara" shows a hero of the player and
// "Hero_Ilka" a stranger. The equipment is added here because only this screen's parameters have
// it.
auto OpenHeroes(const char* focus) {
  return [=](View& view, const SampleTexts&) {
    static const AssetUse equipments = AssetUse::of("application/databases/Equipment.json");
    CharacterView::Parameters parameters = MakeSampleRoster<CharacterView>(view, "Hero_Mara", focus);
    parameters.Equipments = equipments.get<EquipmentDatabase>();
    view.Open(Args(parameters));
  };
}

// Two missions, one of them still locked, an offer with an end, and a place without a name.
void OpenFindPopup(View& view, const SampleTexts&) {
  auto& popup = dynamic_cast<FindPopup&>(view);
  struct Place final : FindDefinition {
    Place(std::string_view type, std::string title, bool isOpen, std::int64_t end)
        : FindDefinition({}, {}), title(std::move(title)), isOpen(isOpen), end(end) {
      // The base class is constructed without details, so the kind is set here from the type's
      // name, with the same priority for all places.
      SetKind(type, Priority::Other);
    }
    std::string GetLocalizedTitle() const override { return title; }
    // Only a locked place has a subtitle, which tells that the wins of the day are used up. An
    // open one returns an empty text.
    Subtitle GetLocalizedSubtitle() const override { return {isOpen ? "" : "Wins today: 3/3", std::nullopt}; }
    bool AreUnlockRequirementsMet() const override { return isOpen; }
    std::int64_t GetTimerEndTime() const override { return end; }
    std::string title;
    bool isOpen;
    std::int64_t end;
  };
  const auto data = std::make_shared<FindPopupData>();
  data->CurrencyId = "DNA_Raptor";
  data->Cost = {{"DNA_Raptor", 30, "currency"}};
  // 86,000 seconds are 23 hours, 53 minutes and 20 seconds, so the timer of the offer shows a
  // little less than a day. The other places pass kNoTimer.
  const auto tomorrow = static_cast<std::int64_t>(popup.GetVantorTime()->GetEstimatedTimestamp()) + 86'000;
  data->FindDefinitions = {
      std::make_shared<Place>("Mission", "Harbour 3: The old crane (Medium)", true, FindDefinition::kNoTimer),
      std::make_shared<Place>("Mission", "Marsh 5: The dredger (Hard)", false, FindDefinition::kNoTimer),
      std::make_shared<Place>("TimeLimitedStoreOffer", "Harbour crate", true, tomorrow),
      std::make_shared<Place>("Generic", "Daily objectives", true, FindDefinition::kNoTimer)};
  view.Open(Args(data));
}

void OpenMasteryLevel(View& view, const SampleTexts&) {
  const auto data = std::make_shared<MasteryLevelUpPopupData>();
  // The mastery is taken from the view's own content, and the record only points to it. The
  // session's definitions must therefore stay while the popup is open.
  const auto& content =
      dynamic_cast<IGameContentView&>(view).GetGameDefinitionDataController()->GetGameContent();
  data->Mastery = &content.Masteries.at("M3");  // It has the longest text.
  data->Level = 2;
  data->RewardList = {{{"SC", 200, "currency"}}};
  view.Open(Args(data));
}

// The player only has the first creature that the mission needs.
ActiveSquadMission MakeSampleSquadMission(const IUserDataView& player, const IGameContentView& content,
                                          const char* id, std::optional<double> endDate = {}) {
  // The id must name a squad mission of the content, since the result is used without a check.
  // Callers pass the same view twice because it offers both the player and the content.
  ActiveSquadMission mission = *SquadMissionUtils::MakeActiveSquadMission(
      id, *player.GetUserDataController(), *content.GetGameDefinitionDataController());
  // Changes only the first character, so the mission must need at least one. The others stay as
  // the player's data made them.
  SquadCharacterState& first = mission.SquadCharacterStates.begin()->value;
  first.UnlockedCharacterState.emplace().data.definitionId = mission.SquadCharacterStates.begin()->key.view();
  first.IsPlayable = true;
  // Without an end date the mission has no action and counts as not started. With one, it is
  // running or finished, depending on whether the date lies ahead. The costs for skipping are
  // copied from the definition.
  if (endDate)
    mission.Action = ActionInstance{.duration = mission.ActionData->duration,
                                    .customData = {.adSkipCosts = mission.ActionData->customData.adSkipCosts},
                                    .computedEndDate = *endDate};
  return mission;
}

auto OpenSquadMissions(bool areThereAny, const char* lockKey = "") {
  return [=](View& view, const SampleTexts&) {
    auto& list = dynamic_cast<SquadMissionListView&>(view);
    // All times of this sample are counted from this one moment, so their distances are exact.
    const double now = list.GetVantorTime()->GetEstimatedTimestamp();
    SquadMissionListView::Parameters parameters{.CharacterDatabase = GetSampleCharacters(),
                                                .NextRefreshTime = static_cast<std::int64_t>(now) + 20'000,
                                                .LockKey = lockKey};
    const auto add = [&](const char* id, std::optional<double> endDate = {}) {
      parameters.SquadMissions.push_back(
          std::make_shared<ActiveSquadMission>(MakeSampleSquadMission(list, list, id, endDate)));
    };
    if (areThereAny) {
      // Each mission shows another state: the first runs for another 41 minutes and 40 seconds,
      // the second hasn't started, and the third ended a second ago.
      add("Squad_Haul", now + 2'500);
      add("Squad_Expedition");
      add("Squad_Beacon", now - 1);
      ActiveSquadMission patrol = MakeSampleSquadMission(list, list, "Squad_Patrol");
      // In the fourth mission the first creature is busy elsewhere for 28,770 seconds, which is 7
      // hours, 59 minutes and 30 seconds. `add` can't express this, so the mission is built and
      // changed by hand. IsPlayable must be taken back, as MakeSampleSquadMission has set it.
      SquadCharacterState& away = patrol.SquadCharacterStates.begin()->value;
      away.ActionAssignedToCharacter = ActionInstance{.computedEndDate = now + 8 * 3600 - 30};
      away.IsPlayable = false;
      parameters.SquadMissions.push_back(std::make_shared<ActiveSquadMission>(std::move(patrol)));
    }
    view.Open(Args(parameters));
  };
}

void OpenSquadMissionSetup(View& view, const SampleTexts&) {
  static const AssetUse classes = AssetUse::of("application/databases/Classes.json");
  auto& lineUp = dynamic_cast<SquadMissionSetupView&>(view);
  // No end date is given, because a line-up is chosen only before the mission starts.
  const ActiveSquadMission mission = MakeSampleSquadMission(lineUp, lineUp, "Squad_Expedition");
  SquadMissionSetupView::Parameters parameters;
  parameters.SlotRequirements = noItems;
  parameters.Rewards = mission.ActionData->rewards;
  parameters.Characters = GetSampleCharacters();
  parameters.Classes = classes.get<ClassDatabase>();
  parameters.SquadMission = mission.Data;
  parameters.ActionDefinition = mission.ActionData;
  parameters.NextRefreshTime =
      static_cast<std::int64_t>(lineUp.GetVantorTime()->GetEstimatedTimestamp()) + 20'000;
  view.Open(Args(parameters));
  // After opening, the hero and all three companion slots are emptied, so the screen shows a
  // line-up that nobody has filled yet.
  lineUp.SetSelectedHero(nullptr);
  lineUp.SetSelectedCompanions({nullptr, nullptr, nullptr});
}

void OpenSkipSquadMission(View& view, const SampleTexts&) {
  auto& popup = dynamic_cast<SkipSquadMissionPopup&>(view);
  const auto data = std::make_shared<SkipSquadMissionExtendedPopupData>();
  // The end lies 4,000 seconds, or 1 hour, 6 minutes and 40 seconds, ahead of the device's clock.
  // It must be passed on below, because the mission has an action only with an end date, and
  // FillData reads that action.
  const double end = Clock::utcNow().toUnixSeconds() + 4'000;
  const ActiveSquadMission mission = MakeSampleSquadMission(popup, popup, "Squad_Haul", end);
  SkipSquadMissionPopup::FillData(*data, *mission.Action, *popup.GetGameDefinitionDataController());
  // These three fields are set by hand after FillData. The simple and the extended popup share
  // this opener and both get the extended record.
  data->ActiveSquadMission = std::make_shared<ActiveSquadMission>(mission);
  data->CharacterDatabase = GetSampleCharacters();
  data->CharacterId = "Dino_Ankylosaur";
  view.Open(Args(data));
}

std::shared_ptr<BusyCharacterPopupData> MakeSampleBusyCharacter() {
  const auto data = std::make_shared<BusyCharacterPopupData>();
  data->DescriptionKey = "busyCharacter_desc";
  return data;
}

// Like SampleUnlock, this record owns the files it shows, so the template and the figure taken
// from them stay valid as long as the popup holds it.
struct SampleCreature : UnlockDinoPopupData {
  AssetUse characters = AssetUse::of("application/databases/Characters.json");
  AssetUse model = AssetUse::of("characters/Triceratops/Figure.json");
};

void OpenNewCreature(View& view, const SampleTexts&) {
  const auto data = std::make_shared<SampleCreature>();
  // The record only points to the creature and the masteries, hence the statics. The creature's
  // master "M2" has to be a key of the masteries for its level to be found.
  static const DataModels::Character creature{.id = "Dino_Triceratops", .rarity = "Epic", .master = "M2"};
  static const Map<LevelableWithXp> masteries{{"M2", {.level = 3}}};
  // The same creature is entered twice, so the popup has a second one to go on to.
  data->UnlockableCharacters.assign(
      2, {.Character = &creature,
          .CharacterTemplate = data->characters.get<CharacterDatabase>()->GetTemplateById("Dino_Triceratops"),
          .CharacterPrefab = data->model.get<SceneObject>()});
  data->SpritesContainer = std::make_shared<SpritesContainer>();
  data->Masteries = &masteries;
  data->ShowDinosaurButton = true;
  view.Open(Args(std::shared_ptr<UnlockDinoPopupData>(data)));
}

// Opens the page with that index, for a player who has logged in with Google.
auto OpenSettings(int tab) {
  return [=](View& view, const SampleTexts&) {
    auto& settings = dynamic_cast<MapSettingsView&>(view);
    const auto notifications = std::make_shared<Aldoran::Notifications::NotificationsController>();
    notifications->Initialize(std::make_shared<Aldoran::Notifications::SettingsProvider>(), nullptr, nullptr);
    // Keeps it as long as the view lives.
    settings.OnInviteFriendRequested.add(&settings, [notifications] {});
    // The view gets only a plain pointer to the controller, so the handler that holds it must be
    // added before this.
    view.Open(Args(MapSettingsView::Parameters{.NotificationsController = notifications.get()}));
    settings.SetDevelopmentBuildText("10203");
    settings.SetVantorUserIdText("d63f6b36-4050-4da3-a224-828a0c1c281e");
    settings.SetVantorVersionText("1.4.2.7");
    // The login is set up whichever page is wanted. Of the three services offered, the last
    // argument lists the one that the player has already joined.
    settings.GetSettingsTab<SupportSettingsTab>()->SetupLogin("facebook", "googlesignin", "apple",
                                                              {"google"});
    view.OpenImmediate();
    // The page is chosen last, through the same call as a tap on its button. The samples use the
    // indexes 0 to 3, with 3 for the support page.
    Ref(view.object().findBelow<SettingsTabSelectionWidget>())->OnTabButtonClicked(tab);
  };
}

void OpenSupport(View& view, const SampleTexts& texts) {
  const auto data = std::make_shared<CustomerSupportPopupData>();
  data->Redirection = RedirectionType::CreateRequest;
  // The message is text that the player could edit, so it is looked up here instead of being
  // passed as a key.
  data->DefaultMessage = texts.GetText("settings_deleteAccount_defaultMessage");
  view.Open(Args(data));
}

// For views that need nothing but their parameters. The lambda keeps a copy, but a copied shared
// pointer still leads to the same record. That record is made when the list is built, so opening
// one sample twice shows the same record again.
template <class Parameters>
auto OpenWith(Parameters parameters) {
  return [parameters](View& view, const SampleTexts&) { view.Open(Args(parameters)); };
}

// Builds the whole list anew at each call, with new records for the popups made here. Openers
// passed by address build theirs only when they run.
std::vector<ScreenSample> AllScreenSamples() {
  const ToastData toast{
      .TitleLocKey = "timeout_title", .DescriptionLocKey = "timeout_desc", .Progress = {{3, 5}}};
  const ToastData plainToast{.TitleLocKey = "Offer_Store_Crate_Ads_noAdsAvailable_desc",
                             .DescriptionLocKey = "genericError_Transaction_Incomplete_desc"};
  // The part of a name before the first hyphen must be exactly the view's name, as
  // GetScreenSamples compares it. The rest only tells the samples of one view apart, so it should
  // be unique among them.
  return {
      {"AgeSelectionView", [](View& view, const SampleTexts&) { view.Open(); }},
      {"AppUpdateView", OpenWith(AppUpdateView::Parameters{})},
      {"BanPopup", &OpenBan},
      {"BanPopup-fullest", &OpenFullestMessage},
      {"BusyCharacterPopup", OpenWith(MakeSampleBusyCharacter())},
      {"ChapterCompletePopup", &OpenCompletedChapter},
      {"CharacterView", OpenHeroes("Hero_Mara")},
      {"CharacterView-stranger", OpenHeroes("Hero_Ilka")},
      {"ContentUnlockPopup", &OpenUnlockedContent},
      {"CustomerSupportPopup", OpenWith(std::make_shared<CustomerSupportPopupData>())},
      {"CustomerSupportPopup-ticket", &OpenSupport},
      {"DialogView-right", OpenDialogue("MarshFree_1_1", "Right", "MidCenter")},
      {"DialogView", OpenDialogue("mandatory_gdpr_consent_description", "Left", "MidCenter")},
      {"DinosaurView", OpenCreatures("Dino_Raptor")},
      {"DinosaurView-stranger", OpenCreatures("Dino_Ankylosaur")},
      {"DownloadPopup", OpenWith(MakeSampleDownload())},
      {"DownloadView", OpenWith(DownloadView::Parameters{{std::make_shared<SampleDownload>()}})},
      {"EditNamePopup", OpenEditName(false, "Plim")},
      {"EditNamePopup-first", OpenEditName(true, "")},
      {"EditNamePopup-refused", OpenEditName(false, "Wwwwwwwwwwww", EditNamePopupData::State::Failure)},
      {"EndMissionView", OpenEndMission("Mission_Marsh_05", true)},
      {"EndMissionView-boss", OpenEndMission("Mission_Marsh_05", true, &AddSampleBossFight)},
      {"EndMissionView-defeat", OpenEndMission("Mission_Harbour_02", false)},
      {"EndMissionView-waves", OpenEndMission("Mission_Harbour_02", false, &AddSampleWaves)},
      {"ErrorPopup", &OpenTimeout},
      {"ErrorPopup-fullest", &OpenFullestMessage},
      {"ErrorPopup-purchase", &OpenFailedPurchase},
      {"ErrorPopup-paidPurchase", OpenNotice("error_PurchaseLate", "btn_OK")},
      {"ErrorPopup-refusedPurchase", OpenNotice("error_PurchaseRefused", "btn_OK")},
      {"ErrorPopup-unknownPurchase", OpenNotice("error_PurchaseUnknown", "btn_OK")},
      {"FTUEDialogView-low", OpenDialogue("tutorial_summon", "Left", "BottomLeft")},
      {"FTUEDialogView", OpenDialogue("tutorial_shoot", "Left", "TopCenter")},
      {"FindPopup", &OpenFindPopup},
      {"GachaView", OpenWith(GachaViewData{.Gachas = {{{"Crate_Harbour", 3, "collection"}}}})},
      {"GenericRewardsView", OpenWith(GenericRewardsView::Parameters{.Rewards = MakeSampleRewards()})},
      {"GenericRewardsView-few", OpenWith(GenericRewardsView::Parameters{
                                     .Rewards = {{{"SC", 250, "currency"}}, {{"Stamina", 5, "currency"}}}})},
      {"InformationPopup", &OpenTimeout},
      {"InformationPopup-advert", OpenNotice("adsError", "btn_OK")},
      {"InformationPopup-mission", OpenNotice("mission_refused", "btn_OK")},
      {"InformationPopup-offers", OpenNotice("offerwall_notAvailable", "btn_OK")},
      {"InformationPopup-storage", &OpenStorageError},
      {"InformationPopup-fullest", &OpenFullestMessage},
      {"LevelUpView",
       OpenWith(LevelUpView::Parameters{
           {{{"GachaKey", 1, "currency"}}, {{"HC", 10, "currency"}}, {{"SC", 500, "currency"}}}})},
      {"MandatoryConsentView", &OpenConsent},
      {"MasteryLevelUpPopup", &OpenMasteryLevel},
      {"MapSettingsView", OpenSettings(0)},
      {"MapSettingsView-notifications", OpenSettings(1)},
      {"MapSettingsView-privacy", OpenSettings(2)},
      {"MapSettingsView-support", OpenSettings(3)},
      {"OptionalConsentView", &OpenConsent},
      {"RateAppPopup", OpenWith(std::make_shared<RateAppPopupData>())},
      {"SanctuaryView", &OpenSanctuary},
      {"SkipSquadMissionExtendedPopup", &OpenSkipSquadMission},
      {"SkipSquadMissionPopup", &OpenSkipSquadMission},
      {"SquadMissionListView", OpenSquadMissions(/*areThereAny=*/true)},
      {"SquadMissionListView-none", OpenSquadMissions(/*areThereAny=*/false)},
      {"SquadMissionListView-locked", OpenSquadMissions(/*areThereAny=*/false, "requirement_squads")},
      {"SquadMissionSetupView", &OpenSquadMissionSetup},
      {"StandardMissionSetupView", &OpenMissionSetup<FactionTag::None>},
      {"StandardMissionSetupView-engineers", &OpenMissionSetup<FactionTag::EvoTech>},
      {"StandardMissionSetupView-heavies", &OpenMissionSetup<FactionTag::Goliath>},
      {"ToastView", OpenWith(std::make_shared<ToastData>(toast))},
      {"ToastView-plain", OpenWith(std::make_shared<ToastData>(plainToast))},
      {"UnlockDinoPopup", &OpenNewCreature},
      {"WorldMapCenterView", &OpenWorldMap},
      {"WorldMapCenterView-chapters", &OpenWorldMapChapters},
  };
}

}  // namespace

std::vector<ScreenSample> GetScreenSamples(const std::string& viewName) {
  std::vector<ScreenSample> samples = AllScreenSamples();
  // The loop goes through plain function pointers of one type, so a further source of samples
  // needs the same signature.
  for (const auto& getSamples : {&GetEventSamples, &GetShopSamples, &GetGiftScreenSamples})
    std::ranges::move(getSamples(), std::back_inserter(samples));
  std::erase_if(samples, [&](const ScreenSample& each) {
    // "EndMissionView-boss" is compared as "EndMissionView". Without a hyphen, find returns npos
    // and substr takes the whole name. Since the whole part must match, "DialogView" doesn't bring
    // in the samples of "FTUEDialogView".
    return each.name.substr(0, each.name.find('-')) != viewName;
  });
  // A view without samples gets one that opens it without any data, so the result has at least one
  // entry for every name, even an unknown one.
  if (samples.empty())
    samples.push_back({viewName, [](View& view, const SampleTexts&) { view.OpenImmediate(); }});
  return samples;
}

}  // namespace Tessarin
