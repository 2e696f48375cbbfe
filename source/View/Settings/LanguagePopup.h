#pragma once
#include "engine/scene/Component.h"
#include "framework/Localization/Culture.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

using Aldoran::Localization::Culture;

struct LanguageWidgetFields {
  Ref<Button> _selectButton;
  Ref<SceneObject> _selected;  // Marks the selected language.
  Ref<Label> _languageText;
};

// A language that the player can choose.
class LanguageWidget final : public Component, LanguageWidgetFields {
 public:
  Event<LanguageWidget&> OnLanguageSelected;

  void Initialize(Culture culture, bool isSelected);
  void Select();
  void Deselect();
  const Aldoran::Localization::Culture& GetCulture() const { return _culture; }

 protected:
  void validate() override;

 private:
  Aldoran::Localization::Culture _culture;
};

struct LanguagePopupFields {
  Ref<Transform> _languageWidgetParent;
  Ref<LanguageWidget> _languageWidgetTemplate;
  Ref<Button> _backButton;
};

// The list of languages, which covers the options page. The PopupController doesn't know it.
class LanguagePopup final : public Component, LanguagePopupFields {
 public:
  Event<> OnLanguagePopupClosed;

  const Ref<Transform>& GetLanguageWidgetParentTransform() const { return _languageWidgetParent; }
  const Ref<LanguageWidget>& GetLanguageWidgetTemplate() const { return _languageWidgetTemplate; }

  void Show();
  void BackRequested();  // Does the same as the popup's back button.

 protected:
  void validate() override;
  void onCreated() override;
};

}  // namespace Tessarin
