#pragma once

namespace engine {

// Escapes everything but ASCII letters, digits and "-._~" ("/" becomes "%2F"), so that the text can be a part
// of a path or a query.
std::string escapeUrl(std::string_view text);
// The reverse: "a%20b" becomes "a b". A "%" without two hexadecimal digits behind it stays.
std::string unescapeUrl(std::string_view text);

// Returns the pairs of a query such as "keys=a%2Cb&page=2", unescaped and in order. A name without "=" has an
// empty value.
std::vector<std::pair<std::string, std::string>> queryValues(std::string_view query);

// Escapes spaces and letters beyond ASCII, so that the URL can be sent; what is escaped already stays.
// Returns an empty text when it is no full URL.
std::string sendableUrl(const std::string& url);

// Returns the host of the URL, or an empty text.
std::string urlHost(const std::string& url);
// Returns the path of the URL without the query, or an empty text.
std::string urlPath(const std::string& url);

}  // namespace engine
