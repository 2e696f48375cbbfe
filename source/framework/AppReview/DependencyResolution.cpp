/*
 * Sets up IAppReviewer for dependency injection: a configuration step ranks the fallback, and a
 * handler prepares AndroidAppReviewer with its logger. The instantiations at the end name these
 * parts to the reflection templates.
 */
#include "engine/reflection/Class.h"
#include "framework/AppReview/AndroidAppReviewer.h"
#include "framework/AppReview/InvalidAppReviewer.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"

namespace Aldoran::AppReview {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    // The negative weight ranks the reviewer that never prompts behind implementations of higher
    // weight.
    TypeAttributes::PriorityWeight.Set<IAppReviewer, InvalidAppReviewer>(-1);
  }

  class AndroidAppReviewerResolutionHandler : public DefaultResolutionHandler<AndroidAppReviewer> {
    void ResolveDependencies(Container&, const std::string&, AndroidAppReviewer& reviewer) override {
      // Launch() shows nothing until Initialize() has run, and SendError() needs the logger that
      // it stores.
      reviewer.Initialize(GetLoggerInstance("App Review"));
    }
  };
};

}  // namespace Aldoran::AppReview

template struct reflect::Function<&Aldoran::AppReview::DependencyResolution::ConfigureDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<Aldoran::AppReview::DependencyResolution::AndroidAppReviewerResolutionHandler>;
template struct reflect::Class<Aldoran::AppReview::AndroidAppReviewer>;
template struct reflect::Class<Aldoran::AppReview::InvalidAppReviewer>;
