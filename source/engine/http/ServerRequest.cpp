/*
 * Cuts one HTTP/1 request off the front of the bytes a client has sent. takeRequest() looks for
 * the blank line that ends the head, reads the request line and headers before it, and then checks
 * whether the whole body is there. Until it is, the buffer stays untouched, so the head is read
 * anew on the next call.
 */
#include "engine/http/ServerRequest.h"

#include <charconv>

namespace engine {
namespace {

constexpr std::size_t largestHead = 64 << 10;

// Removes and returns everything before the separator, or the whole text when there is none.
std::string_view takeUntil(std::string_view& text, std::string_view separator) {
  const std::size_t end = text.find(separator);
  std::string_view first = text.substr(0, end);
  text.remove_prefix(end == text.npos ? text.size() : end + separator.size());
  return first;
}

void readRequestLine(std::string_view line, ServerRequest& request) {
  const std::string_view method = takeUntil(line, " ");
  std::string_view target = takeUntil(line, " ");
  if (!isHttpToken(method) || !target.starts_with('/') || !line.starts_with("HTTP/1.")) {
    throw RefusedRequest(400, "this is no HTTP/1 request line");
  }
  request.method = method;
  request.path = takeUntil(target, "?");
  request.query = target;
  // Only the version is left in the line by now: "GET /a?b=1 HTTP/1.1" has given the path "/a" and
  // the query "b=1".
  request.keepAlive = line != "HTTP/1.0";
}

void readHeaders(std::string_view lines, ServerRequest& request) {
  while (!lines.empty()) {
    if (!request.headers.addLine(takeUntil(lines, "\r\n"))) throw RefusedRequest(400, "this is no header");
  }
  const std::string* connection = request.headers.find("Connection");
  if (connection && *connection == "close") request.keepAlive = false;
}

std::size_t bodySize(const Headers& headers) {
  if (headers.find("Transfer-Encoding")) throw RefusedRequest(411, "a body needs a Content-Length");
  const std::string* text = headers.find("Content-Length");
  if (!text) return 0;
  std::size_t size = 0;
  const auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), size);
  // The number must fill the whole text: "12x" stops at the "x" and is refused, as are an empty
  // text and a number too large for size_t.
  if (error != std::errc() || end != text->data() + text->size()) {
    throw RefusedRequest(400, "the Content-Length is no number");
  }
  return size;
}

}  // namespace

std::optional<ServerRequest> takeRequest(std::string& received, std::size_t largestBody) {
  constexpr std::string_view endOfHead = "\r\n\r\n";
  const std::size_t headSize = received.find(endOfHead);
  // Without a blank line headSize is npos, so the minimum is what has arrived so far. A head that
  // never ends is thus refused too, once the buffer exceeds 64 KB.
  if (std::min(headSize, received.size()) > largestHead)
    throw RefusedRequest(431, "the headers are too long");
  if (headSize == received.npos) return std::nullopt;

  ServerRequest request;
  std::string_view head = std::string_view(received).substr(0, headSize);
  readRequestLine(takeUntil(head, "\r\n"), request);
  readHeaders(head, request);

  const std::size_t size = bodySize(request.headers), bodyStart = headSize + endOfHead.size();
  if (size > largestBody) throw RefusedRequest(413, "the body is too long");
  if (received.size() - bodyStart < size) return std::nullopt;
  request.body = received.substr(bodyStart, size);
  // Bytes behind the body belong to the next request and stay in the buffer.
  received.erase(0, bodyStart + size);
  return request;
}

}  // namespace engine
