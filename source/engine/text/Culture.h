#pragma once

namespace engine {

// How one language and country write numbers and dates. The table of all stands in Culture.cpp: our own, so
// that every machine writes the same.
struct Culture {
  std::string_view name;         // "en-US"
  std::string_view englishName;  // "French (France)"
  std::string_view nativeName;   // "français (France)"

  std::string_view decimalPoint = ".";
  std::string_view groupSeparator = ",";
  std::array<int, 2> groupSizes = {3, 3};  // The group beside the decimal point, and each further one.
  std::string_view percent = "#%";         // # is the number

  // Patterns as in Format.h. A short date has no blank: screens cut a date and time there to get the date.
  std::string_view shortDate, longDate, shortTime, longTime;
  std::string_view dateSeparator = "/";

  std::array<std::string_view, 12> months;  // As they stand beside a day: "5 мая".
  std::array<std::string_view, 12> shortMonths;
  std::array<std::string_view, 7> days;  // Sunday first
  std::array<std::string_view, 7> shortDays;
  std::array<std::string_view, 2> dayHalves = {"AM", "PM"};

  bool hasDottedCapitalI = false;  // Turkish: i İ, ı I
};

// For texts that a program reads again. Its name is empty.
extern const Culture invariantCulture;

// By name, in any letter case; none when we have no such culture.
const Culture* findCulture(std::string_view name);

// For a device's language: that culture, else the first one of the same language, else the invariant one.
const Culture& nearestCulture(std::string_view name);

// The device's culture, in which everything is written that names no other. The host sets it at the start;
// the player's choice of a language doesn't change it. Until then it is the invariant one.
const Culture& currentCulture();
void setCurrentCulture(const Culture& culture);

}  // namespace engine
