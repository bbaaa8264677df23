/*
 * Holds the text layout to its rules: what tags do to the size, where lines break, which link lies
 * under a point and what stands in for unknown signs. Most tests only measure, comparing one
 * text's size with another's, so they depend little on the font's exact widths. The last one draws
 * the text at many sizes, saves the picture and reads rows of pixels back to see that thin strokes
 * keep their full colour.
 */
#include <GLES3/gl3.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/render/Pieces.h"
#include "engine/render/TextLayout.h"
#include "engine/resources/Resources.h"

namespace {

// Gives a new style each time, so a test can change its own without touching the default that
// SizeOf uses.
TextStyle Style() {
    TextStyle style;
    style.Font = Resources::Load<Font>("Black");
    style.Size = 20;
    return style;
}

// A size of 0 sets no limit on the width, so only breaks written in the text begin a new line.
vec2 SizeOf(std::string_view text, const TextStyle& style = Style()) {
    return TextLayout(text, style, vec2(0)).Size();
}

}  // namespace

TEST(Text, IsMeasured) {
    ASSERT_TRUE(Style().Font);
    vec2 word = SizeOf("Rider");
    EXPECT_NEAR(word.y, 20, 0.01f);
    EXPECT_GT(word.x, 45);
    EXPECT_LT(word.x, 65);
    // A percentage counts from the style's size and a plain number stands for itself: 40 is twice
    // 20, so below, one word of double width and one of single width make three.
    EXPECT_NEAR(SizeOf("<size=200%>Rider").x, word.x * 2, 0.01f);
    EXPECT_NEAR(SizeOf("<size=40>Rider</size>Rider").x, word.x * 3, 1);
    EXPECT_EQ(SizeOf("<color=#FF6A2B>Ri<#676767>der</color>"), word);
    EXPECT_EQ(SizeOf("Rider<br>Rider"), SizeOf("Rider\nRider"));
    EXPECT_GT(SizeOf("Rider\n\nRider").y, SizeOf("Rider\nRider").y);
    EXPECT_GT(SizeOf("<sprite name=COIN>").x, 15);
    EXPECT_EQ(SizeOf("<sprite name=COIN>"), SizeOf("<sprite name=\"COIN\">"));
    EXPECT_GT(SizeOf("a < b <3").x, SizeOf("a  b 3").x) << "what is no tag is text";
    TextStyle plain = Style();
    plain.HasTags = false;
    EXPECT_GT(SizeOf("<b>Rider", plain).x, SizeOf("Rider", plain).x);
}

TEST(Text, BreaksBetweenWords) {
    // A space is measured between two letters, as the difference to the letters alone. The widths
    // below get 1 extra so that rounding doesn't break a line.
    float word = SizeOf("wheel").x, space = SizeOf("a a").x - 2 * SizeOf("a").x;
    auto linesIn = [](std::string_view text, float width) {
        return TextLayout(text, Style(), {width, 100}).LineCount();
    };
    EXPECT_EQ(linesIn("wheel wheel wheel", word * 3 + space * 2 + 1), 1);
    EXPECT_EQ(linesIn("wheel wheel wheel", word * 2 + space + 1), 2);
    EXPECT_EQ(linesIn("wheel wheel wheel", word + 1), 3);
    EXPECT_EQ(linesIn("wheel wheel ", word + 1), 2) << "a space at the end takes no line";
    EXPECT_EQ(linesIn("wheelwheel", word + 1), 2) << "a word too long breaks anywhere";
    EXPECT_EQ(linesIn("wheel", 1), 5) << "at least one letter a line";
    // Two lines need more than 20 in height, but no more than 50.
    EXPECT_FALSE(TextLayout("wheel wheel", Style(), {word + 1, 20}).Fits());
    EXPECT_TRUE(TextLayout("wheel wheel", Style(), {word + 1, 50}).Fits());
    EXPECT_FALSE(TextLayout("wheel", Style(), {word - 1, 50}).Fits());  // but in two pieces
}

TEST(Text, RunningNumbersKeepTheirWidth) {
    TextStyle running = Style();
    running.EqualDigits = true;
    // Makes sure that the font's digits do differ in width, or the next check would prove nothing.
    EXPECT_NE(SizeOf("11.11").x, SizeOf("47.00").x);
    EXPECT_FLOAT_EQ(SizeOf("11.11", running).x, SizeOf("47.00", running).x);
}

TEST(Text, TellsTheLinkUnderAPoint) {
    TextLayout layout("Read <link=\"terms\">the terms</link> first", Style(), {400, 20});
    EXPECT_EQ(layout.LinkAt({10, 10}), std::nullopt);
    // The text up to "th" ends inside the link, so its width gives an x that lies there whatever
    // the font. The later points miss it by lying below the line and in the word after the link.
    EXPECT_EQ(layout.LinkAt({SizeOf("Read th").x, 10}), "terms");
    EXPECT_EQ(layout.LinkAt({SizeOf("Read th").x, 40}), std::nullopt);
    EXPECT_EQ(layout.LinkAt({SizeOf("Read the terms f").x, 10}), std::nullopt);
}

TEST(Text, ShowsAQuestionMarkForSignsThatItsFontLacks) {
    // The missing sign is reported on the error stream, and only the first time. The check for one
    // report therefore needs this to be the first use of the sign with this font.
    testing::internal::CaptureStderr();
    EXPECT_EQ(SizeOf("\u6F22"), SizeOf("?"));
    EXPECT_EQ(SizeOf("\u6F22\u6F22"), SizeOf("??"));
    std::string told = testing::internal::GetCapturedStderr();
    EXPECT_THAT(told, testing::HasSubstr("U+6F22"));
    EXPECT_EQ(told.find("U+6F22"), told.rfind("U+6F22")) << "once is enough";
    // The byte FF can't occur in UTF-8.
    EXPECT_EQ(SizeOf("a\xFFz"), SizeOf("a?z")) << "and for damaged text";
}

// Its picture shows every size and kind of text that the game has.
TEST(Text, IsSharpAtEverySize) {
    ASSERT_TRUE(Display::Open(1280, 720, "Text"));
    Graphics::Draw();
    DrawList list;
    mat4 screen(1);
    // Maps pixels, counted from the lower left corner, to the range from -1 to 1.
    screen[0][0] = 2.0f / 1280;
    screen[1][1] = 2.0f / 720;
    screen[3] = vec4(-1, -1, 0, 1);
    // The place is the lower left corner of the text's box.
    auto write = [&](std::string_view text, const TextStyle& style, vec2 place, vec2 size) {
        mat4 space(1);
        space[3] = vec4(place, 0, 1);
        TextLayout(text, style, size).Draw(list, space);
    };
    auto fill = [&](Rect place, const char* colour) {
        DrawPiece(list, Texture::White(), place, {{0, 0}, {1, 1}}, mat4(1), Color::Hex(colour));
    };
    fill({{0, 360}, {1280, 360}}, "FFF6E5");
    fill({{0, 0}, {640, 360}}, "45B8E6");
    fill({{640, 0}, {640, 360}}, "36406A");

    const Color navy = Color::Hex("1B2036");
    TextStyle plain = Style(), bold = Style(), title = Style();
    bold.Font = Resources::Load<Font>("Bold");
    plain.Colour = bold.Colour = navy;
    title.Drop = 0.07f;
    title.Slant = 0.14f;
    float y = 700, titleY = 340;
    for (float size : {16.0f, 20.0f, 24.0f, 32.0f, 44.0f, 56.0f}) {
        plain.Size = bold.Size = title.Size = size;
        title.Outline = size > 24 ? 0.13f : 0.11f;
        // Moves y down before the text beside it uses it, so both stand at the same height. The
        // first line comes to 700 - 21.6 = 678.4.
        write("IIII Rider 888 \u00C5g\u00E9&", plain, {20, y -= size * 1.35f}, {640, size});
        write("Sentences of wheels", bold, {660, y}, {600, size});
        write("IIII RACE 48.36", title, {20, titleY -= size * 1.4f}, {640, size});
    }
    bold.Colour = Color();
    bold.Size = 24;
    write(
        "Ride <color=#FFC93C>48</color> units with <size=160%>big</size> and <b>bold</b> words<br>for "
        "<sprite name=COIN> 250 and <sprite name=\"STAR\"> 3, <#18C5B5>teal</color> or not, on and on until "
        "it "
        "ends.",
        bold, {670, 150}, {560, 180});
    Graphics::Draw(list, screen);
    EXPECT_TRUE(Display::SavePicture("build/shots/render-text.png"));

    // The row of upright strokes at the start of each line must reach its full colour.
    auto darkestIn = [](int left, int bottom, int width) {
        // The lowest of all channels in the row. Navy's lowest is its red, 1B, while the
        // background has nothing below E5, so a value near 1B means that a stroke is fully
        // covered.
        std::vector<std::uint8_t> row(static_cast<std::size_t>(width) * 4);
        glReadPixels(left, bottom, width, 1, GL_RGBA, GL_UNSIGNED_BYTE, row.data());
        return *std::min_element(row.begin(), row.end());
    };
    // Row 686 is about halfway up the line that starts at 678.4. Strokes this thin may stay 8
    // short of the full colour; the largest size gets no such allowance.
    EXPECT_LE(darkestIn(20, 700 - 22 + 8, 30), 0x1B + 8) << "16 high";
    EXPECT_LE(darkestIn(20, static_cast<int>(y) + 28, 60), 0x1B) << "56 high";
}
