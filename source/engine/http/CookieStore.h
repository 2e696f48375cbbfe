#pragma once
#include <curl/curl.h>

namespace engine {

// The cookies of all requests. Belongs to the network thread.
class CookieStore {
 public:
  CookieStore();
  ~CookieStore();
  CookieStore(const CookieStore&) = delete;
  CookieStore& operator=(const CookieStore&) = delete;

  // Makes the transfer send the stored cookies and store those that it receives.
  void attach(CURL* transfer);
  void addFrom(CURL* transfer);  // Takes over the new cookies of a transfer that has a store of its own.
  void forget(const std::string& host);

 private:
  CURLSH* cookies_;
  CURL* access_;  // Never sends anything: the library reads and writes cookies only through a transfer.
};

}  // namespace engine
