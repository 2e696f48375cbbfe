/*
 * Runs a screen of calendars in tabs: the tab index picks a calendar, the controller supplies its
 * claimed days, and the active layout draws them. UpdateData must have stored the data before
 * OnStartOpening fills the tabs and draws the first calendar. Opening, a click on another tab and
 * midnight all lead to UpdateWelcomeBackCalendar, which redraws what _currentTabIndex points at,
 * so the index has to be set before a refresh. Claims and purchases are not handled here but
 * passed on as events.
 */
#include "View/Challenges/WelcomeBackView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/WelcomeBackUtils.h"
#include "Utilities/Constants/Time.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Challenges/OverridableText.h"
#include "View/Widgets/FloatingTextWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::WelcomeBackPoolingScrollHandler, Tessarin::UniformPoolingScroll>;
template struct reflect::Class<Tessarin::WelcomeBackView, Tessarin::TessarinView,
                               Tessarin::WelcomeBackViewFields>;

namespace Tessarin {

// Touches only the tabs on show. A tab that is bound later takes its selection from
// _currentTabIndex in ShowTab, so the index passed here must agree with that field.
void WelcomeBackPoolingScrollHandler::SelectTabByIndex(int index) {
  for (const ShownItem& shown : GetShownItems())
    Ref(shown.Item->find<NavigationTabWidget>())->SetSelected(shown.Index == index);
}

// ---- Opening and closing

void WelcomeBackView::onCreated() {
  TessarinView::onCreated();
  // Added once, since closing doesn't remove them. They must be in place before the scroll is
  // first filled, or its tabs would stay unbound.
  _tabScrollHandler->OnShowShopTabWidget.add(this, &WelcomeBackView::ShowTab);
  _tabScrollHandler->OnHideShopTabWidget.add(this, &WelcomeBackView::HideTab);
}

void WelcomeBackView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  auto given = args.Read<Parameters>();
  // The calendars and the offers are held by plain pointers, so their owner must keep them alive
  // while the screen uses them.
  _data = std::move(given.Data);
  if (given.StoreOffers) _storeOffers = given.StoreOffers;
}

void WelcomeBackView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_backButton->onClicked, &WelcomeBackView::RequestBack);
  const auto focused = std::ranges::find(_data.Calendars, _data.FocusCalendarId, &WelcomeBackCalendar::id);
  // The distance from the start is the tab index: if the third calendar has the focus id, it is 2.
  // ShowTab reads the index, so it is set before the tabs are filled.
  _currentTabIndex =
      focused == _data.Calendars.end() ? 0 : static_cast<int>(focused - _data.Calendars.begin());
  _tabScrollHandler->EmptyScroll();
  _tabScrollHandler->FillScroll(static_cast<int>(_data.Calendars.size()));
  _tabScrollHandler->SelectTabByIndex(_currentTabIndex);
  // A cycle that is due starts before the drawing, so that the claimed days are read after the
  // change.
  if (const WelcomeBackCalendar* calendar = FindSelectedCalendar()) BeginCycleIfNew(*calendar);
  UpdateWelcomeBackCalendar(false);
}

void WelcomeBackView::OnEndClosing() {
  TessarinView::OnEndClosing();
  _tabScrollHandler->EmptyScroll();
  _welcomeBackTabWidgets.clear();
  ClearLayout();
}

// ---- The calendar

WelcomeBackController& WelcomeBackView::GetCalendars() const {
  return GetUserDataController()->GetWelcomeBackController();
}

// The cast turns a negative index into a huge one, so a single comparison rejects it together with
// an index past the end and an empty list.
const WelcomeBackCalendar* WelcomeBackView::FindSelectedCalendar() const {
  const auto index = static_cast<std::size_t>(_currentTabIndex);
  return index < _data.Calendars.size() ? _data.Calendars[index] : nullptr;
}

Text WelcomeBackView::GetSelectedCalendarId() const {
  const WelcomeBackCalendar* calendar = FindSelectedCalendar();
  return calendar ? calendar->id : Text("");
}

// Starts a cycle if the calendar has no record of claimed days, or if all its days are claimed and
// the midnight after the last claim has passed. With 3 of 7 days claimed, or with a record that is
// still empty, the cycle is under way and is left alone. A calendar with a shop offer is skipped
// while it is locked.
void WelcomeBackView::BeginCycleIfNew(const WelcomeBackCalendar& calendar) {
  const bool isSold = !calendar.shopOfferId.empty();
  if (isSold && GetCalendars().IsCalendarLocked(calendar.id, calendar.shopOfferId)) return;
  const auto* claimedDays = GetCalendars().TryGetClaimedDays(calendar.id);
  if (claimedDays) {
    // The test for an empty list also protects std::prev below: for a calendar without days the
    // sizes would match at 0.
    if (claimedDays->empty() || claimedDays->size() != calendar.days.size()) return;
    // Claimed days keep their order.
    const auto lastClaim = static_cast<double>(std::prev(claimedDays->end())->value.claimedTimestamp);
    if (VantorTimeExtensions::NowInSeconds(*GetVantorTime()) < WelcomeBackUtils::GetNextMidnight(lastClaim))
      return;
  }
  // The length grows with the calendar: 7 days give 7 * kSecondsInDay.
  GetCalendars().SimulateBackEndNewCycle(calendar.id,
                                         std::ssize(calendar.days) * Constants::Time::kSecondsInDay);
}

// Notices midnight: a new day brings the next gifts, also while the screen is open.
void WelcomeBackView::onUpdate() {
  if (GetState() != Aldoran::UI::ViewState::Opened ||
      VantorTimeExtensions::NowInSeconds(*GetVantorTime()) < _nextMidnight)
    return;
  // This moves _nextMidnight on, so the update runs once per midnight and not on every frame.
  // OnNewDay follows it, so that listeners find the days already rebuilt.
  UpdateWelcomeBackCalendar(true);
  OnNewDay();
}

void WelcomeBackView::UpdateNewShownCalendar() {
  if (const WelcomeBackCalendar* calendar = FindSelectedCalendar()) BeginCycleIfNew(*calendar);
  UpdateWelcomeBackCalendar(true);
}

void WelcomeBackView::UpdateWelcomeBackCalendar(bool hasActiveCalendarChanged) {
  _nextMidnight = WelcomeBackUtils::GetNextMidnight(VantorTimeExtensions::NowInSeconds(*GetVantorTime()));
  _tabScrollHandler->UpdateScroll(static_cast<int>(_data.Calendars.size()));
  const WelcomeBackCalendar* calendar = FindSelectedCalendar();
  if (!calendar) return;
  const auto* known = GetCalendars().TryGetClaimedDays(calendar->id);
  const WelcomeBackLayout::ClaimedDays claimedDays = known ? *known : WelcomeBackLayout::ClaimedDays(noItems);
  // The days are rebuilt on request, when there is no layout yet, or when the number of day
  // widgets doesn't match the calendar. Otherwise the layout stays as it is, and just the tabs and
  // texts are renewed.
  if (hasActiveCalendarChanged || !_activeLayout ||
      _activeLayout->GetWelcomeBackDayWidgetsCount() != std::ssize(calendar->days))
    ShowLayout(*calendar, claimedDays);

  const ILocalizationProvider& texts = *GetLocalizationProvider();
  // The next day to claim, limited to the last one: 3 of 7 claimed give day 4, and all 7 claimed
  // give min(8, 7) = 7.
  const std::size_t day = std::min(claimedDays.size() + 1, static_cast<std::size_t>(calendar->days.size()));
  _title->setText(format(
      "{0} - {1}",
      GetOverridableText(texts, calendar->calendarNameLocKeyOverride, "WelcomeBack_{0}_title", calendar->id),
      texts.GetText("WelcomeBack_Day_desc", {static_cast<int>(day)})));
  _subTitle->setText(GetOverridableText(texts, calendar->calendarDescriptionLocKeyOverride,
                                        "WelcomeBack_{0}_desc", calendar->id));
}

void WelcomeBackView::ShowLayout(const WelcomeBackCalendar& calendar,
                                 const WelcomeBackLayout::ClaimedDays& claimedDays) {
  // Has to run before _activeLayout changes, because it takes the listeners off the old layout and
  // clears its days.
  ClearLayout();
  if (_activeLayout) _activeLayout->object().setActive(false);
  _activeLayout = &FindLayout(calendar.layout);
  WelcomeBackLayout& layout = *_activeLayout;
  // Setup goes first, as a layout may need it for the drawing: the weekly one initializes its
  // pools there.
  layout.Setup({RewardServicesOf(*this), &GetCalendars(), GetUserDataController(),
                GetGameDefinitionDataController(), GetVantorTime()});
  layout.UpdateCalendarLayout(calendar, claimedDays, _storeOffers ? *_storeOffers : StoreOffers());
  layout.OnClaimDayRequested.add(
      this, [this](int indexDay, WelcomeBackDayState state) { OnClaimDayRequested(indexDay, state); });
  layout.OnPurchaseRequested.add(
      this, [this](const std::shared_ptr<const IStoreOffer>& offer, bool canBePurchasedHere) {
        OnPurchaseCalendarRequested(offer, canBePurchasedHere);
      });
  layout.object().setActive(true);
}

// Leaves _activeLayout set, so that the next ShowLayout can still switch that layout's object off.
void WelcomeBackView::ClearLayout() {
  if (!_activeLayout) return;
  _activeLayout->OnClaimDayRequested.remove(this);
  _activeLayout->OnPurchaseRequested.remove(this);
  _activeLayout->ClearWelcomeBackDays();
}

WelcomeBackLayout& WelcomeBackView::FindLayout(const Text& id) const {
  const auto definition = std::ranges::find(_welcomeBackLayouts, id, &WelcomeBackLayoutDefinition::LayoutId);
  return definition == _welcomeBackLayouts.end() ? *_defaultLayout : *definition->Layout;
}

WelcomeBackDayWidget* WelcomeBackView::GetDayWidget(int indexDay) const {
  return _activeLayout ? _activeLayout->GetWelcomeBackWidget(indexDay) : nullptr;
}

void WelcomeBackView::DisplayFloatingText(const Text& messageLocKey) {
  _errorMessageWidget->ShowText(GetLocalizationProvider()->GetText(messageLocKey));
}

// ---- The tabs

void WelcomeBackView::ShowTab(NavigationTabWidget& tab, int index) {
  const WelcomeBackCalendar& calendar = *_data.Calendars.at(static_cast<std::size_t>(index));
  const SpritesContainer& sprites = *GetSessionSpritesContainer();
  const bool isLocked = GetCalendars().IsCalendarLocked(calendar.id, calendar.shopOfferId);
  // The locked icon needs both a locked calendar and an id that isn't blank; otherwise the
  // unlocked one is used. If that lookup gives no sprite, a common icon takes its place.
  Ref<Sprite> icon = sprites.GetSprite(
      isLocked && !isBlank(calendar.lockedSpriteId) ? calendar.lockedSpriteId : calendar.unlockedSpriteId);
  if (!icon) icon = sprites.GetSprite("UI_MapMenu_Icon_WelcomeBack");
  // The same tab can be bound again, so its old content and listener go first. A listener left
  // over would handle each click twice.
  tab.Teardown();
  tab.Setup(
      {.Index = index,
       .IsSelected = index == _currentTabIndex,
       .IsLast = index + 1 == std::ssize(_data.Calendars),
       .LocalizedText = GetOverridableText(*GetLocalizationProvider(), calendar.calendarNameLocKeyOverride,
                                           "WelcomeBack_{0}_tab", calendar.id),
       .Icon = icon,
       .IsEnabled = calendar.isEnabled});
  tab.OnTabButtonClicked.remove(this);
  tab.OnTabButtonClicked.add(this, &WelcomeBackView::HandleTabClicked);
  // RefreshNotifier finds the tab through this map, so the entry must be made before the call.
  _welcomeBackTabWidgets[calendar.id] = &tab;
  RefreshNotifier(calendar);
}

void WelcomeBackView::HideTab(NavigationTabWidget& tab, int) {
  tab.OnTabButtonClicked.remove(this);
  tab.Teardown();
}

void WelcomeBackView::HandleTabClicked(int index) {
  // Selecting the same tab again would only rebuild the days that are already shown.
  if (index == _currentTabIndex) return;
  _currentTabIndex = index;
  _tabScrollHandler->SelectTabByIndex(index);
  UpdateNewShownCalendar();
}

void WelcomeBackView::RefreshCurrentTabNotifier() {
  if (const WelcomeBackCalendar* calendar = FindSelectedCalendar()) RefreshNotifier(*calendar);
}

// Does nothing for a calendar whose tab was not bound yet; ShowTab sets the badge when it binds
// one.
void WelcomeBackView::RefreshNotifier(const WelcomeBackCalendar& calendar) {
  const Ref<NavigationTabWidget>* tab = _welcomeBackTabWidgets.find(calendar.id);
  if (tab && *tab) (*tab)->SetNotifier(GetCalendars().IsCalendarClaimable(calendar.id, calendar.shopOfferId));
}

// An open tooltip uses up the back request. The base class is asked only if there was none to
// hide.
bool WelcomeBackView::BackRequested(bool isFTUECurrentlyPlaying) {
  return GetTooltipController()->TryHideTooltip() || TessarinView::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin
