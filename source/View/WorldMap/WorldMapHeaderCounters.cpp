/*
 * Builds the header's currency counters, fills in their numbers and takes them down again.
 * SetupCurrencyWidgets chooses a source, the current event or the configuration, and rebuilds only
 * if that differs from the last one. Each currency then passes through SetupCurrency, which
 * settles the amount, the parent and the kind of widget. The pooled widgets are registered by
 * currency id in _currencyWidgets, where later updates, notifiers and reward targets look them up.
 */
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/WorldMap/CurrencyTrackerWidget.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Parse.h"

// The currencies in the header, with the player's amounts.
namespace Tessarin {
namespace {

using WidgetType = CurrencyConfiguration::Type;

// Accepts the name in its exact spelling, or the number.
std::optional<WidgetType> ParseWidgetType(std::string_view text) {
  // Comparing the type's own name with the text keeps the match exact, however leniently valueOf
  // may read it.
  if (const auto type = reflect::valueOf<WidgetType>(text); type && reflect::nameOf(*type) == text)
    return type;
  if (const auto number = parseInt(text)) return static_cast<WidgetType>(*number);
  return std::nullopt;
}

}  // namespace

void WorldMapHeaderView::SetupCurrencyWidgets() {
  // An event set before the first configuration is only remembered; ApplyConfiguration calls this
  // again and makes the counters then.
  if (!_currentConfiguration) return;
  const bool showsEvent = _currentConfiguration->IsEventCurrencyOverrideSupported && _currentEventData;
  const Text source = showsEvent ? _currentEventData->id : Text(_currentConfiguration->name());
  // The exchange stores the new source and returns the old one. Moving between two screens that
  // both show event "e1" compares "e1" with "e1" and keeps the counters, amounts included.
  // ClearEvent changes the source to the configuration's name, which rebuilds them.
  if (std::exchange(_currentHeaderCurrencySourceIdentifier, source) == source) return;

  // Has to come before the setup, because SetupCurrency skips ids that are still in the map.
  TeardownCurrencyWidgets();
  if (showsEvent) {
    // One that several of these lists name shows at its first place.
    SetupCurrencies(_currentEventData->headerCurrencies, /*isHighlighted=*/false);
    // Highlighted currencies come from all visible events, not just from the one that is set.
    for (const TessarinEvent* event : GetUserDataController()->GetEventDataController().GetVisibleEvents())
      SetupCurrencies(event->highlightHeaderCurrencies, /*isHighlighted=*/true);
    return;
  }
  for (const CurrencyConfiguration& each : _currentConfiguration->CurrencyConfigs)
    SetupCurrency(each.CurrencyId, each.WidgetType, /*isHighlighted=*/false);
}

void WorldMapHeaderView::SetupCurrencies(const List<HeaderCurrency>& currencies, bool isHighlighted) {
  for (const HeaderCurrency& each : currencies) {
    // An entry with an unreadable type is logged and left out, and the rest of the list still
    // appears.
    if (const auto type = ParseWidgetType(each.widgetType))
      SetupCurrency(each.currencyId, *type, isHighlighted);
    else
      Loggers::UIViewController->LogError("WorldMapHeaderView",
                                          "Cannot parse widget type " + each.widgetType);
  }
}

void WorldMapHeaderView::SetupCurrency(const Text& currencyId, WidgetType widgetType, bool isHighlighted) {
  // A second counter for the same id would replace the first in the map, and teardown could no
  // longer return the first to its pool.
  if (_currencyWidgets.contains(currencyId)) return;
  // Holds back a reward that has yet to fly in: with a foreseen balance of 120 and a received
  // reward of 20, the counter starts at 100.
  int amount = GetForeseenBalance(currencyId);
  const auto* flying = std::ranges::find(_receivedRewards, currencyId, &Reward::id);
  if (flying != _receivedRewards.end()) amount -= flying->amount;

  SceneObject* parent = (isHighlighted ? _highlightCurrencyWidgetParent : _mainCurrencyWidgetParent).get();
  if (widgetType == WidgetType::Stamina)
    SetupStaminaWidget(currencyId, amount, parent);
  else
    SetupCurrencyWidget(currencyId, amount, parent);
}

void WorldMapHeaderView::SetupCurrencyWidget(const Text& currencyId, int amount, SceneObject* parent) {
  auto& widget =
      _currencyWidgetPooler->SpawnFromPool<CurrencyTrackerWidget>(parent, true, Vec3{}, Vec3{1, 1, 1});
  // The map stores the scene object, not the widget, so that both widget classes fit in it.
  // FindWidget tells them apart by component.
  _currencyWidgets[currencyId] = &widget.object();
  widget.Initialize(GetLocalizationProvider());
  widget.Setup(GetWidgetServices(), currencyId);
  widget.OnButtonClicked.add(this, [this](const Text& id) { OnShopRequested(id); });
  // This is a starting value, not a gain, so it makes no sound.
  widget.SetDisplayedValue(amount, {.ShouldPlaySFX = false});
}

void WorldMapHeaderView::SetupStaminaWidget(const Text& staminaId, int amount, SceneObject* parent) {
  auto& widget = _staminaWidgetPooler->SpawnFromPool<StaminaWidget>(parent, true, Vec3{}, Vec3{1, 1, 1});
  _currencyWidgets[staminaId] = &widget.object();
  widget.OnTimerExpired.add(this, [this](StaminaWidget& refilled) {
    // Reads the wallet anew when the timer runs out, since the amount from setup is outdated by
    // then.
    refilled.SetDisplayedValue(GetForeseenBalance(refilled.GetCurrencyId()));
  });
  widget.Setup(GetWidgetServices(), staminaId, _storeOffers);
  widget.OnRefillRequested.add(this, [this](const Text& id) { OnRefillStaminaRequested(id); });
  widget.SetDisplayedValue(amount);
}

void WorldMapHeaderView::TeardownCurrencyWidgets() {
  // The exchange empties the map before the loop starts, so a repeated teardown finds nothing to
  // return.
  for (const auto& [id, object] : std::exchange(_currencyWidgets, {})) {
    if (!object) continue;
    if (auto* currency = object->find<CurrencyTrackerWidget>()) {
      // Pooled widgets are used again and get new listeners at each setup, so the old ones must go
      // before the return. Each object goes back to the pooler that it came from.
      currency->OnButtonClicked.remove(this);
      currency->Teardown();
      _currencyWidgetPooler->ReturnToPool(*object);
    } else if (auto* stamina = object->find<StaminaWidget>()) {
      stamina->OnRefillRequested.remove(this);
      stamina->OnTimerExpired.remove(this);
      stamina->Cleanup();
      _staminaWidgetPooler->ReturnToPool(*object);
    }
  }
}

CurrencyWidgetServices WorldMapHeaderView::GetWidgetServices() const {
  return {GetUserDataController(), GetGameDefinitionDataController(), GetLocalizationProvider(),
          GetSessionSpritesContainer(), GetVantorTime()};
}

int WorldMapHeaderView::GetForeseenBalance(std::string_view currencyId) const {
  return UserDataUtils::GetForeseenBalance(GetUserDataController()->GetWallet(), currencyId);
}

// ---- The shown counters

template <class T>
T* WorldMapHeaderView::FindWidget(std::string_view currencyId) const {
  // Unknown ids give a null pointer, and a known id may hold a null reference, hence the two
  // checks. As the template's body is in this source file, callers elsewhere couldn't instantiate
  // it.
  const Ref<SceneObject>* object = _currencyWidgets.find(currencyId);
  return object && *object ? (*object)->find<T>() : nullptr;
}

// Ids without a counter are ignored. The sound flag has no effect on stamina.
void WorldMapHeaderView::UpdateCurrencyTexts(std::string_view currencyId, int balance, bool shouldPlaySFX) {
  if (auto* currency = FindWidget<CurrencyTrackerWidget>(currencyId))
    currency->SetDisplayedValue(balance, {.ShouldPlaySFX = shouldPlaySFX});
  else if (auto* stamina = FindWidget<StaminaWidget>(currencyId))
    stamina->SetDisplayedValue(balance);
}

void WorldMapHeaderView::UpdateAllCurrencyTexts() {
  // Shows full foreseen balances, including the received rewards that SetupCurrency held back.
  for (const auto& [id, widget] : _currencyWidgets)
    UpdateCurrencyTexts(id, GetForeseenBalance(id), /*shouldPlaySFX=*/true);
}

void WorldMapHeaderView::SetCurrencyNotifier(std::string_view currencyId, bool isOn) {
  if (auto* widget = FindWidget<CurrencyTrackerWidget>(currencyId)) widget->SetButtonNotifier(isOn);
}

Ref<const Transform> WorldMapHeaderView::GetCurrencyWidgetTransform(const Text& currencyId,
                                                                    const Text& currencyGroup) const {
  // Plain counters are tried for both ids before any stamina counter. If the currency has a
  // stamina counter and its group a plain one, the group's is returned.
  for (const Text& id : {currencyId, currencyGroup})
    if (const auto* widget = FindWidget<CurrencyTrackerWidget>(id)) return &widget->transform();
  for (const Text& id : {currencyId, currencyGroup})
    if (const auto* widget = FindWidget<StaminaWidget>(id)) return &widget->transform();
  return _doobersSanctuaryTarget;
}

}  // namespace Tessarin
