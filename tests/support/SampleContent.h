#pragma once
#include "backend/Edition.h"

namespace engine {

// Returns a document of assets/content in the form in which the backend sends it:
// definitions.Read(sampleDocument).
inline std::string sampleDocument(std::string_view name) {
  static const auto documents = backend::Edition::ofDocuments("assets/content");
  const std::string* text = documents.find(name);
  return text ? *text : throw NotFoundError("there is no sample document '" + std::string(name) + "'");
}

}  // namespace engine
