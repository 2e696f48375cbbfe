/*
 * Keeps cookies in a share handle of the library, so that attached transfers read and write one
 * common set. A second handle, attached like them, is the way in for listing, adding and deleting.
 * Cookies pass through here as the library's text lines.
 */
#include "engine/http/CookieStore.h"

namespace engine {
namespace {

// Returns one line for each cookie, with tabs between its fields. The first field names the host, or ".host"
// when the cookie also belongs to the hosts below it.
std::vector<std::string> cookiesOf(CURL* transfer) {
  std::vector<std::string> lines;
  curl_slist* list = nullptr;
  curl_easy_getinfo(transfer, CURLINFO_COOKIELIST, &list);
  for (const curl_slist* one = list; one; one = one->next) lines.emplace_back(one->data);
  curl_slist_free_all(list);
  return lines;
}

// For the domain ".example.com" the last 12 characters of the dotted host are compared. So
// "a.example.com" and "example.com" both match, while "badexample.com" does not.
bool isSentTo(const std::string& host, std::string_view cookie) {
  // The library puts this mark before the domain of a cookie that is hidden from scripts.
  constexpr std::string_view httpOnly = "#HttpOnly_";
  if (cookie.starts_with(httpOnly)) cookie.remove_prefix(httpOnly.size());
  const std::string domain(cookie.substr(0, cookie.find('\t')));
  if (!domain.starts_with('.')) return curl_strequal(host.c_str(), domain.c_str());
  const std::string dotted = "." + host;
  return dotted.size() >= domain.size() &&
         curl_strequal(dotted.c_str() + dotted.size() - domain.size(), domain.c_str());
}

}  // namespace

CookieStore::CookieStore() : cookies_(curl_share_init()), access_(curl_easy_init()) {
  curl_share_setopt(cookies_, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
  attach(access_);
}

CookieStore::~CookieStore() {
  // The share can't be cleaned up while a handle still uses it.
  curl_easy_cleanup(access_);
  curl_share_cleanup(cookies_);
}

void CookieStore::attach(CURL* transfer) {
  curl_easy_setopt(transfer, CURLOPT_SHARE, cookies_);
  curl_easy_setopt(transfer, CURLOPT_COOKIEFILE, "");
}

void CookieStore::addFrom(CURL* transfer) {
  for (const std::string& cookie : cookiesOf(transfer))
    curl_easy_setopt(access_, CURLOPT_COOKIELIST, cookie.c_str());
}

void CookieStore::forget(const std::string& host) {
  const std::vector<std::string> cookies = cookiesOf(access_);
  // This empties the store, so the lines had to be read before.
  curl_easy_setopt(access_, CURLOPT_COOKIELIST, "ALL");
  for (const std::string& cookie : cookies) {
    if (!isSentTo(host, cookie)) curl_easy_setopt(access_, CURLOPT_COOKIELIST, cookie.c_str());
  }
}

}  // namespace engine
