#pragma once
#include "engine/scene/Component.h"

namespace Aldoran::UI::Analytics {

struct ButtonAnalyticsDispatcherFields {
  Text _name;    // When it is blank, the object's name is used.
  Text _target;  // Where the click leads.
};

// Reports every click on the button of its object to analytics, with the name of the nearest view above it.
class ButtonAnalyticsDispatcher final : public Component, ButtonAnalyticsDispatcherFields {
 public:
  const Text& GetTarget() const { return _target; }
  void SetTarget(Text target) { _target = std::move(target); }

 private:
  void onCreated() override;
  void OnButtonClicked();
};

}  // namespace Aldoran::UI::Analytics
