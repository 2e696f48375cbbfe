/*
 * Runs a scrolling list of character cards with a back and a confirm button. The owner passes the
 * services to Initialize and then the characters to InitializeCharacterList or
 * UpdateCharacterList, which store them with the busy dates and the selection before giving the
 * pooling scroll a count. The scroll asks for cards through events: ShowCard fills one from the
 * stored state by its index, and HideCard empties it again. The stored state therefore has to be
 * complete before the scroll is filled. Clicks leave the widget as events of its own.
 */
#include "View/Roster/CharacterSwapListWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "GameData/Characters.h"
#include "GameData/GameDefinitions.h"
#include "View/Roster/CharacterSelectionWidget.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Time/VantorTime.h"

template struct reflect::Class<Tessarin::CharacterWidgetPoolingScrollHandler, Tessarin::UniformPoolingScroll>;
template struct reflect::Class<Tessarin::CharacterSwapListWidget, Tessarin::FTUEWidget,
                               Tessarin::CharacterSwapListWidgetFields>;

namespace Tessarin {

void CharacterWidgetPoolingScrollHandler::FillScroll(int count) {
  // The exchange returns the old flag, so the first call goes to SetCount and the following ones
  // to UpdateScroll.
  std::exchange(_isFilled, true) ? UpdateScroll(count) : SetCount(count);
}

void CharacterSwapListWidget::onCreated() {
  _backButton->onClicked.add(this, [this] { OnBackRequested(); });
  _confirmButton->onClicked.add(this, [this] { OnConfirmRequested(); });
  _scrollHandler->OnShowWidget.add(this, &CharacterSwapListWidget::ShowCard);
  _scrollHandler->OnHideWidget.add(this, [this](CharacterWidget& card, int) { HideCard(card); });
}

void CharacterSwapListWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                         Ref<const SpritesContainer> spritesContainer,
                                         Ref<const GameDefinitions> gameDefinitions,
                                         Ref<const CharacterDatabase> characterDatabase,
                                         Ref<const UserDataController> userDataController,
                                         Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime) {
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
  _gameDefinitions = std::move(gameDefinitions);
  _characterDatabase = std::move(characterDatabase);
  _userDataController = std::move(userDataController);
  _vantorTime = std::move(vantorTime);
}

void CharacterSwapListWidget::InitializeCharacterList(std::vector<RosterEntry> characters,
                                                      Map<std::optional<double>> busyEndDates,
                                                      std::optional<Selection> selectedCharacters,
                                                      bool isSelectionValid) {
  _characters = std::move(characters);
  _busyEndDatesByCharacterId = std::move(busyEndDates);
  // Worked out here because the selection is moved away below. A list without a selection counts
  // as having a free slot.
  const bool hasFreeSlot = !selectedCharacters || std::ranges::count(*selectedCharacters, "") > 0;
  // Passing no selection keeps the stored one, and the confirm button stays as it was.
  if (selectedCharacters) {
    _selectedCharacters = std::move(selectedCharacters);
    _confirmButton->object().setActive(isSelectionValid);
  }
  _scrollHandler->FillScroll(static_cast<int>(_characters.size()));
  // When there are no characters but every slot is taken, the text stays hidden, as there is
  // nothing left to fill.
  _errorText->setActive(_characters.empty() && hasFreeSlot);
}

void CharacterSwapListWidget::UpdateCharacterList(std::vector<RosterEntry> characters,
                                                  Map<std::optional<double>> busyEndDates,
                                                  std::optional<Selection> selectedCharacters,
                                                  bool isSelectionValid, bool showFakeLoading) {
  // Read before the refill, which may move the list, and applied again at the end. A list too
  // short to fill the window goes to 0 instead.
  const float position = _scrollHandler->IsScrollWindowFull() ? _scrollHandler->GetNormalizedPosition() : 0;
  if (showFakeLoading && _fakeLoadingDuration > 0 && _loadingObject) {
    // The earlier routine has to end first, or its shorter remaining delay could hide the loading
    // object while the new one is still waiting.
    stopRoutine(_fakeLoading);
    _fakeLoading = startRoutine(FakeLoading());
  }
  InitializeCharacterList(std::move(characters), std::move(busyEndDates), std::move(selectedCharacters),
                          isSelectionValid);
  _scrollHandler->SetNormalizedPosition(position);
}

Steps CharacterSwapListWidget::FakeLoading() const {
  _loadingObject->setActive(true);
  // Hides the object whether the routine finishes or is destroyed halfway, so stopping it early
  // can't leave the object on screen. The guard holds its own reference and tests it, because the
  // object may be gone by then.
  const OnExit hide{[loadingObject = _loadingObject] {
    if (loadingObject) loadingObject->setActive(false);
  }};
  co_yield realSeconds(_fakeLoadingDuration);
}

void CharacterSwapListWidget::SelectCharacters(Selection selectedCharacters, bool isSelectionValid) {
  _selectedCharacters = std::move(selectedCharacters);
  _confirmButton->object().setActive(isSelectionValid);
  // The count is unchanged; the call lets the scroll show its cards again, as a selection reaches
  // a card only through ShowCard.
  _scrollHandler->FillScroll(static_cast<int>(_characters.size()));
}

void CharacterSwapListWidget::ClearCharacterList() {
  // The cards were given pointers to states inside _characters, so they are dismissed before those
  // entries are destroyed.
  _scrollHandler->EmptyScroll();
  _characters.clear();
  _selectedCharacters.reset();
}

// ---- Cards

void CharacterSwapListWidget::ShowCard(CharacterWidget& widget, int index) {
  const RosterEntry& character = _characters.at(index);
  const Text& id = character.Definition->id;
  // A pooled widget of another type makes this cast throw std::bad_cast.
  auto& card = dynamic_cast<CharacterSelectionWidget&>(widget);
  card.Initialize(_gameDefinitions, _spritesContainer, _localizationProvider, _userDataController,
                  _vantorTime);
  card.PowerSetupData = PowerSetupData;
  // Being in the map is what makes a character busy. If its date there is empty, the card shows it
  // as busy without a countdown. The key is the objectId of the player's state and not the
  // character's id, so a character without a state is never busy.
  const std::optional<double>* busyEndDate =
      character.State ? _busyEndDatesByCharacterId.find(character.State->objectId) : nullptr;
  card.SetCharacterData({.CharacterId = id,
                         .State = character.State ? &*character.State : nullptr,
                         .Template = _characterDatabase->GetTemplateById(id),
                         .IsBusy = busyEndDate != nullptr,
                         .BusyEndDate = busyEndDate ? *busyEndDate : std::nullopt,
                         .IsBarred = character.State && character.IsBarred});
  // A barred card still reports its click, but with null in place of a state. The flag is copied
  // because the entry belongs to a list that may be replaced while the card is on display.
  card.OnClicked.add(this, [this, isBarred = character.IsBarred](const CharacterSelectionWidget& clicked) {
    OnCharacterClicked(isBarred ? nullptr : clicked.GetCharacterState());
  });
  // Has to follow SetCharacterData, which sets the flags that decide whether selecting the card
  // also ends its character's time as new.
  if (_selectedCharacters) card.SetSelected(IsSelected(character));
}

// Needs a stored selection, since the optional is dereferenced unchecked; ShowCard tests it before
// calling. A character that the player doesn't own is never selected, even if its id is in the
// list.
bool CharacterSwapListWidget::IsSelected(const RosterEntry& character) const {
  return character.State && std::ranges::count(*_selectedCharacters, character.Definition->id) > 0;
}

void CharacterSwapListWidget::HideCard(CharacterWidget& widget) {
  auto& card = dynamic_cast<CharacterSelectionWidget&>(widget);
  card.OnClicked.remove(this);
  // Deselecting changes only the looks, so scrolling a card out of view doesn't mark its character
  // as seen.
  card.SetSelected(false);
  card.ClearCharacterData();
}

}  // namespace Tessarin
