#pragma once
#include "engine/scene/Component.h"

namespace Aldoran::UI::Analytics {

struct ButtonAnalyticsDispatcherFields {
  Text _name;    // Blank: the object's name.
  Text _target;  // Where the click leads.
};

// Tells analytics of every click on the button of its object, in the name of the nearest view above it.
class ButtonAnalyticsDispatcher final : public Component, ButtonAnalyticsDispatcherFields {
 public:
  const Text& GetTarget() const { return _target; }
  void SetTarget(Text target) { _target = std::move(target); }

 private:
  void onCreated() override;
  void OnButtonClicked();
};

}  // namespace Aldoran::UI::Analytics
