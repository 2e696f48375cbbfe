/*
 * Chooses the news to show, lists them as cards and shows the selected one in large.
 * PrepareOpening() collects the list, OnStartOpening() displays its first item, and OnEndOpening()
 * fills the scroll, whose cards then find out whether they are selected. _currentlyDisplayedNews
 * holds the selection, while _selectedWidget only points to its card as long as that is shown.
 * When the view opens by itself, stored display counts and a limit shorten the list.
 */
#include "View/Inbox/NewsView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/DataProcessingUtils.h"
#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Constants/Time.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/UITimer.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::NewsTextWidget, engine::Component, Tessarin::NewsTextWidgetFields>;
template struct reflect::Class<Tessarin::NewsView, Tessarin::TessarinView, Tessarin::NewsViewFields>;

namespace Tessarin {

using namespace Constants::PlayerPrefStrings;

static constexpr std::string_view kFallbackLanguage = "en-US";  // Every picture is there in this one.

// A layout may lack some of the labels: reading a missing one gives an empty text, and writing to
// it does nothing.
Text NewsTextWidget::Read(const Ref<Label>& label) { return label ? label->text() : Text(""); }
void NewsTextWidget::Write(const Ref<Label>& label, Text text) {
  if (label) label->setText(std::move(text));
}

// ---- Which news are shown

static int CountDisplays(const News& news) {
  // A news item that has never been counted gives 0.
  return KeyValueStoreUtils::GetInt(format(kNewsSeenCount, news.id), 0);
}

bool NewsView::CanShowNewsItem(const News& news, const Aldoran::Vantor::Time::VantorTime& time,
                               const UserDataController& userData, const GameContent& content,
                               bool isAutoOpeningNewsPopup) {
  const double now = VantorTimeExtensions::NowInSeconds(time);
  // A negative maximum means no limit. With a maximum of 3, the item passes at counts 0, 1 and 2
  // and is left out at 3. When the player opens the view, the count doesn't matter.
  if (isAutoOpeningNewsPopup && news.maxAutoDisplayCount >= 0 &&
      CountDisplays(news) >= news.maxAutoDisplayCount)
    return false;
  if (now < static_cast<double>(news.startDate)) return false;
  // The start is inclusive and the end exclusive: with start 100 and end 200, the item is shown
  // from 100 until just before 200. A negative end date means that it doesn't end.
  if (news.endDate >= 0 && now >= static_cast<double>(news.endDate)) return false;
  // News of an event end with it, until it comes again.
  if (const TessarinEvent* event = content.Events.find(news.goToData.focus)) {
    const EventStatus status = UserDataUtils::GetEventStatus(event, time);
    if (status != EventStatus::Preview && status != EventStatus::Active) return false;
  }
  return RequirementsUtils::Evaluate(news.requirements, userData, content);
}

// Returns pointers into the game content, not copies, so they are valid only as long as that
// content is.
std::vector<const News*> NewsView::GetOrderedNews(const GameContent& content) {
  std::vector<const News*> ordered;
  for (const auto& [id, news] : content.News) ordered.push_back(&news);
  // The comparator gives a signed number, and only a negative one means that a comes before b.
  // Equal items must not count as less.
  MergeSort(std::span(ordered),
            [](const News* a, const News* b) { return DataProcessingUtils::NewsComparator(a, b) < 0; });
  return ordered;
}

void NewsView::CollectNews() {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  const std::int32_t limit = content.GetGameConstants().maxCarouselNewsElements;
  _newsItemsToDisplay.clear();
  for (const News* news : GetOrderedNews(content)) {
    // The limit counts accepted items, so those that can't be shown take no place. A negative
    // limit means none, and 0 leaves the list empty. Stopping here also keeps items beyond the
    // limit from being counted as displayed.
    if (IsAutoOpening && limit >= 0 && std::ssize(_newsItemsToDisplay) >= limit) break;
    if (!CanShowNewsItem(*news, *GetVantorTime(), *GetUserDataController(), content, IsAutoOpening)) continue;
    // Counted only after the check above has read the old count. In the other order, an item with
    // a maximum of 1 would be rejected before its first display.
    if (IsAutoOpening) CountAutoDisplay(*news);
    _newsItemsToDisplay.push_back(news);
  }
  if (!IsAutoOpening) return;
  std::string ids;
  // Joins the ids in display order with commas, so a and b become "a,b". An automatic opening
  // without news stores an empty text.
  for (const News* news : _newsItemsToDisplay) ids += (ids.empty() ? "" : ",") + news->id;
  KeyValueStoreUtils::SetString(kNewsPrioritySortedLastSeenIds, ids);
}

// Drops the fraction, so 12.9 becomes "12".
static Text ToWholeSeconds(const Aldoran::Vantor::Time::VantorTime& time) {
  return std::to_string(static_cast<std::int64_t>(VantorTimeExtensions::NowInSeconds(time)));
}

void NewsView::CountAutoDisplay(const News& news) const {
  // Items without a positive maximum need no count: a negative one is unlimited, and 0 is already
  // rejected by CanShowNewsItem() in an automatic opening.
  if (news.maxAutoDisplayCount <= 0) return;
  const int displays = CountDisplays(news);
  // The time of the first display is stored only while the count is still 0, so this must come
  // before the count is raised.
  if (displays == 0)
    KeyValueStoreUtils::SetString(format(kFirstTimeNewsSeen, news.id), ToWholeSeconds(*GetVantorTime()));
  KeyValueStoreUtils::SetInt(format(kNewsSeenCount, news.id), displays + 1);
}

// ---- Opening and closing

void NewsView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  _wwwSpritesController = args.Read<Parameters>().WwwSpritesController;
  ListenToButtons();
  // Stored at every opening, whether automatic or not, and even if there turn out to be no news.
  KeyValueStoreUtils::SetString(kNewsLastSeenTimestampSeconds, ToWholeSeconds(*GetVantorTime()));
  CollectNews();
}

void NewsView::ListenToButtons() {
  Listen(_scrollHandler->OnItemShown, &NewsView::ShowCard);
  Listen(_scrollHandler->OnItemHidden, [this](NewsEventWidget& card, int) { HideCard(card); });
  Listen(_closeButton->onClicked, &NewsView::RequestBack);
  Listen(_goToButton->onClicked, &NewsView::HandleToGoRequested);
  // A layout's own button does the same as the view's button. Layouts without a widget or a button
  // are skipped.
  for (const auto& [id, widget] : _newsTemplates) {
    if (!widget || !widget->GetRedirectButton()) continue;
    Listen(widget->GetRedirectButton()->onClicked, &NewsView::HandleToGoRequested);
  }
}

void NewsView::OnStartOpening() {
  TessarinView::OnStartOpening();
  // Selects the first item before any card exists, so that ShowCard() can mark the right card
  // later. Null shows the text for no news.
  DisplayNews(_newsItemsToDisplay.empty() ? nullptr : _newsItemsToDisplay.front());
}

void NewsView::OnEndOpening() {
  TessarinView::OnEndOpening();
  _scrollHandler->EmptyScroll();
  _scrollHandler->FillScroll(static_cast<int>(_newsItemsToDisplay.size()));
}

void NewsView::OnStartClosing() {
  TessarinView::OnStartClosing();
  // Hiding the cards also resets _selectedWidget through HideCard(). It comes before the list is
  // cleared, while the cards' news are still listed.
  _scrollHandler->EmptyScroll();  // Which tears the cards down.
  _newsItemsToDisplay.clear();
  IsAutoOpening = false;  // Whoever comes back to it wants to see all of them.
  _currentlyDisplayedNews = nullptr;
  _largeImageLoad.Stop();
  SetLargeImage(nullptr);
}

// ---- The selected news item

NewsServices NewsView::GetWidgetServices() const {
  return {GetLocalizationProvider(), GetVantorTime(), GetSessionSpritesContainer(), _wwwSpritesController};
}

// Switches to another news item, or to the empty state for null. Everything left from the previous
// item is reset before the early return, so nothing of it stays visible in either case.
void NewsView::DisplayNews(const News* news) {
  _currentlyDisplayedNews = news;
  _endDate.Show(news, GetWidgetServices());
  _noNewsText->setActive(!news);
  _goToButton->object().setActive(news && !isBlank(news->goToData.location));
  // Activates the one layout whose id matches the news item and turns the others off. If none
  // matches, ShowTexts() finds no layout either and writes nothing, but the large picture is still
  // shown.
  for (const auto& [id, widget] : _newsTemplates)
    if (widget) widget->object().setActive(news && id == news->template_);
  _largeImageLoad.Stop();
  if (_loadingObject) _loadingObject->setActive(false);
  SetLargeImage(nullptr);
  if (!news) return;
  ShowTexts(*news);
  ShowLargeImage(*news);
}

void NewsView::ShowTexts(const News& news) {
  const auto layout = std::ranges::find(_newsTemplates, news.template_, &NewsTemplate::Id);
  if (layout == _newsTemplates.end() || !layout->Widget) return;
  NewsTextWidget& widget = *layout->Widget;
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const auto read = [&texts](const Text& key) { return isBlank(key) ? "" : texts.GetText(key); };
  widget.SetTitleText(read(news.titleLocalizationKey));
  widget.SetDescriptionText(read(news.imageDescriptionLocalizationKey));
  widget.SetExtraInfoText(read(news.extraInfoLocalizationKey));
  // Unlike the other texts, a blank key here falls back to a general button text instead of an
  // empty one.
  widget.SetButtonText(
      texts.GetText(isBlank(news.buttonLocalizationKey) ? Text("btn_Go") : news.buttonLocalizationKey));
  if (widget.GetRedirectButton())
    widget.GetRedirectButton()->object().setActive(!isBlank(news.goToData.location));
}

void NewsView::ShowLargeImage(const News& news) {
  if (WwwSpritesController::IsStringValidWwwSpriteKey(news.mainSprite))
    LoadLargeImage(news.mainSprite, GetLocalizationProvider()->GetCurrentCulture().GetLanguageCode());
  else
    SetLargeImage(GetSessionSpritesContainer()->GetSprite(news.mainSprite));
}

// The picture's key may contain a second placeholder, for the language. The loader fills in the first one.
void NewsView::LoadLargeImage(const Text& mainSprite, const std::string& language) {
  // Putting "{0}" in for itself keeps the first placeholder for the loader. For example,
  // "news_{0}_{1}" with the language "de" becomes "news_{0}_de".
  const auto key = tryFormat(invariantCulture, mainSprite, {"{0}", language});
  if (!key || !_wwwSpritesController) {
    logWarning("the picture " + mainSprite + " can't be loaded");
    return;
  }
  if (_loadingObject) _loadingObject->setActive(true);
  // The key and language are captured by value, because the callback may run after the references
  // passed to this method have ended.
  _largeImageLoad.Start(_wwwSpritesController, *key, [this, mainSprite, language](const Ref<Sprite>& sprite) {
    // The first condition ends the recursion: once the fallback language itself has failed, there
    // is no further attempt. The second spares a retry if the player's culture is already the
    // fallback.
    const bool hasFallback = language != kFallbackLanguage &&
                             GetLocalizationProvider()->GetCurrentCulture().GetName() != kFallbackLanguage;
    // Returns with the loading object still on, so it stays visible through the second attempt.
    if (!sprite && hasFallback) return LoadLargeImage(mainSprite, std::string(kFallbackLanguage));
    if (_loadingObject) _loadingObject->setActive(false);
    SetLargeImage(sprite);
  });
}

void NewsView::SetLargeImage(const Ref<Sprite>& sprite) { ShowOrHide(*_largeImage, sprite); }

void NewsView::HandleToGoRequested() {
  if (_currentlyDisplayedNews && !isBlank(_currentlyDisplayedNews->goToData.location))
    OnGoToRequested(_currentlyDisplayedNews->goToData);
}

// ---- The cards

void NewsView::ShowCard(NewsEventWidget& card, int index) {
  // The cast turns a negative index into a huge number, so this one comparison rejects both ends
  // of the range.
  if (static_cast<std::size_t>(index) >= _newsItemsToDisplay.size()) return;
  const News* news = _newsItemsToDisplay[static_cast<std::size_t>(index)];
  // Cards are reused, so an earlier subscription is removed first. Otherwise one click could be
  // handled twice.
  card.OnWidgetClicked.remove(this);
  card.OnWidgetClicked.add(this, &NewsView::HandleWidgetClicked);
  // Compares with the displayed news item, not with a card, so the selection survives when its
  // card is scrolled away and comes back in another widget.
  const bool isSelected = news == _currentlyDisplayedNews;
  card.Initialize(*news, GetWidgetServices(), isSelected);
  if (isSelected) _selectedWidget = &card;
}

void NewsView::HideCard(NewsEventWidget& card) {
  card.OnWidgetClicked.remove(this);
  card.Teardown();
  // The widget may soon show a different item, and HandleWidgetClicked() must not deselect it
  // then.
  if (_selectedWidget == &card) _selectedWidget = nullptr;
}

// Raised only by a card that isn't selected. The old card may be out of view, in which case there
// is nothing to deselect.
void NewsView::HandleWidgetClicked(NewsEventWidget& card) {
  if (_selectedWidget) _selectedWidget->SetSelected(false);
  _selectedWidget = &card;
  card.SetSelected(true);
  DisplayNews(card.GetNewsItem());
}

}  // namespace Tessarin
