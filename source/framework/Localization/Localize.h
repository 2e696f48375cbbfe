#pragma once
#include "engine/scene/Component.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace engine {
class Label;
}

namespace Aldoran::Localization {

enum class TextModification : std::uint8_t { None, AllUpperCases, AllLowerCases };

struct LocalizeFields {
  Text _key;
  TextModification _textModification = TextModification::None;
};

// Sets the text of the Label on its object by a key, and updates it when the player's language changes:
//
//   "components": [{"type": "Label"}, {"type": "Localize", "_key": "shop_title"}]
class Localize : public Component, LocalizeFields {
 public:
  static inline Ref<ILocalizationProvider> Provider;  // The provider that a container has created last.

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onStart() override { Refresh(); }
  void onDisabled() override;

 private:
  void Refresh();

  int _runtimeLocalizationVersion = 0;  // The version of the texts from which the shown one was taken.
  Ref<Label> _textComponent;
};

}  // namespace Aldoran::Localization
