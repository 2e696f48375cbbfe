#pragma once
#include "framework/UI/View.h"

// Where a ViewController gets the templates of its views.
namespace Aldoran::UI {

using ViewTemplates = std::vector<Ref<View>>;

class IViewProvider {
 public:
  virtual ~IViewProvider() = default;

  // The templates come with one empty entry for each type. That of a type which it can't deliver stays empty.
  virtual Steps LoadViewsAsync(std::vector<ViewType> viewTypes, std::shared_ptr<ViewTemplates> templates) = 0;
  virtual void UnloadViews(const std::vector<ViewType>& viewTypes) = 0;
};

// Of the views that are never disposed.
class IPersistentViewProvider {
 public:
  virtual ~IPersistentViewProvider() = default;
  virtual ViewTemplates GetPersistentViews() const = 0;
};

}  // namespace Aldoran::UI
