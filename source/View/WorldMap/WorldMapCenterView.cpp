/*
 * Keeps the list of chapter groups, the difficulty selector and the labels of the current choice
 * in step. SetupChapters() has to come before PopulateChapters(), which hands the stored services
 * on. The scroll handler then asks for rows through ShowChapterButton(). A click on a row runs
 * through SelectButton() to the selector, whose OnDifficultyChanged becomes OnNewChapterRequested.
 * The other buttons' clicks are passed on as events of the view. Groups are remembered by address,
 * so the game's content must outlive their use here.
 */
#include "View/WorldMap/WorldMapCenterView.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "GameData/GameContent.h"
#include "View/Events/EventsCollectionWidget.h"
#include "View/Widgets/ButtonTimerWidget.h"
#include "View/WorldMap/ChapterButton.h"
#include "View/WorldMap/ChapterDifficultySelectorWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::WorldMapShopButton, Tessarin::ButtonWithNotifier,
                               Tessarin::WorldMapShopButtonFields>;
template struct reflect::Class<Tessarin::WorldMapCenterView, Tessarin::FTUEView,
                               Tessarin::WorldMapCenterViewFields>;
template struct reflect::Class<Tessarin::WorldMapView, Tessarin::TessarinView>;
template struct engine::Callable<&Tessarin::WorldMapCenterView::InAnimationDone>;
template struct engine::Callable<&Tessarin::WorldMapView::InvokeStartMissionRequest>;

namespace Tessarin {

// Switching the banner on clears the badge. Switching it off doesn't bring the badge back, so the
// caller has to set it again.
void WorldMapShopButton::ShowFreeBanner(bool isOn) {
  if (isOn) SetNotifier(false);
  _freeBanner->setActive(isOn);
}

// ---- Opening and closing

void WorldMapCenterView::onCreated() {
  FTUEView::onCreated();
  ListenToButtons();
  // SelectButton() stores a clicked group before the selector is told of it, so the event carries
  // the new group along with the chapter.
  _difficultySelectorWidget->OnDifficultyChanged.add(this, [this](const Chapter& chapter) {
    UpdateDifficultyText(chapter);
    OnNewChapterRequested(*_currentSelectedChapterGroup, chapter);
  });
  _chapterScrollingHandler->OnShowChapterButton.add(this, &WorldMapCenterView::ShowChapterButton);
  _chapterScrollingHandler->OnHideChapterButton.add(this, [this](ChapterButton& button, int) {
    // Rows are reused, so a hidden one gives up its listener. ShowChapterButton() adds it again.
    button.OnNewChapterGroupClicked.remove(this);
    button.Dispose();
  });
  // While the list is open, the back key closes it.
  _chapterScrollingHandler->OnToggleChanged.add(this,
                                                [this](bool isOpen) { CanRequestBackAction = !isOpen; });
  _activeEventsWidget->OnEventClicked.add(
      this, [this](const TessarinEvent& event) { OnSpecificEventRequested(event); });
  _activeEventsWidget->OnEventExpired.add(this,
                                          [this](const TessarinEvent& event) { OnEventExpired(event); });
}

void WorldMapCenterView::ListenToButtons() {
  _charactersButton->OnClick.add(this, [this] { OnCharactersRequested(); });
  _dinosaursButton->OnClick.add(this, [this] { OnDinosaursRequested(); });
  _challengesButton->OnClick.add(this, [this] { OnChallengesRequested(); });
  _shopButton->OnClick.add(this, [this] { OnShopRequested(); });
  _eventButton->OnClick.add(this, [this] { OnEventHubRequested(); });
  _battleProgressButton->OnClick.add(this, [this] { OnBattleProgressRequested(); });
  _squadButton->OnClick.add(this, [this] { OnSquadRequested(); });
  _squadButton->OnTimerExpired.add(this, [this] { OnSquadTimerExpired(); });
  _offerwallButton->onClicked.add(this, [this] { OnOfferwallRequested(); });
  _vipShopOfferButton->onClicked.add(this, [this] { OnVIPShopOfferRequested(); });
}

void WorldMapCenterView::OnStartOpening() {
  FTUEView::OnStartOpening();
  _chapterScrollingHandler->Initialize();
  if (GetLocalizationProvider())
    Listen(GetLocalizationProvider()->OnLocalizationChanged, &WorldMapCenterView::RefreshLocalization);
}

void WorldMapCenterView::OnStartClosing() {
  FTUEView::OnStartClosing();
  _chapterScrollingHandler->Teardown();
}

void WorldMapCenterView::InAnimationDone() {
  OnInAnimationDone();
  HandleViewOpeningAnimationFinished();
}

bool WorldMapCenterView::BackRequested(bool isFTUECurrentlyPlaying) {
  // The code below runs only if the back action is held back by the open list, input isn't blocked
  // and no FTUE is playing. Otherwise the base class decides.
  if (CanRequestBackAction || IsCurrentlyBlockingInput() || isFTUECurrentlyPlaying)
    return FTUEView::BackRequested(isFTUECurrentlyPlaying);
  // The shown difficulty stays, even if the game has led the player to it and not his own choice.
  if (_lastSelectedButton && _lastSelectedButton->GetChapterGroup())
    _difficultySelectorWidget->SelectChapterGroup(*_currentSelectedChapterGroup,
                                                  _difficultySelectorWidget->GetSelectedDifficulty());
  _chapterScrollingHandler->ForceClose();
  return true;
}

// ---- Chapters

void WorldMapCenterView::SetupChapters(Ref<const CharacterDatabase> characterDatabase,
                                       Ref<MultiSourceSpriteController> chaptersSpritesController) {
  // The services are taken from the view's getters at this moment, so the view must have received
  // them before. Their order has to match the fields of ChapterServices.
  _chapterServices = {GetLocalizationProvider(),
                      GetUserDataController(),
                      GetGameDefinitionDataController(),
                      std::move(characterDatabase),
                      std::move(chaptersSpritesController),
                      GetSessionSpritesContainer()};
}

void WorldMapCenterView::PopulateChapters(const Chapter& chapter, const ChapterGroup& chapterGroup) {
  ClearChapters();
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  _filteredChapterGroups.clear();
  for (const auto& [id, group] : content.ChapterGroups)
    if (group.category == reflect::nameOf(ChapterCategory::Standard) &&
        RequirementsUtils::ShouldShowTab(group, *GetUserDataController(), content))
      _filteredChapterGroups.push_back(&group);

  // The training grounds stand in no list.
  const bool isInList = chapterGroup.identifier != "GYMS";
  // For GYMS the labels and the marked row fall back to the first listed group, while the selector
  // below still gets GYMS itself. In that case at() throws if no group has passed the filter.
  const ChapterGroup& listed = isInList ? chapterGroup : *_filteredChapterGroups.at(0);
  // The selection must be set before FillScroll(), because ShowChapterButton() compares each group
  // with it to mark the right row. No row has been filled yet, hence the null button.
  SelectButton(nullptr, listed);
  _chapterScrollingHandler->FillScroll(static_cast<int>(_filteredChapterGroups.size()));
  UpdateDifficultyText(isInList ? chapter : listed.chapters.front());

  _difficultySelectorWidget->Initialize(_chapterServices);
  _difficultySelectorWidget->DisplayChapterGroup(chapterGroup, &chapter);
}

void WorldMapCenterView::RefreshChapterGroups() {
  // The groups belong to the content and not to the vector, so the reference stays valid while
  // PopulateChapters() clears the list. Something must have been selected before, since both
  // pointers are dereferenced.
  PopulateChapters(*Ref(_difficultySelectorWidget)->GetSelectedDifficulty(), *_currentSelectedChapterGroup);
}

void WorldMapCenterView::ClearChapters() { _chapterScrollingHandler->EmptyScroll(); }

void WorldMapCenterView::ShowChapterButton(ChapterButton& button, int index) {
  if (index >= std::ssize(_filteredChapterGroups)) return;
  const ChapterGroup& group = *_filteredChapterGroups[index];
  // Removing the listener first keeps a reused button from reporting one click twice.
  button.OnNewChapterGroupClicked.remove(this);
  button.OnNewChapterGroupClicked.add(this, &WorldMapCenterView::HandleNewChapterGroupSelected);
  button.SetupChapterButton(group, _chapterServices);

  Text lockedReasonKey = "";
  // Finds the hardest difficulty whose requirements are met. If Hard fails and Medium passes, the
  // result is Medium and Easy isn't checked. If all fail, the result is Locked, and the key
  // belongs to the easiest difficulty that the group has, because it is emptied before each check.
  const auto furthest = [&] {
    for (const auto& [type, difficulty] : {std::pair{"Hard", ChapterDifficultyState::Hard},
                                           {"Medium", ChapterDifficultyState::Medium},
                                           {"Easy", ChapterDifficultyState::Easy}}) {
      const Chapter* chapter = std::ranges::find(group.chapters, type, &Chapter::type);
      // A missing difficulty is passed over, so a group that has just Easy can still be open.
      if (chapter == group.chapters.end()) continue;
      lockedReasonKey = "";
      if (RequirementsUtils::Evaluate(chapter->requirements, *GetUserDataController(),
                                      GetGameDefinitionDataController()->GetGameContent(), &lockedReasonKey))
        return difficulty;
    }
    return ChapterDifficultyState::Locked;
  }();
  button.LocalizeButton(furthest == ChapterDifficultyState::Locked ? lockedReasonKey : "");
  button.SetEnabledDifficulties(furthest);

  // The selected group may have had no row until now, so its button is remembered here. For other
  // groups, SetIsSelected() clears a mark that the button may have from an earlier use.
  const bool isSelected = &group == _currentSelectedChapterGroup;
  if (isSelected) _lastSelectedButton = &button;
  button.SetIsSelected(isSelected);
}

// Moves the selection and the name label to the group. The button is null when the group has no
// row in view. The new button isn't marked here; DisplaySelectedChapter() does that after the
// call.
void WorldMapCenterView::SelectButton(ChapterButton* button, const ChapterGroup& chapterGroup) {
  if (_lastSelectedButton && _lastSelectedButton.get() != button) _lastSelectedButton->SetIsSelected(false);
  _lastSelectedButton = button;
  _currentSelectedChapterGroup = &chapterGroup;
  _chapterName->setText(GetLocalizationProvider()->GetText(chapterGroup.identifier));
}

void WorldMapCenterView::HandleNewChapterGroupSelected(ChapterButton& button) {
  SelectButton(&button, *button.GetChapterGroup());
  // No difficulty is passed, so the choice is left to the selector, unlike in BackRequested().
  _difficultySelectorWidget->SelectChapterGroup(*_currentSelectedChapterGroup);
  _chapterScrollingHandler->ForceClose();
}

void WorldMapCenterView::DisplaySelectedChapter(const ChapterGroup& chapterGroup, const Chapter& chapter) {
  // The search covers just the rows in view. If the group is scrolled out, this stays null, and
  // ShowChapterButton() marks the row once it appears.
  ChapterButton* shown = nullptr;
  for (const auto& item : _chapterScrollingHandler->GetShownItems())
    if (auto* button = item.Item->find<ChapterButton>(); button->GetChapterGroup() == &chapterGroup)
      shown = button;
  SelectButton(shown, chapterGroup);
  if (shown) shown->SetIsSelected(true);
  _difficultySelectorWidget->DisplayChapterGroup(chapterGroup, &chapter);
  UpdateDifficultyText(chapter);
}

void WorldMapCenterView::UpdateDifficultyText(const Chapter& chapter) {
  // The type Medium gives the text key difficulties_Medium and _mediumColor. A type other than
  // these three leaves the label as it was.
  for (const auto& [type, color] :
       {std::pair{"Easy", _easyColor}, {"Medium", _mediumColor}, {"Hard", _hardColor}}) {
    if (chapter.type != type) continue;
    _difficultyName->setText(GetLocalizationProvider()->GetText(format("difficulties_{0}", type)));
    _difficultyName->setColor(color);
  }
}

void WorldMapCenterView::RefreshLocalization() {
  // Rows out of view can be left out, as ShowChapterButton() localizes them when they appear.
  for (const auto& item : _chapterScrollingHandler->GetShownItems())
    Ref(item.Item->find<ChapterButton>())->LocalizeButton();
}

// ---- The buttons and the strip of events

void WorldMapCenterView::SetupEvents(Ref<MultiSourceSpriteController> eventsSpritesController,
                                     bool areEventsEnabled) {
  const EventDataController& events = GetUserDataController()->GetEventDataController();
  _activeEventsWidget->Setup(
      GetGameDefinitionDataController()->GetGameContent().Events,
      {GetVantorTime(), std::move(eventsSpritesController), GetLocalizationProvider(), &events});
  _activeEventsWidget->object().setActive(areEventsEnabled);
  // The strip follows the setting alone, but the button also needs a visible event. Enabled events
  // of which none is visible give an active strip and no button.
  _eventButton->object().setActive(areEventsEnabled && events.HasVisibleEvents());
}

void WorldMapCenterView::SetupOfferwall(bool isFeatureEnabled) {
  _offerwallButton->object().setActive(isFeatureEnabled);
}
void WorldMapCenterView::SetupVIPShopOffer(bool isOfferAvailable) {
  _vipShopOfferButton->object().setActive(isOfferAvailable);
}

void WorldMapCenterView::SetupSquadMission(std::int64_t nextRefreshTime) {
  // The end of the countdown comes back through the button's OnTimerExpired, which
  // ListenToButtons() passes on.
  _squadButton->Setup(GetVantorTime(), GetLocalizationProvider(), nextRefreshTime);
}
void WorldMapCenterView::SetSquadMissionNotifier(bool isOn) { _squadButton->SetNotifier(isOn); }
bool WorldMapCenterView::IsSquadMissionNotificationOn() const { return _squadButton->IsNotificationOn(); }

}  // namespace Tessarin
