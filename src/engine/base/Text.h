#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Texts and numbers, the same whatever language the machine speaks: a point before the decimals, no groups.

std::string ToText(int value);
std::string ToText(long long value);
std::string ToText(double value);  // the shortest that reads back as the same number
std::string ToText(float value);
std::string ToText(bool value);  // "true", "false"

// So many decimals; halves are rounded away from zero.
std::string ToFixed(double value, int decimals);
// Halves go to the even neighbour.
double RoundEven(double value, int decimals = 0);

// Nothing if the whole text, but for blanks around it, isn't a number.
std::optional<int> ParseInt(std::string_view text);
std::optional<long long> ParseLong(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string Trim(std::string_view text);
std::string ToLower(std::string_view text);  // only the letters A to Z
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// "{0}", "{1}" .. stand for the arguments.
std::string Fill(std::string_view pattern, const std::vector<std::string>& arguments);

// Signs of a UTF-8 text, as code points; what isn't valid reads as U+FFFD.
std::u32string ToSigns(std::string_view text);
char32_t NextSign(std::string_view text, std::size_t& at);  // and goes on behind it
std::string FromSigns(std::u32string_view signs);
std::size_t SignCount(std::string_view text);
