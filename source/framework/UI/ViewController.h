#pragma once
#include "framework/UI/View.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Aldoran::UI {

// Knows one view of each type: creates, opens, closes and destroys them. Containers give one.
class ViewController final : public Service {
 public:
  View* FindView(const ViewType& viewType) const;
  View* Open(const ViewType& viewType, const Args& args = {});  // null when there is none, or it refuses
  void Close(View* view, const Args& args = {});
  template <class T>
  T* FindView() const {
    return dynamic_cast<T*>(FindView(ViewType::Of<T>()));
  }
  template <class T>
  T* Open(const Args& args = {}) {
    return dynamic_cast<T*>(Open(ViewType::Of<T>(), args));
  }
  std::vector<View*> GetViews() const;

  Analytics::IAnalyticsDispatcher* GetAnalyticsDispatcher() const;
  void SetAnalyticsDispatcher(std::shared_ptr<Analytics::IAnalyticsDispatcher> dispatcher);
};

}  // namespace Aldoran::UI
