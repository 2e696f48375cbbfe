#pragma once
#include "framework/UI/IViewProvider.h"

namespace Tessarin {

struct PersistentViewProviderFields {
  List<Ref<Aldoran::UI::View>> _views;  // templates: "@ui/startup/BootView"
};

// Names the views that live as long as the program. It stands beside their ViewControllerBehaviour.
class PersistentViewProvider final : public Component,
                                     public Aldoran::UI::IPersistentViewProvider,
                                     PersistentViewProviderFields {
 public:
  Aldoran::UI::ViewTemplates GetPersistentViews() const override { return {_views.begin(), _views.end()}; }
};

}  // namespace Tessarin
