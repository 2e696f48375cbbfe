/*
 * Fills one popup with a pooled row for each league and another with the scores and icons of a
 * promotion, both from data passed in on opening. A press on a row starts a routine that locks the
 * rows, waits for the press animation, empties the list and then calls the handler held by the
 * data. Opening, leaving for a league and closing all run ClearLeagues, so it must also work on an
 * empty list. League 0 is the highest, and a larger index is a lower league.
 */
#include "View/Events/LeaguesPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Events/CurrentLeagueWidget.h"
#include "View/Events/LeagueWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LeaguesPopup, Tessarin::Popup, Tessarin::LeaguesPopupFields>;
template struct reflect::Class<Tessarin::LeagueIncreasePopup, Tessarin::Popup,
                               Tessarin::LeagueIncreasePopupFields>;

namespace Tessarin {

// ---- The list of leagues

void LeaguesPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  ClearLeagues();
  _data = args.Read<Parameters>();
  Listen(_backButton->onClicked, &LeaguesPopup::RequestClose);
  for (int i = 0; std::cmp_less(i, _data->RewardsCriteria.size()); ++i) AddLeague(i);
}

void LeaguesPopup::AddLeague(int leagueIndex) {
  auto& league =
      _leagueWidgetPool->SpawnFromPool<LeagueWidget>(_itemsParentTransform.get(), true, {}, Vec3{1, 1, 1});
  league.Setup(*_data, leagueIndex, RewardServicesOf(*this));
  league.OnGoToLeagueRequested.add(this, [this](int chosen) { startRoutine(GoToLeague(chosen)); });
  // PrepareOpening adds the leagues from 0 upwards, so a row's place here equals its league's
  // index, on which GoToLeague relies.
  _leagueWidgets.emplace_back(&league);
}

void LeaguesPopup::ClearLeagues() {
  // The member is empty before the first row is torn down, which is also how a waiting GoToLeague
  // learns that the popup has closed.
  for (const Ref<LeagueWidget>& league : std::exchange(_leagueWidgets, {})) {
    if (!league) continue;
    league->OnGoToLeagueRequested.remove(this);
    league->Teardown();
    _leagueWidgetPool->ReturnToPool(league->object());
  }
}

// Waits for the animation of the button's press.
Steps LeaguesPopup::GoToLeague(int leagueIndex) {
  for (const Ref<LeagueWidget>& league : _leagueWidgets) league->SetInteractable(false);
  // A copy, because ClearLeagues can empty the vector while the routine waits.
  const Ref<LeagueWidget> chosen = _leagueWidgets[static_cast<std::size_t>(leagueIndex)];
  while (chosen && chosen->IsAnimated) co_yield frame;
  if (_leagueWidgets.empty()) co_return;  // He has closed the popup meanwhile.
  ClearLeagues();
  _data->OnGoToLeagueRequested(*_data, leagueIndex);
}

bool LeaguesPopup::BackRequested(bool isFTUECurrentlyPlaying) {
  // While a tooltip is open, a back press hides it and goes no further.
  return GetTooltipController()->TryHideTooltip() || Popup::BackRequested(isFTUECurrentlyPlaying);
}

void LeaguesPopup::OnStartClosing() {
  Popup::OnStartClosing();
  ClearLeagues();
}

// ---- The promotion

void LeagueIncreasePopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  _data = args.Read<Parameters>();
  const int league = _data->PlayerLeagueIndex;
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  // In league 2 the icons show leagues 3, 2 and 1; in league 0 the container for the next league
  // is hidden.
  ShowLeagueIcon(*_previousLeagueIcon, league + 1);
  ShowLeagueIcon(*_currentLeagueIcon, league);
  _nextLeagueContainer->setActive(league >= 1);
  ShowLeagueIcon(*_nextLeagueIcon, league - 1);

  _previousScore->setText(texts.GetInt(_data->PlayerPreviousPoints));
  _currentScore->setText(texts.GetInt(_data->PlayerCurrentPoints));
  _leagueTitle->setText(LeagueNames::GetName(league, texts));
  _leagueDescription->setText(
      LeagueNames::GetRequirement(_data->RewardCriterias[static_cast<std::size_t>(league)], texts));

  _continueButton->setInteractable(true);
  Listen(_continueButton->onClicked, [this] {
    // A second click must not request closing again; the next opening enables the button.
    _continueButton->setInteractable(false);
    RequestClose();
  });
}

// Hides the icon for a league that doesn't exist.
void LeagueIncreasePopup::ShowLeagueIcon(Picture& icon, int leagueIndex) {
  const bool exists = leagueIndex >= 0 && std::cmp_less(leagueIndex, _data->RewardCriterias.size());
  icon.object().setActive(exists);
  if (!exists) return;
  const LeagueTemplate* look =
      _data->LeagueDatabase->GetTemplateById(LeagueNames::GetTemplateId(leagueIndex));
  icon.setSprite(look ? GetSessionSpritesContainer()->GetSprite(look->IconSpriteName) : nullptr);
}

}  // namespace Tessarin
