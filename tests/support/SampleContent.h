#pragma once
#include "backend/Edition.h"

namespace engine {

// A document of assets/content as the backend delivers it: definitions.Read(sampleDocument).
inline std::string sampleDocument(std::string_view name) {
  static const auto documents = backend::Edition::ofDocuments("assets/content");
  const std::string* text = documents.find(name);
  return text ? *text : throw NotFoundError("there is no sample document '" + std::string(name) + "'");
}

}  // namespace engine
