#pragma once
#include "framework/UI/View.h"

// Loads the templates from which a ViewController creates its views.
namespace Aldoran::UI {

using ViewTemplates = std::vector<Ref<View>>;

class IViewProvider {
 public:
  virtual ~IViewProvider() = default;

  // `templates` has an empty entry for each type. The entry of a type that can't be loaded stays empty.
  virtual Steps LoadViewsAsync(std::vector<ViewType> viewTypes, std::shared_ptr<ViewTemplates> templates) = 0;
  virtual void UnloadViews(const std::vector<ViewType>& viewTypes) = 0;
};

// Provides the views that are never disposed.
class IPersistentViewProvider {
 public:
  virtual ~IPersistentViewProvider() = default;
  virtual ViewTemplates GetPersistentViews() const = 0;
};

}  // namespace Aldoran::UI
