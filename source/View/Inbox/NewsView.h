#pragma once
#include "View/Inbox/NewsEventWidget.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace DataModels {
struct GameContent;
struct GoToData;
}  // namespace DataModels

namespace Tessarin {

// Any of them may be null.
struct NewsTextWidgetFields {
  Ref<Label> _titleText, _descriptionText, _extraInfoText, _buttonText;
  Ref<Button> _redirectButton;
};

// The texts of a news item in one of several layouts.
class NewsTextWidget final : public Component, NewsTextWidgetFields {
 public:
  Text GetTitleText() const { return Read(_titleText); }
  Text GetDescriptionText() const { return Read(_descriptionText); }
  Text GetExtraInfoText() const { return Read(_extraInfoText); }
  Text GetButtonText() const { return Read(_buttonText); }
  void SetTitleText(Text text) { Write(_titleText, std::move(text)); }
  void SetDescriptionText(Text text) { Write(_descriptionText, std::move(text)); }
  void SetExtraInfoText(Text text) { Write(_extraInfoText, std::move(text)); }
  void SetButtonText(Text text) { Write(_buttonText, std::move(text)); }
  const Ref<Button>& GetRedirectButton() const { return _redirectButton; }

 private:
  static Text Read(const Ref<Label>& label);  // Returns an empty text if the label is null.
  static void Write(const Ref<Label>& label, Text text);
};

struct NewsTemplate {
  Text Id;  // The id by which news items name this layout.
  Ref<NewsTextWidget> Widget;
};

struct NewsViewFields {
  NewsEndDate _endDate;
  Ref<Picture> _largeImage;
  Ref<SceneObject> _loadingObject;  // Shown while the picture loads; may be null.
  Ref<Button> _closeButton, _goToButton;
  Ref<NewsPoolingScrollHandler> _scrollHandler;
  Ref<SceneObject> _noNewsText;
  List<NewsTemplate> _newsTemplates;
};

// The screen of the news: cards beside the selected news item. The map may open it by itself; then it shows
// only a few news items, and counts how often each was shown, so that it doesn't repeat them for ever. These
// counts are in the player's store, where the map reads them too.
class NewsView final : public TessarinView,
                       public ILocalizedView,
                       public IGameContentView,
                       public ITimeView,
                       public IUserDataView,
                       public ISessionSpriteView,
                       NewsViewFields {
 public:
  struct Parameters {
    std::shared_ptr<Tessarin::WwwSpritesController> WwwSpritesController;
  };

  Event<const DataModels::GoToData&> OnGoToRequested;
  bool IsAutoOpening = false;  // Whether the map opens the view by itself. Set it before the opening.

  static bool CanShowNewsItem(const DataModels::News& news, const Aldoran::Vantor::Time::VantorTime& time,
                              const UserDataController& userData, const DataModels::GameContent& content,
                              bool isAutoOpeningNewsPopup);
  static std::vector<const DataModels::News*> GetOrderedNews(const DataModels::GameContent& content);

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  void CollectNews();
  void CountAutoDisplay(const DataModels::News& news) const;
  void ListenToButtons();

  void DisplayNews(const DataModels::News* news);
  void ShowTexts(const DataModels::News& news);
  void ShowLargeImage(const DataModels::News& news);
  void LoadLargeImage(const Text& mainSprite, const std::string& language);
  void SetLargeImage(const Ref<Sprite>& sprite);

  void ShowCard(NewsEventWidget& card, int index);
  void HideCard(NewsEventWidget& card);
  void HandleWidgetClicked(NewsEventWidget& card);
  void HandleToGoRequested();
  NewsServices GetWidgetServices() const;

  std::vector<const DataModels::News*> _newsItemsToDisplay;
  const DataModels::News* _currentlyDisplayedNews = nullptr;
  Ref<NewsEventWidget> _selectedWidget;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController;
  WwwSpriteLoad _largeImageLoad;
};

}  // namespace Tessarin
