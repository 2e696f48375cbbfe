#include "backend/ServerInformation.h"

namespace backend {

ServerInformation::ServerInformation(Backend& backend) : contentVersion_(backend.documents().version()) {
  backend.answer(this, &ServerInformation::giveVersion);
  backend.answer(this, &ServerInformation::giveTime);
  backend.answer(this, &ServerInformation::listContent);
  backend.answer(this, &ServerInformation::findContent);
}

Models::Version ServerInformation::giveVersion(const API::Version::GetVersion&, Call&) {
  return {"local stand-in"};
}

Models::Time ServerInformation::giveTime(const API::Utils::Now& asked, Call& call) {
  const auto seconds = static_cast<std::int64_t>(call.time.toUnixSeconds());
  return {asked.query.formatted.value_or(false) ? call.time.toIso() : std::to_string(seconds)};
}

Models::AvailableContentVersions ServerInformation::listContent(const API::Utils::GetAllAvailableVersions&,
                                                                Call&) {
  const std::string id = contentVersion_.substr(0, contentVersion_.rfind('-'));
  return {Map<Json>{{id, contentVersion_}}};
}

Models::LatestContentVersion ServerInformation::findContent(
    const API::Utils::GetLatestSupportedVersion& asked, Call&) {
  if (!contentVersion_.starts_with(asked.path.version.view())) return {};
  return {contentVersion_};
}

}  // namespace backend
