#pragma once

namespace engine {

// The encodings that unpackBody() knows, for a request's "Accept-Encoding".
inline constexpr const char* acceptedEncodings = "gzip, deflate";

// The body of an answer with this "Content-Encoding". Throws FormatError when the encoding is unknown, the stream is
// damaged or cut, or it unpacks to more than the given number of bytes. libcurl would take a cut one as whole.
std::string unpackBody(std::string body, std::string_view encoding, std::size_t largestSize);

}  // namespace engine
