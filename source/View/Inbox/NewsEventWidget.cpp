/*
 * Fills a news card and the display of a news item's end, which NewsView also uses for its
 * selected item. Initialize() sets up everything a reused card needs, Teardown() releases it, and
 * a web picture may arrive in between through a callback.
 */
#include "View/Inbox/NewsEventWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "GameData/News.h"
#include "Utilities/Time/UITimer.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::NewsEventWidget, engine::Component, Tessarin::NewsEventWidgetFields>;
template struct reflect::Class<Tessarin::NewsPoolingScrollHandler, Tessarin::UniformPoolingScroll>;

namespace Tessarin {

void NewsEndDate::Show(const News* news, const NewsServices& services) const {
  // An end date of zero or less counts as no end, which hides the parent object with both the date
  // and the countdown.
  const bool hasEnd = news && news->endDate > 0;
  _dateTimeParent->setActive(hasEnd);
  _dateText->object().setActive(hasEnd && !news->endDateIsCountdown);
  // Cleared in every case, because the same timer may still be running for the news item shown
  // before.
  _timer->ClearTimer();
  if (!hasEnd) return;
  if (news->endDateIsCountdown)
    _timer->Initialize(news->endDate, services.localizationProvider, services.vantorTime,
                       &LocalizationUtils::FormatRemainingTimeWithDaysHoursMinutes);
  else
    _dateText->setText(LocalizationUtils::LocalizeDate(news->endDate));
}

void NewsEventWidget::Initialize(const News& news, const NewsServices& services, bool isSelected) {
  // Only the address is kept, so the news item must outlive the card's use, until Teardown() sets
  // it to null.
  _newsItem = &news;
  const ILocalizationProvider& texts = *services.localizationProvider;
  const auto read = [&texts](const Text& key) { return isBlank(key) ? "" : texts.GetText(key); };
  _titleText->setText(read(news.titleLocalizationKey));
  _descriptionText->setText(read(news.descriptionLocalizationKey));

  // The earlier load's callback writes to the same picture, so it is stopped before the new
  // thumbnail is chosen.
  _thumbnail.Stop();
  if (!WwwSpritesController::IsStringValidWwwSpriteKey(news.thumbnailSprite)) {
    ShowThumbnail(services.spritesContainer->GetSprite(news.thumbnailSprite));
  } else {
    // Hides the previous thumbnail while the new one loads. Without a controller it stays hidden.
    ShowThumbnail(nullptr);
    if (services.wwwSpritesController)
      _thumbnail.Start(services.wwwSpritesController, news.thumbnailSprite,
                       [this](const Ref<Sprite>& sprite) { ShowThumbnail(sprite); });
  }
  _endDate.Show(&news, services);
  _button->onClicked.remove(this);
  _button->onClicked.add(this, &NewsEventWidget::HandleClicked);
  SetSelected(isSelected);
}

void NewsEventWidget::ShowThumbnail(const Ref<Sprite>& sprite) { ShowOrHide(*_thumbnailImage, sprite); }

void NewsEventWidget::SetSelected(bool isSelected) {
  _isSelected = isSelected;
  for (const Ref<SceneObject>& each : _objectsToEnableWhenSelected) each->setActive(isSelected);
  for (const Ref<SceneObject>& each : _objectsToDisableWhenSelected) each->setActive(!isSelected);
}

// The selected state is checked at the click, so SetSelected() needn't touch the subscription.
void NewsEventWidget::HandleClicked() {
  if (!_isSelected) OnWidgetClicked(*this);
}

// Removes only the card's own button handler. Listeners of OnWidgetClicked have to remove
// themselves, as NewsView::HideCard() does.
void NewsEventWidget::Teardown() {
  ShowThumbnail(nullptr);
  _thumbnail.Stop();
  _endDate._timer->ClearTimer();
  _newsItem = nullptr;
  _button->onClicked.remove(this);
}

}  // namespace Tessarin
