#pragma once
#include "View/Popups/Popup.h"
#include "engine/reflection/List.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace DataModels {
struct ContentUnlock;
struct ContentUnlockButton;
struct ContentUnlockText;
}  // namespace DataModels

namespace Tessarin {

class GameObjectPoolerComponent;
class PopupButton;
struct ContentUnlockPopupData;

struct ContentUnlockPopupButton {
  Text Type;                            // The content's name for the type. Each is listed once.
  Ref<GameObjectPoolerComponent> Pool;  // Holds PopupButtons.
};

struct ContentUnlockPopupFields {
  List<ContentUnlockPopupButton> _buttonTypes;
  Ref<SceneObject> _buttonParentTransform;
  Ref<Label> _titleText;
  Ref<GameObjectPoolerComponent> _unlockTextPooler;  // Holds labels.
  Ref<SceneObject> _unlockTextParentTransform;
  Ref<Picture> _leftImage, _rightImage;
  Ref<Picture> _centreImage;  // Keeps its own sprite when the record has none for it.
  Ref<SceneObject> _newTag;   // May be null.
};

// Announces that a part of the game is open now. Each button closes the popup, and may name a chapter to go to.
class ContentUnlockPopup : public Popup, ContentUnlockPopupFields {
 public:
  using Parameters = std::shared_ptr<ContentUnlockPopupData>;

 protected:
  void onCreated() override;
  void PrepareOpening(const Args& args) override;
  void OnStartClosing() override;

 private:
  struct ShownButton {
    Ref<PopupButton> Button;
    Ref<GameObjectPoolerComponent> Pool;
  };

  void ShowTexts(const DataModels::ContentUnlock& unlock);
  void ShowImages(const ContentUnlockPopupData& data);
  void AddButton(const DataModels::ContentUnlockButton& definition, const Parameters& data);
  std::string GetText(const DataModels::ContentUnlockText& text) const;

  std::vector<Ref<Label>> _shownTexts;
  std::vector<ShownButton> _shownButtons;
  Ref<Sprite> _defaultCentreSprite;
};

// The same for a completed chapter, with a look of its own.
class ChapterCompletePopup final : public ContentUnlockPopup {};

}  // namespace Tessarin
