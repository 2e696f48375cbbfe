#pragma once
#include "View/Popups/Popup.h"
#include "engine/reflection/List.h"

namespace engine {
class Label;
class Picture;
class Sprite;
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
  Text Type;                            // The type's name in the content.
  Ref<GameObjectPoolerComponent> Pool;  // Contains PopupButtons.
};

struct ContentUnlockPopupFields {
  List<ContentUnlockPopupButton> _buttonTypes;
  Ref<SceneObject> _buttonParentTransform;
  Ref<Label> _titleText;
  Ref<GameObjectPoolerComponent> _unlockTextPooler;  // Contains labels.
  Ref<SceneObject> _unlockTextParentTransform;
  Ref<Picture> _leftImage, _rightImage;
  Ref<Picture> _centreImage;  // Keeps its own sprite if the record has none for it.
  Ref<SceneObject> _newTag;   // May be null.
};

// Announces that a part of the game has been unlocked. Each button closes the popup, and may lead to a
// chapter.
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

// The same popup for a completed chapter. Its template looks different.
class ChapterCompletePopup final : public ContentUnlockPopup {};

}  // namespace Tessarin
