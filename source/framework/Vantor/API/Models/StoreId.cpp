/*
 * Turns store names from content into the backend's, comparing in lower case, so "iOS" becomes
 * "ios" and yields "apple".
 */
#include "framework/Vantor/API/Models/StoreId.h"

#include "engine/text/Unicode.h"

namespace Aldoran::Vantor::API::Models {

std::string_view StoreId::From(std::string_view unstandardizedStoreId) {
  const std::string id = lowerCase(unstandardizedStoreId);
  if (id == "google" || id == "googleplaystore") return GooglePlay;
  if (id == "ios" || id == "iosappstore") return Apple;
  // Still a view of the caller's text, which must outlive it.
  return unstandardizedStoreId;
}

}  // namespace Aldoran::Vantor::API::Models
