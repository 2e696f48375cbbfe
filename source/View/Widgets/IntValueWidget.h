#pragma once
#include "engine/canvas/Label.h"
#include "framework/Names.h"

namespace Tessarin {

struct IntValueWidgetFields {
  Ref<Label> _valueText;
};

// Shows a whole number in the format of the player's language.
class IntValueWidget : public Component, IntValueWidgetFields {
 public:
  void Initialize(Ref<const ILocalizationProvider> localizationProvider) {
    _localizationProvider = std::move(localizationProvider);
  }
  int GetValue() const { return _value; }
  void SetValue(int value);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  int _value = -1;
};

}  // namespace Tessarin
