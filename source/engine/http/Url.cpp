/*
 * Wraps libcurl's URL functions for use with std::string. The library allocates the texts it
 * returns, so each is held by a LibraryText, which frees it once it has been copied. The three
 * functions at the end parse the URL anew on each call and return one part of it, or an empty text
 * when that fails.
 */
#include "engine/http/Url.h"

#include <curl/curl.h>

namespace engine {
namespace {

struct FreeText {
  void operator()(char* text) const { curl_free(text); }
};
using LibraryText = std::unique_ptr<char, FreeText>;

std::string urlPart(const std::string& url, CURLUPart part) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
  char* text = nullptr;
  if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), CURLU_URLENCODE) != CURLUE_OK) return {};
  if (curl_url_get(parsed.get(), part, &text, 0) != CURLUE_OK) return {};
  return LibraryText(text).get();
}

}  // namespace

std::string escapeUrl(std::string_view text) {
  if (text.empty()) return {};  // the library would take a size of 0 for "look for the end yourself"
  return LibraryText(curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()))).get();
}

std::string unescapeUrl(std::string_view text) {
  if (text.empty()) return {};  // as above
  int size = 0;
  const LibraryText plain(curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &size));
  // The size comes from the library because the plain text may contain a zero byte, from "%00".
  return {plain.get(), static_cast<std::size_t>(size)};
}

std::vector<std::pair<std::string, std::string>> queryValues(std::string_view query) {
  std::vector<std::pair<std::string, std::string>> values;
  while (!query.empty()) {
    const std::string_view pair = query.substr(0, query.find('&'));
    // The last pair has no "&" behind it: for "page=2" the minimum removes 6 characters, not 7.
    query.remove_prefix(std::min(pair.size() + 1, query.size()));
    const std::string_view name = pair.substr(0, pair.find('='));
    if (pair.empty()) continue;
    // Only the first "=" separates, so "a=b=c" gives the name "a" and the value "b=c".
    values.emplace_back(unescapeUrl(name), unescapeUrl(pair.substr(std::min(name.size() + 1, pair.size()))));
  }
  return values;
}

std::string sendableUrl(const std::string& url) { return urlPart(url, CURLUPART_URL); }
std::string urlHost(const std::string& url) { return urlPart(url, CURLUPART_HOST); }
std::string urlPath(const std::string& url) { return urlPart(url, CURLUPART_PATH); }

}  // namespace engine
