/*
 * Reads the operations from the README's table and matches recorded requests against them with a
 * single regular expression, both built once on first use.
 */
#include "support/AskedOperations.h"

#include <regex>

#include "engine/device/Files.h"

namespace Tessarin {

// The local advert network tells the local backend by it who has watched an advert. The game never asks it.
constexpr std::string_view kAdvertNetwork = "POST /standIn/";

const std::set<std::string>& askedOperations() {
  static const std::set<std::string> operations = [] {
    std::string text = Files::read("source/backend/README.md");
    // Text before the table's separator row is dropped, so operations quoted there don't count.
    text.erase(0, text.find("| --- |"));
    const std::regex entry("`([A-Z]+ /[^`]*)`");
    std::set<std::string> found;
    for (std::sregex_iterator each(text.begin(), text.end(), entry), end; each != end; ++each)
      found.insert((*each)[1]);
    return found;
  }();
  return operations;
}

std::set<std::string> unlistedRequests(const std::vector<ServerRequest>& requests) {
  static const std::regex listed = [] {
    std::string patterns;
    for (const std::string& operation : askedOperations()) patterns += operation + '|';
    // A placeholder stands for one path segment: "GET /config/{keyName}" becomes "GET
    // /config/[^/]*", which accepts "GET /config/a" but not "GET /config/a/b".
    return std::regex(std::regex_replace(patterns, std::regex("\\{\\w+\\}"), "[^/]*"));
  }();
  std::set<std::string> asked;
  for (const ServerRequest& request : requests) asked.insert(request.method + ' ' + request.path);
  std::erase_if(asked, [](const std::string& request) {
    return std::regex_match(request, listed) || request.starts_with(kAdvertNetwork);
  });
  return asked;
}

}  // namespace Tessarin
