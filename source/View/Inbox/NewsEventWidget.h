#pragma once
#include "Core/Sprites/WwwSpriteLoad.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine
namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace DataModels {
struct News;
}

namespace Tessarin {

class SpritesContainer;
class UITimer;

// The services that the widgets of news need.
struct NewsServices {
  Ref<const ILocalizationProvider> localizationProvider;
  Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime;
  Ref<const SpritesContainer> spritesContainer;
  std::shared_ptr<WwwSpritesController> wwwSpritesController;  // If null, pictures from the web are left out.
};

// Shows the end of a news item: as a countdown, as a date, or not at all.
struct NewsEndDate {
  Ref<UITimer> _timer;
  Ref<Label> _dateText;
  Ref<SceneObject> _dateTimeParent;

  void Show(const DataModels::News* news, const NewsServices& services) const;
};

struct NewsEventWidgetFields {
  Ref<Label> _titleText, _descriptionText;
  NewsEndDate _endDate;
  Ref<Picture> _thumbnailImage;
  Ref<Button> _button;
  List<Ref<SceneObject>> _objectsToEnableWhenSelected, _objectsToDisableWhenSelected;
};

// The card of a news item in a list.
class NewsEventWidget final : public Component, NewsEventWidgetFields {
 public:
  Event<NewsEventWidget&> OnWidgetClicked;  // Not raised for the card that is already selected.

  void Initialize(const DataModels::News& news, const NewsServices& services, bool isSelected);
  void SetSelected(bool isSelected);
  void Teardown();
  const DataModels::News* GetNewsItem() const { return _newsItem; }

 private:
  void ShowThumbnail(const Ref<Sprite>& sprite);
  void HandleClicked();

  const DataModels::News* _newsItem = nullptr;
  WwwSpriteLoad _thumbnail;
  bool _isSelected = false;
};

// The list of these cards. Its owner fills them when they are shown.
class NewsPoolingScrollHandler final : public PoolingScrollHandler<NewsEventWidget> {
 public:
  Event<NewsEventWidget&, int> OnItemShown, OnItemHidden;  // Passes the item and its index.

  void FillScroll(int count) { SetCount(count); }

 protected:
  void UpdateShownItem(NewsEventWidget& card, int index) override { OnItemShown(card, index); }
  void UpdateHiddenItem(NewsEventWidget& card, int index) override { OnItemHidden(card, index); }
};

}  // namespace Tessarin
