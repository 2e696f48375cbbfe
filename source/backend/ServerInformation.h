/*
 * Declares the handlers for public information, which the constructor registers with the backend
 * and which therefore need no other caller.
 */
#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Me.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/API/Version.h"

namespace backend {

// Public information: the server's version and time, and the available content.
class ServerInformation {
 public:
  explicit ServerInformation(Backend& backend);

 private:
  Models::Version giveVersion(const API::Version::GetVersion& asked, Call& call);
  Models::Time giveTime(const API::Utils::Now& asked, Call& call);
  Models::AvailableContentVersions listContent(const API::Utils::GetAllAvailableVersions& asked, Call& call);
  Models::LatestContentVersion findContent(const API::Utils::GetLatestSupportedVersion& asked, Call& call);

  // Belongs to the backend, which must outlive this object. The handlers change nothing in it.
  const Documents& documents_;
};

}  // namespace backend
