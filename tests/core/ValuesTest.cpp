/*
 * Pins the exact results of the small helpers for time spans and Unix times, number and text
 * formatting, vectors and colors as text, bounds, enums, lenient parsing, logging and number
 * ranges. Most tests are lists of inputs with the wanted output, and many of the inputs are edge
 * cases: negative, empty, damaged or just past a limit. Prize and Span() serve the enum and
 * countdown tests. The time zone and the log listener belong to the whole process, so the tests
 * that set them affect what runs after them unless they put them back.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/Range.h"
#include "core/Utils.h"
#include "core/extensions/BoundsExtensions.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/TextExtensions.h"
#include "core/serialization/JSONHelper.h"
#include "engine/base/Log.h"
#include "engine/ui/RectTransform.h"

using namespace qvt::core::extensions;
using testing::ElementsAre;

namespace {

// The values are single bits, so sums are combinations: 5 is Coins and Part, and 3 is Coins and
// Bike, which has no name of its own.
enum class Prize { None = 0, Coins = 1, Bike = 2, Part = 4 };

// The parts are simply added up, so they may be negative or beyond their usual range: Span(0, -2,
// 0, 0) is -7200 seconds.
TimeSpan Span(int days, int hours, int minutes, double seconds) {
    return TimeSpan::Seconds(days * 86400.0 + hours * 3600 + minutes * 60 + seconds);
}

}  // namespace

TEST(DateTimeExtensions, WriteCountdowns) {
    // The clock counts all hours, so 4 days and 4 hours are 100:00:00, and seconds are cut, not
    // rounded: 59.9 shows as 59. The pretty form has the two biggest units and the brief form the
    // biggest one. A month is 30 days: 75 days are 2 months and 15 days, hence "2m 2w". The letter
    // m thus means minutes or months, depending on the unit beside it.
    const struct {
        TimeSpan span;
        const char *clock, *withDays, *pretty, *brief;
    } cases[] = {
        {Span(1, 2, 3, 4), "26:03:04", "01:02:03:04", "1d 2h", "1d"},
        {Span(0, 0, 0, 0), "00:00:00", "00:00:00", "0s", "0s"},
        {Span(0, 0, 59, 59.9), "00:59:59", "00:59:59", "59m 59s", "59m"},
        {Span(0, 5, 30, 0), "05:30:00", "05:30:00", "5h 30m", "5h"},
        {Span(4, 4, 0, 0), "100:00:00", "04:04:00:00", "4d 4h", "4d"},
        {Span(7, 0, 0, 0), "168:00:00", "07:00:00:00", "1w 0d", "1w"},
        {Span(29, 0, 0, 0), "696:00:00", "29:00:00:00", "4w 1d", "4w"},
        {Span(30, 0, 0, 0), "720:00:00", "30:00:00:00", "1m 0w", "1m"},
        {Span(75, 0, 0, 0), "1800:00:00", "75:00:00:00", "2m 2w", "2m"},
        {Span(0, 0, 0, -15), "00:00:-15", "00:00:-15", "-15s", "-15s"},
    };
    for (const auto& wanted : cases) {
        EXPECT_EQ(DateTimeExtensions::ToShortTimeString(wanted.span), wanted.clock);
        EXPECT_EQ(DateTimeExtensions::ToShortTimeStringWithDays(wanted.span), wanted.withDays);
        EXPECT_EQ(DateTimeExtensions::ToPrettyTimeString(wanted.span, false), wanted.pretty);
        EXPECT_EQ(DateTimeExtensions::ToPrettyTimeString(wanted.span, true), wanted.brief);
    }
    EXPECT_EQ(DateTimeExtensions::ToPrettyTimeString(Span(0, -2, 0, 0), false), "0s");
    EXPECT_EQ(DateTimeExtensions::ZeroPaddedInteger(-5, 3), "0-5");

    // Starts at 9 to show that the value is overwritten even when the call returns false, as it
    // does for half a second.
    int value = 9;
    DateTimeComponent component;
    EXPECT_TRUE(DateTimeExtensions::GetBiggestComponent(Span(0, 3, 10, 0), value, component));
    EXPECT_EQ(std::pair(value, component), std::pair(3, DateTimeComponent::Hour));
    EXPECT_FALSE(DateTimeExtensions::GetBiggestComponent(Span(0, 0, 0, 0.5), value, component));
    EXPECT_EQ(std::pair(value, component), std::pair(0, DateTimeComponent::None));
}

TEST(DateTimeExtensions, UnixTimesTakeUnmarkedDatesAsLocal) {
    // EST5 is a zone five hours behind UTC without daylight saving, so the result depends neither
    // on the machine nor on the season. tzset() makes the C library take up the change.
    setenv("TZ", "EST5", 1);
    tzset();
    DateTime date(1970, 1, 2);
    EXPECT_EQ(DateTimeExtensions::ToUnixTimestamp(date.As(DateKind::Utc)), 86400);
    // A date without a kind is local: midnight in this zone is 05:00 in UTC, so 18000 seconds are
    // added to the 86400.
    EXPECT_EQ(DateTimeExtensions::ToUnixTimestamp(date), 86400 + 5 * 3600);
    DateTime halfSecondBefore = DateTimeExtensions::FromUnixTimestamp(0) - TimeSpan::Seconds(0.5);
    // Fractions are cut towards zero; rounding down would give -1.
    EXPECT_EQ(DateTimeExtensions::ToUnixTimestamp(halfSecondBefore), 0);
    EXPECT_EQ(DateTimeExtensions::FromUnixTimestamp(-1).Format(), "12/31/1969 23:59:59");
    // Seconds beyond what a DateTime can hold stop at its last year or its first moment instead of
    // overflowing.
    EXPECT_EQ(DateTimeExtensions::FromUnixTimestamp(std::numeric_limits<std::int64_t>::max()).Year(), 9999);
    EXPECT_EQ(DateTimeExtensions::FromUnixTimestamp(std::numeric_limits<std::int64_t>::min()), DateTime());
}

TEST(TextExtensions, GroupAndCutWithoutBreakingSigns) {
    EXPECT_EQ(NumberExtensions::PrettyString(9999), "9999");
    EXPECT_EQ(NumberExtensions::PrettyString(10000), "10,000");
    EXPECT_EQ(NumberExtensions::PrettyString(1000005), "1,000,005");
    // The second argument is the smallest number that gets grouped; without it 9999 stays plain
    // and 10000 doesn't. A negative number lies below that limit and is left as it is.
    EXPECT_EQ(NumberExtensions::PrettyString(1000, 1000), "1,000");
    EXPECT_EQ(NumberExtensions::PrettyString(-5000, 1000), "-5000");
    // Counts signs, not bytes: "Zü" is two signs in three bytes, and a cut after two bytes would
    // split the ü.
    EXPECT_EQ(StringExtensions::TruncateLongString("Zürich", 2), "Zü");
    EXPECT_EQ(StringExtensions::TruncateLongString("abc", 10), "abc");
    EXPECT_EQ(RandomExtensions::HoursToDays(-47), -1);
}

TEST(JSONHelper, WritesWhatItReads) {
    EXPECT_EQ(JSONHelper::Vector2ToJSONString({1.5f, -0.25f}), "1.50,-0.25");
    EXPECT_EQ(JSONHelper::Vector3ToJSONStringPrec({0.123456f, 2, 3.456f}), "0.12346,2.00000,3.46");
    EXPECT_EQ(JSONHelper::Color32ToJSONString(Color{1, 0, 0}), "255,0,0,255");
    EXPECT_EQ(JSONHelper::ColorToHex(Color{1, 0, 0, 0.5f}), "FF0000");
    EXPECT_EQ(JSONHelper::IntArrayToCSVString({1, -2, 3}), "1,-2,3");
    EXPECT_EQ(JSONHelper::IntArrayToCSVString({}), "");
    EXPECT_EQ(JSONHelper::DoubleArrayToCSVString({0.1, 1e15, 0.00001, 123456}), "0.1,1E+15,1E-05,123456");

    // Spaces and exponents are fine and a surplus fourth number is ignored. A missing, empty or
    // unreadable one gives the fallback, as the damaged texts below show.
    EXPECT_EQ(JSONHelper::Vector3FromJSONString("1, 2 ,3e1,4"), vec3(1, 2, 30));
    EXPECT_EQ(JSONHelper::Vector2FromJSONString("1,2,3"), vec2(1, 2));
    // The text has the order x, y, z, w, while the quat constructor takes w first.
    EXPECT_EQ(JSONHelper::QuaternionFromJSONString("0.1,0.2,0.3,0.9"), quat(0.9f, 0.1f, 0.2f, 0.3f));
    EXPECT_EQ(JSONHelper::Color32FromJSONString("255,128,0,255"), Color::Bytes(255, 128, 0));
    EXPECT_EQ(JSONHelper::HexToColor("ff000080"), Color::Bytes(255, 0, 0));
    for (const char* damaged : {"", "1,2", "1,,3", "1,2,x", "1;2;3"})
        EXPECT_EQ(JSONHelper::Vector3FromJSONString(damaged, {7, 8, 9}), vec3(7, 8, 9)) << damaged;
    EXPECT_EQ(JSONHelper::QuaternionFromJSONString("1,2,3"), quat(1, 0, 0, 0));
}

TEST(BoundsExtensions, TellHowFarABoxSticksOut) {
    Bounds container{vec3(-1), vec3(1)};
    // The moved box spans 0 to 2 in x against -1 to 1: it stands out by 1 on one side and has 1 to
    // spare on the other, which gives 1 and -1. Nothing changed in y, so both of its numbers are
    // 0.
    EXPECT_THAT(BoundsExtensions::DeltaWithin(BoundsExtensions::Move(container, vec2(1, 0)), container),
                ElementsAre(-1, 0, 1, 0));
    EXPECT_TRUE(BoundsExtensions::FullyWithin(container, container));
    // Depth counts too, although DeltaWithin() reports nothing about it.
    EXPECT_FALSE(BoundsExtensions::FullyWithin(container, BoundsExtensions::Move(container, vec3(0, 0, 5))));

    auto& view = SceneObject::Create("view").Add<RectTransform>();
    view.SetSize({10, 10});
    // With the view turned by 90 degrees, a box along the world's axes would be 2 wide. Both
    // results must be 4, so they are measured in turned coordinates, and the rotation's rounding
    // is why they are compared with a tolerance.
    view.Object().SetLocalEuler({0, 0, 90});
    auto& item = SceneObject::Create("item", &view.Object()).Add<RectTransform>();
    item.SetSize({4, 2});
    item.Position = {1, 0};
    Bounds own = BoundsExtensions::TryGetBounds(item);
    Bounds inView = BoundsExtensions::TryGetBoundsRelative(item, view);
    EXPECT_NEAR(own.Size().x, 4, 1e-5);
    EXPECT_NEAR(inView.Size().x, 4, 1e-5);
    EXPECT_NEAR(inView.Middle().x, 1, 1e-5);
}

TEST(EnumParser, FindsValuesByTheirNames) {
    EXPECT_THAT(EnumParser::GetElementsOfEnum<Prize>(),
                ElementsAre(Prize::None, Prize::Coins, Prize::Bike, Prize::Part));
    EXPECT_EQ(EnumParser::GetEnumElementName(Prize::Part), "Part");
    EXPECT_EQ(EnumParser::GetEnumElementName(static_cast<Prize>(3)), "");
    EXPECT_EQ(EnumParser::GetEnumElementFromName<Prize>(" \"Bike\" "), Prize::Bike);
    EXPECT_EQ(EnumParser::GetEnumElementFromName<Prize>("Coins, Part"), static_cast<Prize>(5));
    EXPECT_EQ(EnumParser::GetEnumElementFromName<Prize>("4"), Prize::Part);
    // None is in the list because 0 is contained in any combination of bits; Bike, 2, is not part
    // of 5.
    EXPECT_THAT(EnumParser::GetValues(static_cast<Prize>(5)),
                ElementsAre(Prize::None, Prize::Coins, Prize::Part));
    for (const char* wrong : {"bike", "", "Coins,"})
        EXPECT_THROW(EnumParser::GetEnumElementFromName<Prize>(wrong), std::invalid_argument) << wrong;
    // EnumParser accepts the number as a text, but the function of the same name in Utils takes
    // names only.
    EXPECT_THROW(Utils::GetEnumElementFromName<Prize>("4"), std::invalid_argument);
    // One draw could miss Coins by luck. Fifty even draws from all four values would do so about
    // once in two million runs.
    for (int i = 0; i < 50; ++i) EXPECT_NE(EnumParser::GetRandomEnumElement(Prize::Coins), Prize::Coins);
}

TEST(Utils, ParseLenientlyOnlyWhereTheyShould) {
    EXPECT_EQ(Utils::ParseInt(" 12 ", -1), 12);
    EXPECT_EQ(Utils::ParseInt("1.5", -1), -1);
    EXPECT_EQ(Utils::ParseFloat("1.5", -1), 1.5f);
    EXPECT_THAT(Utils::ParseIntArray("4,5"), ElementsAre(4, 5));
    // An empty text is one element that reads as 0, yet a gap between commas throws.
    EXPECT_THAT(Utils::ParseIntArray(""), ElementsAre(0));
    EXPECT_THROW(Utils::ParseIntArray("4,,5"), std::invalid_argument);
    EXPECT_EQ(Utils::HexToColor("FF8000"), Color::Bytes(255, 128, 0));
    // The number carries its alpha in the top byte, 0x80 = 128, while the text form has six digits
    // and no alpha.
    EXPECT_EQ(Utils::HexToColor(0x80FF8000u), Color::Bytes(255, 128, 0, 128));
    for (const char* wrong : {"#FF8000", "FF80", "GG8000"})
        EXPECT_THROW(Utils::HexToColor(wrong), std::invalid_argument) << wrong;
}

TEST(Utils, WritesErrorsAndWhatIsForced) {
    std::vector<std::string> lines;
    Log::SetListener([&](Log::Level, const std::string& line) { lines.push_back(line); });
    Utils::Log("line");
    // Forcing lets the debug line through but not the warning; the error needs no forcing.
    Utils::Log("warning", Utils::LogType::WARNING, true);
    Utils::Log("forced", Utils::LogType::DEBUG, true);
    Utils::LogError("error");
    Log::SetListener({});
    EXPECT_THAT(lines, ElementsAre("forced", "error"));
}

TEST(Range, CountsFromFirstToLast) {
    // The second number is a count, not an end: 3 and 4 give 3 to 6. The two iterators come from
    // two separate Range objects, so they have to compare by number.
    EXPECT_THAT(std::vector<int>(Range(3, 4).begin(), Range(3, 4).end()), ElementsAre(3, 4, 5, 6));
    EXPECT_EQ(Range(3, 4).Last(), 6);
    // A range without a count and one with a negative count are both empty, so the inner loop must
    // not run even once.
    for (Range empty : {Range::From(5), Range(5, -2)})
        for (int number : empty) ADD_FAILURE() << number;
}
