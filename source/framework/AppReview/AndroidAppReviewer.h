#pragma once
#include "engine/tasks/Service.h"
#include "framework/AppReview/IAppReviewer.h"
#include "framework/IDisposable.h"

namespace Aldoran::AppReview {

// Uses the phone's own prompt.
class AndroidAppReviewer final : public Service, public IAppReviewer, public IDisposable {
 public:
  void Initialize(std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;  // From then on it shows nothing and has no listeners.

  Steps Fetch() override;
  Steps Launch() override;

 private:
  void SendError(const std::exception_ptr& error);

  std::shared_ptr<IAldoranLogger> _logger;
  std::string _ticket;  // The permission of the phone's store.
  bool _isInitialized = false;
};

}  // namespace Aldoran::AppReview
