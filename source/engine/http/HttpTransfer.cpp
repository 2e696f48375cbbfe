#include "engine/http/HttpTransfer.h"

#include <fmt/format.h>

#include "engine/http/Unpack.h"
#include "engine/http/Url.h"

namespace engine {

HttpTransfer::HttpTransfer(std::shared_ptr<HttpExchange> exchange, CURLM* transfers, CookieStore& cookies,
                           KeptConnections& connections, Connection connection)
    : exchange_(std::move(exchange)),
      transfers_(transfers),
      cookies_(cookies),
      connections_(connections),
      handle_(curl_easy_init()) {
  curl_easy_setopt(handle_, CURLOPT_PRIVATE, this);
  curl_easy_setopt(handle_, CURLOPT_NOSIGNAL, 1L);
  prepareRequest();
  prepareConnection(connection);
  prepareHeaders();
  prepareCookies();
  prepareAnswer();
  curl_multi_add_handle(transfers_, handle_);
}

HttpTransfer::~HttpTransfer() {
  // Cleaning up alone would leave the connection to the next request, in the middle of this one's answer.
  curl_multi_remove_handle(transfers_, handle_);
  curl_easy_cleanup(handle_);
  curl_slist_free_all(headers_);
}

void HttpTransfer::prepareRequest() {
  const HttpExchange& request = *exchange_;
  curl_easy_setopt(handle_, CURLOPT_URL, sendableUrl(request.url).c_str());
  // A proxy that the environment names does not reach the programs on this machine.
  const std::string host = urlHost(request.url);
  if (host == "127.0.0.1" || host == "localhost") curl_easy_setopt(handle_, CURLOPT_PROXY, "");
  curl_easy_setopt(handle_, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(handle_, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  // In version 2 servers hand requests back to be sent again, which is refused below.
  curl_easy_setopt(handle_, CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1);
  curl_easy_setopt(handle_, CURLOPT_TIMEOUT, static_cast<long>(request.timeoutSeconds));
  curl_easy_setopt(handle_, CURLOPT_LOW_SPEED_LIMIT, 100L);  // Bytes per second: less comes to no end.
  curl_easy_setopt(handle_, CURLOPT_LOW_SPEED_TIME, static_cast<long>(request.silenceSeconds));

  if (request.method == "HEAD") {
    curl_easy_setopt(handle_, CURLOPT_NOBODY, 1L);
  } else if (request.method == "GET" && request.body.empty()) {
    curl_easy_setopt(handle_, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle_, CURLOPT_MAXREDIRS, 5L);
  } else {
    curl_easy_setopt(handle_, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
    curl_easy_setopt(handle_, CURLOPT_POSTFIELDS, request.body.data());
    curl_easy_setopt(handle_, CURLOPT_CUSTOMREQUEST, request.method.c_str());
  }
}

void HttpTransfer::prepareConnection(Connection connection) {
  connections_.watch(handle_);
  if (connection == Connection::OfItsOwn) {
    curl_easy_setopt(handle_, CURLOPT_FRESH_CONNECT, 1L);
    curl_easy_setopt(handle_, CURLOPT_FORBID_REUSE, 1L);
  }
  // Some servers close a connection after a few idle seconds, and a request that meets that is lost.
  curl_easy_setopt(handle_, CURLOPT_MAXAGE_CONN, 3L);
  if (!exchange_->trustedCertificates.empty()) {
    curl_easy_setopt(handle_, CURLOPT_CAINFO, exchange_->trustedCertificates.c_str());
    curl_easy_setopt(handle_, CURLOPT_CAPATH, nullptr);
  }

  curl_easy_setopt(handle_, CURLOPT_PREREQDATA, this);
  curl_easy_setopt(
      handle_, CURLOPT_PREREQFUNCTION, +[](void* self, char*, char*, int, int localPort) -> int {
        return static_cast<HttpTransfer*>(self)->maySend(localPort) ? CURL_PREREQFUNC_OK
                                                                    : CURL_PREREQFUNC_ABORT;
      });
}

// Called just before the request is sent, and again for each redirect.
bool HttpTransfer::maySend(int localPort) {
  sentAt_ = std::chrono::steady_clock::now();  // It may have waited for its turn.
  const char* scheme = nullptr;
  curl_easy_getinfo(handle_, CURLINFO_SCHEME, &scheme);
  const bool usesTls = scheme && curl_strequal(scheme, "https");
  if (std::exchange(hasUsedTls_, usesTls) && !usesTls) {
    refusal_ = "a redirect leads from https to http";
  } else if (std::exchange(unanswered_, true)) {
    // The library sends a request again when a kept connection turns out to be closed. By then the server may have
    // carried out the first one, a purchase for example.
    refusal_ = "the connection was lost";
  } else {
    hasMetUncleanConnection_ = !connections_.isClean(localPort);
  }
  return !refusal_ && !hasMetUncleanConnection_;
}

std::shared_ptr<HttpExchange> HttpTransfer::takeUnsentExchange() {
  if (!hasMetUncleanConnection_) return nullptr;
  exchange_->answer = {};
  return std::move(exchange_);
}

void HttpTransfer::prepareHeaders() {
  // "Name:" takes away a header that the library would add, "Name;" sends one without a value.
  const auto add = [this](const std::string& line) { headers_ = curl_slist_append(headers_, line.c_str()); };
  for (const auto& [name, value] : exchange_->headers)
    add(value.empty() ? name + ";" : fmt::format("{}: {}", name, value));
  if (!exchange_->headers.find("Content-Type")) add("Content-Type:");
  if (!exchange_->headers.find("Expect")) add("Expect:");
  curl_easy_setopt(handle_, CURLOPT_HTTPHEADER, headers_);
}

void HttpTransfer::prepareCookies() {
  if (exchange_->headers.find("Cookie")) {
    curl_easy_setopt(handle_, CURLOPT_COOKIEFILE, "");  // a store of its own: what comes is still to be kept
  } else {
    cookies_.attach(handle_);
  }
}

void HttpTransfer::prepareAnswer() {
  curl_easy_setopt(handle_, CURLOPT_ERRORBUFFER, error_.data());
  curl_easy_setopt(handle_, CURLOPT_ACCEPT_ENCODING, acceptedEncodings);
  curl_easy_setopt(handle_, CURLOPT_HTTP_CONTENT_DECODING, 0L);  // unpack() does that.

  curl_easy_setopt(handle_, CURLOPT_HEADERDATA, this);
  curl_easy_setopt(
      handle_, CURLOPT_HEADERFUNCTION, +[](char* text, std::size_t, std::size_t size, void* self) {
        static_cast<HttpTransfer*>(self)->receiveHeader({text, size});
        return size;
      });

  curl_easy_setopt(handle_, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(
      handle_, CURLOPT_WRITEFUNCTION, +[](char* part, std::size_t, std::size_t size, void* self) {
        return static_cast<HttpTransfer*>(self)->receiveData({part, size}) ? size : 0;
      });

  curl_easy_setopt(handle_, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(handle_, CURLOPT_XFERINFODATA, this);
  curl_easy_setopt(
      handle_, CURLOPT_XFERINFOFUNCTION,
      +[](void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
        return static_cast<HttpTransfer*>(self)->goesOn(total, now) ? 0 : 1;
      });
}

bool HttpTransfer::goesOn(curl_off_t total, curl_off_t received) {
  constexpr double slowest = 2000;  // Bytes per second.
  exchange_->progress = total > 0 ? static_cast<float>(received) / static_cast<float>(total) : 0;
  const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - sentAt_;
  if (passed > longestSlowExchange.load() && static_cast<double>(received) < slowest * passed.count())
    refusal_ = "the answer takes too long";
  return !refusal_;
}

void HttpTransfer::receiveHeader(std::string_view line) {
  unanswered_ = false;
  Headers& headers = exchange_->answer.headers;
  line = line.substr(0, line.find_last_not_of("\r\n") + 1);
  if (line.empty()) {
    hasWholeHead_ = true;
  } else if (line.starts_with("HTTP/")) {  // not only once: behind a redirect another answer follows
    hasWholeHead_ = false;
    headers.clear();
  } else {
    (void)headers.addLine(line);  // what can't be read is of no use to anybody
  }
}

bool HttpTransfer::receiveData(std::string_view part) {
  std::string& data = exchange_->answer.data;
  if (part.size() > exchange_->largestAnswer - data.size())
    refusal_ = "the answer is too large";
  else
    data += part;
  return !refusal_;
}

std::shared_ptr<HttpExchange> HttpTransfer::finish(CURLcode code) {
  HttpAnswer& answer = exchange_->answer;
  long status = 0;
  curl_easy_getinfo(handle_, CURLINFO_RESPONSE_CODE, &status);
  answer.status = static_cast<int>(status);
  // A connection that ended within the headers is an answer without data to the library.
  if (code == CURLE_OK && !hasWholeHead_) code = CURLE_PARTIAL_FILE;
  if (code == CURLE_OK) {
    exchange_->progress = 1;
    const bool refused = status < 100 || status >= 400;
    answer.result = refused ? HttpResult::ProtocolError : HttpResult::Success;
    if (refused) answer.error = fmt::format("HTTP status {}", status);
    unpack();
  } else {
    const char* libraryError = error_[0] ? error_.data() : curl_easy_strerror(code);
    fail(code == CURLE_WRITE_ERROR && refusal_ ? HttpResult::DataError : HttpResult::ConnectionError,
         refusal_ ? refusal_ : libraryError);
  }
  if (exchange_->headers.find("Cookie")) cookies_.addFrom(handle_);
  return std::move(exchange_);
}

void HttpTransfer::unpack() {
  HttpAnswer& answer = exchange_->answer;
  const std::string* encoding = answer.headers.find("Content-Encoding");
  if (!encoding) return;
  try {
    answer.data = unpackBody(std::move(answer.data), *encoding, exchange_->largestAnswer);
  } catch (const FormatError& error) { fail(HttpResult::DataError, error.what()); }
}

void HttpTransfer::fail(HttpResult result, std::string error) {
  exchange_->answer.result = result;
  exchange_->answer.error = std::move(error);
  exchange_->answer.data.clear();
}

}  // namespace engine
