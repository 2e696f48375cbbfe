#pragma once
#include "framework/Vantor/Content/IContentUpdateController.h"

namespace Tessarin {

// Chooses the latest content that was made for this version of the application. For example, among 1.4.2.9,
// 1.4.2.10, 1.4.20.1 and 1.5.0.1, the application 1.4.2 chooses 1.4.2.10.
class ContentUpdateController final : public Service,
                                      public Aldoran::Vantor::Content::IContentUpdateController {
 public:
  using SegmentationRouteType = Aldoran::Vantor::Content::SegmentationRouteType;
  using Version = Aldoran::Vantor::Content::Version;

  Text GetBaseContentVersion() const override { return nullptr; }
  std::optional<Version> SelectLatestContentVersion(const std::optional<Version>& current,
                                                    const Map<Version>& available) const override;
  std::optional<bool> IsContentVersionValid(const Version& version) const override;
  List<Text> GetRequiredContentTypes() const override;
  void CheckDocument(std::string_view contentType, std::string_view text) const override;
  Task<SegmentationRouteType> FetchSegmentationRouteAsync(
      std::shared_ptr<Aldoran::Vantor::Core::VantorCore> core) override;
};

}  // namespace Tessarin
