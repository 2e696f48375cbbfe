#pragma once
#include "engine/tasks/Service.h"
#include "framework/AppReview/IAppReviewer.h"
#include "framework/IDisposable.h"

namespace Aldoran::AppReview {

// Over the phone's own prompt.
class AndroidAppReviewer final : public Service, public IAppReviewer, public IDisposable {
 public:
  void Initialize(std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;  // Shows nothing any more, and forgets who listens.

  Steps Fetch() override;
  Steps Launch() override;

 private:
  void SendError(const std::exception_ptr& error);

  std::shared_ptr<IAldoranLogger> _logger;
  std::string _ticket;  // The shop's permission.
  bool _isInitialized = false;
};

}  // namespace Aldoran::AppReview
