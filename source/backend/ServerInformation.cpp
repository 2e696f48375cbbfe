/*
 * Answers questions about the server itself, without reading or changing a player's records. The
 * content versions come from the documents, and their names carry a prefix by which clients look
 * for them.
 */
#include "backend/ServerInformation.h"

namespace backend {

ServerInformation::ServerInformation(Backend& backend) : documents_(backend.documents()) {
  backend.answer(this, &ServerInformation::giveVersion);
  backend.answer(this, &ServerInformation::giveTime);
  backend.answer(this, &ServerInformation::listContent);
  backend.answer(this, &ServerInformation::findContent);
}

Models::Version ServerInformation::giveVersion(const API::Version::GetVersion&, Call&) {
  return {"local stand-in"};
}

// Gives ISO text if the client asks for it, otherwise the Unix seconds as a string.
Models::Time ServerInformation::giveTime(const API::Utils::Now& asked, Call& call) {
  return {asked.query.formatted.value_or(false) ? call.time.toIso() : std::to_string(call.seconds())};
}

Models::AvailableContentVersions ServerInformation::listContent(const API::Utils::GetAllAvailableVersions&,
                                                                Call&) {
  Map<Json> versions;
  // The key is the name up to its last hyphen, so "1.2-abc" is listed under "1.2". Of several
  // versions with the same key, the last one stays.
  for (const std::string& version : documents_.versions())
    versions[version.substr(0, version.rfind('-'))] = version;
  return {versions};
}

Models::LatestContentVersion ServerInformation::findContent(
    const API::Utils::GetLatestSupportedVersion& asked, Call&) {
  Models::LatestContentVersion latest;
  // The loop doesn't stop at a match, so the last version with the prefix wins.
  for (const std::string& version : documents_.versions())
    if (version.starts_with(asked.path.version.view())) latest.latestSupportedVersion = version;
  return latest;
}

}  // namespace backend
