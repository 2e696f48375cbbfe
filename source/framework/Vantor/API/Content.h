/*
 * Describes two ways to content: GetContent delivers the document itself as Json, GetContentUrl an
 * answer about where to find it.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"

namespace Aldoran::Vantor::API::Content {

struct GetContent {
  static constexpr Endpoint endpoint{Get, "/content/{component}/{version}"};
  using Success = Json;
  struct Path {
    Required<Text> component;
    // Required, so a caller must know the version before asking.
    Required<Text> version;
  } path;
};

struct GetContentUrl {
  static constexpr Endpoint endpoint{Get, "/content/url/{contentId}/{type}"};
  using Success = Models::ContentUrl;
  struct Path {
    Required<Text> contentId;
    Required<Text> type;
  } path;
  struct Query {
    Text secretKey;
  } query;
};

}  // namespace Aldoran::Vantor::API::Content
