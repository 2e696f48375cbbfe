#pragma once
#include "framework/UI/IViewProvider.h"

namespace Tessarin {

struct UIViewProviderFields {
  List<Ref<Aldoran::UI::View>> _views;  // Templates. The first one of each type is used.
};

// Provides view templates that were loaded together with this component, without waiting.
class UIViewProvider final : public Component, public Aldoran::UI::IViewProvider, UIViewProviderFields {
 public:
  Steps LoadViewsAsync(std::vector<Aldoran::UI::ViewType> viewTypes,
                       std::shared_ptr<Aldoran::UI::ViewTemplates> templates) override;
  void UnloadViews(const std::vector<Aldoran::UI::ViewType>&) override {}
};

}  // namespace Tessarin
