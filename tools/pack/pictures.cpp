// pack_pictures SOURCE.. TARGET: draws each folder of SVG pictures into one sheet.
//
// A picture's origin is the point 0,0 of its view box. A comment in it may name the borders that don't
// stretch: "slice: left 24, top 24, right 24, bottom 28". `folder.json`, here or in the nearest folder above,
// says how the pictures are drawn:
//   density  pixels per unit of the drawing (1)
//   unit     units of the drawing per unit of the game (1)
//   repeats  each picture gets a page of its own and tiles across its edges (false)
//   columns  each picture is cut into so many beside each other, named name-1, name-2 .. (1)

#include <librsvg/rsvg.h>

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "Parallel.h"
#include "Stamp.h"
#include "ToolFiles.h"
#include "engine/base/Bytes.h"
#include "engine/render/SheetFile.h"

namespace fs = std::filesystem;

namespace {

constexpr int Version = 6;  // raise it when the same sources give another sheet
constexpr int PageSize = 2048;
constexpr int Padding = 4;  // the edge goes on for so many pixels, so that neighbours don't bleed in

// The defaults hold for a folder without settings and for each name its file leaves out.
struct Settings {
    double density = 1;
    double unit = 1;
    bool repeats = false;
    int columns = 1;
};

// The pixels lie row by row without gaps, width * height of them, with alpha in the highest byte,
// then blue, green and red, the colours already multiplied by alpha. Draw fills in name, origin,
// scale and borders of the picture; its page and place follow only in Layout.
struct Drawing {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> pixels;
    SheetFile::Picture picture;
};

// One folder of pictures, which becomes one sheet.
struct Job {
    std::vector<fs::path> files;
    Settings settings;
    Stamp stamp;
    // One slot for each file, at the same index. They are made before the drawing starts, so that
    // threads fill their own slots without a lock.
    std::vector<Drawing> drawings;
};

// An unknown name throws, so that a misspelt setting doesn't pass silently. Broken JSON and values
// of the wrong type throw as well, and each such error leaves with the path of the file in front.
Settings ReadSettings(const fs::path& file) try {
    Settings settings;
    auto record = nlohmann::json::parse(ReadFile(file));
    for (const auto& [name, value] : record.items()) {
        if (name == "density") {
            settings.density = value;
        } else if (name == "unit") {
            settings.unit = value;
        } else if (name == "repeats") {
            settings.repeats = value;
        } else if (name == "columns") {
            settings.columns = value;
        } else {
            throw std::runtime_error("\"" + name + "\" isn't known here");
        }
    }
    return settings;
} catch (const std::exception& error) {
    throw std::runtime_error(file.string() + ": " + error.what());
}

// Walks up from the folder to its root, which is still looked at itself. The nearest file wins as
// a whole: nothing is merged from those further up. An empty path means that there is none.
fs::path FindSettings(const fs::path& folder, const fs::path& root) {
    for (fs::path place = folder; place.has_relative_path(); place = place.parent_path()) {
        if (fs::exists(place / "folder.json")) return place / "folder.json";
        if (place == root) break;
    }
    return {};
}

// In pixels.
void ReadBorders(const std::string& text, double density, SheetFile::Picture& picture) {
    // Without the word there are no borders. With it the whole form must match, so that a slip in
    // writing isn't taken for a picture without borders.
    if (text.find("slice:") == std::string::npos) return;
    static const std::regex form(R"(slice: left (\d+), top (\d+), right (\d+), bottom (\d+))");
    std::smatch borders;
    if (!std::regex_search(text, borders, form))
        throw std::runtime_error("borders are written \"slice: left 24, top 24, right 24, bottom 28\"");
    float* sides[] = {&picture.left, &picture.top, &picture.right, &picture.bottom};
    // Match 0 is the whole text, so the numbers begin at 1, in the order of `sides`. At a density
    // of 2, "left 24" becomes 48 pixels.
    for (std::size_t i = 0; i < 4; ++i) *sides[i] = static_cast<float>(std::stoi(borders[i + 1]) * density);
}

// `fills`: stretched to whole pixels, so that none along the edges is half covered.
std::vector<std::uint32_t> Render(RsvgHandle* handle, const RsvgRectangle& area, int width, int height,
                                  bool fills) {
    // The vector starts out as zeros, which is fully transparent, and cairo draws straight into
    // it. It must therefore outlive the surface and not be resized meanwhile.
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(pixels.data()), CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* canvas = cairo_create(surface);
    // An area 100.5 wide on 101 pixels is widened by 101 / 100.5, so that the last column is
    // covered fully.
    if (fills) cairo_scale(canvas, width / area.width, height / area.height);
    GError* error = nullptr;
    bool isDrawn = rsvg_handle_render_document(handle, canvas, &area, &error);
    // Both are released before the result is looked at, so that a failed drawing doesn't leak
    // them. Destroying the surface also ends cairo's work on the pixels, which are changed next.
    cairo_destroy(canvas);
    cairo_surface_destroy(surface);
    if (!isDrawn) throw std::runtime_error(error->message);
    // Cairo keeps a pixel as alpha, red, green, blue from the highest byte down. 0xFF112233
    // becomes 0xFF332211; alpha and green stay where they are.
    for (std::uint32_t& pixel : pixels)  // blue and red change places
        pixel = (pixel & 0xFF00FF00u) | (pixel >> 16 & 0xFF) | (pixel & 0xFF) << 16;
    return pixels;
}

// Works on nothing but its arguments and locals, since several of these calls run at once.
Drawing Draw(const fs::path& file, const Settings& settings) try {
    std::string text = ReadFile(file);
    GError* error = nullptr;
    // Held by a smart pointer, so that the handle is released as well when something below throws.
    std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error),
        g_object_unref);
    if (!handle) throw std::runtime_error(error->message);
    gboolean hasWidth, hasHeight, hasBox;
    RsvgLength lengths[2];
    RsvgRectangle box{};
    rsvg_handle_get_intrinsic_dimensions(handle.get(), &hasWidth, &lengths[0], &hasHeight, &lengths[1],
                                         &hasBox, &box);
    // Size and origin both come from the view box; width and height of the document aren't used.
    if (!hasBox) throw std::runtime_error("it has no viewBox");

    Drawing drawing;
    RsvgRectangle area{0, 0, box.width * settings.density, box.height * settings.density};
    // The 0.01 keeps a tiny surplus, as calculating with fractions leaves it, from costing another
    // pixel: 48.005 gives 48, but 48.02 gives 49. Even the flattest picture gets one pixel.
    drawing.width = std::max(1, static_cast<int>(std::ceil(area.width - 0.01)));
    drawing.height = std::max(1, static_cast<int>(std::ceil(area.height - 0.01)));
    drawing.pixels = Render(handle.get(), area, drawing.width, drawing.height, settings.repeats);

    SheetFile::Picture& picture = drawing.picture;
    picture.name = file.stem().string();
    // Where the point 0,0 lies, counted from the left edge of the pixels: a view box that begins
    // at -50 gives 100 at a density of 2.
    picture.originX = static_cast<float>(-box.x * settings.density);
    picture.originY = static_cast<float>(-box.y * settings.density);
    // With a density of 2 and a unit of 10, one unit of the game covers 20 pixels.
    picture.pixelsPerUnit = static_cast<float>(settings.density * settings.unit);
    ReadBorders(text, settings.density, picture);
    return drawing;
} catch (const std::exception& error) {
    throw std::runtime_error(file.string() + ": " + error.what());
}

// Takes the drawing over, so that an uncut one is passed on without copying its pixels. Each part
// inherits scale and borders of the whole.
std::vector<Drawing> Cut(Drawing whole, int columns) {
    if (columns <= 1) return {std::move(whole)};
    std::vector<Drawing> parts(static_cast<std::size_t>(columns));
    for (int column = 0; column < columns; ++column) {
        Drawing& part = parts[static_cast<std::size_t>(column)];
        // Each part ends where the next begins, so no pixel is lost or doubled when the width
        // can't be divided evenly: 10 pixels in 3 columns give widths of 3, 3 and 4.
        int start = whole.width * column / columns;
        part.width = whole.width * (column + 1) / columns - start;
        part.height = whole.height;
        part.picture = whole.picture;
        part.picture.name += "-" + std::to_string(column + 1);
        // The origin stays at the same point of the whole picture, even if that lies outside the
        // part. Parts drawn at one position thus join up again.
        part.picture.originX -= static_cast<float>(start);
        for (int y = 0; y < part.height; ++y) {
            auto row = whole.pixels.begin() + y * whole.width + start;
            part.pixels.insert(part.pixels.end(), row, row + part.width);
        }
    }
    return parts;
}

// Is there something to be seen in this part of a column of pixels?
class Column {
public:
    // Looks at the pixels from `from` up to, but not including, `to`. An alpha of 0 or 1 counts as
    // empty.
    Column(const Drawing& drawing, int from, int to) {
        for (int y = 0; y < drawing.height; ++y) {
            auto row = drawing.pixels.begin() + y * drawing.width;
            if (std::none_of(row + from, row + to, [](std::uint32_t pixel) { return pixel >> 24 > 1; }))
                continue;
            // Rows are visited downwards, so the first filled one settles Top and the last one
            // Bottom. If rows 10 to 19 of 100 are filled, Top is 6 and Bottom 24.
            Top = std::min(Top, static_cast<float>(std::max(y - Margin, 0)));
            Bottom = static_cast<float>(std::min(y + 1 + Margin, drawing.height));
        }
    }
    // A single filled row already makes Bottom at least 1.
    bool IsEmpty() const { return Bottom <= 0; }

    // So large that an empty column never wins the std::min against a filled neighbour.
    float Top = 1e9f;
    float Bottom = 0;

private:
    static constexpr int Margin = 4;  // smaller copies of a picture spread its edge
};

// Cuts away the empty parts above and below, if that is worth it. Neighbours share their corners, so that no
// gap shows between them.
std::vector<PictureStrip> FindStrips(const Drawing& drawing) {
    constexpr int Count = 16;
    constexpr int LeastSize = 256;
    // No strips means that the picture isn't cut; small ones aren't worth the search.
    if (drawing.width < LeastSize || drawing.height < LeastSize) return {};
    auto cut = [&](int index) { return drawing.width * index / Count; };
    // Each column looks 4 pixels beyond its own borders, so that what lies just across a border
    // counts for both sides.
    std::vector<Column> columns;
    for (int i = 0; i < Count; ++i)
        columns.emplace_back(drawing, std::max(cut(i) - 4, 0), std::min(cut(i + 1) + 4, drawing.width));

    std::vector<PictureStrip> strips;
    auto width = static_cast<float>(drawing.width), height = static_cast<float>(drawing.height);
    float filled = 0;
    for (int i = 0; i < Count; ++i) {
        const Column& own = columns[static_cast<std::size_t>(i)];
        if (own.IsEmpty()) continue;
        // At both ends the strip is its own neighbour, which changes nothing.
        const Column& before = columns[static_cast<std::size_t>(std::max(i - 1, 0))];
        const Column& after = columns[static_cast<std::size_t>(std::min(i + 1, Count - 1))];
        // Each corner takes the further reach of the two columns that meet there. With a Top of 40
        // here and 20 in the next column, the right corner lies at 20, and the next strip works
        // out the same 20 for its left one. All values are fractions of the picture's size.
        PictureStrip strip{
            static_cast<float>(cut(i)) / width,     static_cast<float>(cut(i + 1)) / width,
            std::min(own.Top, before.Top) / height, std::max(own.Bottom, before.Bottom) / height,
            std::min(own.Top, after.Top) / height,  std::max(own.Bottom, after.Bottom) / height};
        // The area of a trapezoid: its width times the mean of its left and right heights. The sum
        // is the share of the picture that the strips cover.
        filled += (strip.right - strip.left) *
                  (strip.leftBottom - strip.leftTop + strip.rightBottom - strip.rightTop) / 2;
        strips.push_back(strip);
    }
    constexpr float MostFilled = 0.9f;
    // From nine tenths on, the strips would save too little. A picture with nothing in it ends up
    // without strips too.
    return filled < MostFilled ? strips : std::vector<PictureStrip>();
}

// Finds a place for each picture: side by side in rows, and below each other in pages.
class Layout {
public:
    struct Page {
        int width = 0;
        int height = 0;
        bool isAlone = false;  // for one picture, without padding
    };
    std::vector<Page> Pages;

    // Fills one open page row by row and never goes back to an earlier one. Little space is lost
    // if the drawings come with falling height, since the first in a row is then its highest.
    void Place(Drawing& drawing, bool isAlone) {
        // In steps of four, so that neighbours stay apart on the smaller copies that far things are drawn
        // with.
        int width = (drawing.width + 2 * Padding + 3) / 4 * 4;
        // Rounded up after padding on both sides: a height of 50 needs 58 and takes 60.
        int height = (drawing.height + 2 * Padding + 3) / 4 * 4;
        if (isAlone || width > PageSize || height > PageSize) {
            // Such a page goes to the end of the list, but `_page` still points to the open one,
            // which later drawings go on filling.
            Put(drawing, Pages.size(), 0, 0);
            Pages.push_back({drawing.width, drawing.height, true});
            return;
        }
        // The row is full, so the next one begins below its highest drawing.
        if (_x + width > PageSize) {
            _x = 0;
            _y += _rowHeight;
            _rowHeight = 0;
        }
        // This must follow the change of rows, which may have moved `_y` past the end of the page.
        if (_page == None || _y + height > PageSize) {
            _page = Pages.size();
            Pages.emplace_back();
            _x = _y = _rowHeight = 0;
        }
        // The place noted is that of the drawing itself, inside its padding.
        Put(drawing, _page, _x + Padding, _y + Padding);
        _x += width;
        _rowHeight = std::max(_rowHeight, height);
        // A page grows only as far as it is used, so the last one may stay small.
        Pages[_page].width = std::max(Pages[_page].width, _x);
        Pages[_page].height = std::max(Pages[_page].height, _y + _rowHeight);
    }

private:
    // No page is open yet.
    static constexpr std::size_t None = ~std::size_t(0);

    static void Put(Drawing& drawing, std::size_t page, int x, int y) {
        drawing.picture.page = static_cast<int>(page);
        drawing.picture.x = static_cast<float>(x);
        drawing.picture.y = static_cast<float>(y);
        drawing.picture.width = static_cast<float>(drawing.width);
        drawing.picture.height = static_cast<float>(drawing.height);
    }

    std::size_t _page = None;
    int _x = 0, _y = 0, _rowHeight = 0;
};

std::string Paint(const std::vector<Drawing>& drawings, int index, const Layout::Page& page) {
    std::string bytes(static_cast<std::size_t>(page.width) * static_cast<std::size_t>(page.height) * 4, '\0');
    auto* pixels = reinterpret_cast<std::uint32_t*>(bytes.data());
    // A lone picture fills its page exactly, so padding would be written outside of it.
    int padding = page.isAlone ? 0 : Padding;
    for (const Drawing& drawing : drawings) {
        if (drawing.picture.page != index) continue;
        int left = static_cast<int>(drawing.picture.x), top = static_cast<int>(drawing.picture.y);
        for (int y = -padding; y < drawing.height + padding; ++y) {
            // Clamping repeats the outermost pixels: rows -4 to -1 are copies of row 0, and
            // columns likewise.
            const std::uint32_t* row =
                drawing.pixels.data() + std::clamp(y, 0, drawing.height - 1) * drawing.width;
            for (int x = -padding; x < drawing.width + padding; ++x)
                pixels[(top + y) * page.width + left + x] = row[std::clamp(x, 0, drawing.width - 1)];
        }
    }
    return bytes;
}

SheetFile Pack(std::vector<Drawing> drawings, const Settings& settings) {
    // Only pointers are sorted, so the sheet lists its pictures in the order they came in. The
    // sort is stable, so that equal heights keep their order and the same sources give the same
    // sheet.
    std::vector<Drawing*> byHeight;
    for (Drawing& drawing : drawings) byHeight.push_back(&drawing);
    std::stable_sort(byHeight.begin(), byHeight.end(),
                     [](const Drawing* a, const Drawing* b) { return a->height > b->height; });
    Layout layout;
    for (Drawing* drawing : byHeight) layout.Place(*drawing, settings.repeats);

    SheetFile sheet;
    // Painting has to wait until all drawings are placed, as only then the sizes of the pages are
    // final. The number of pages so far is the index of the one being painted.
    for (const Layout::Page& page : layout.Pages)
        sheet.pages.push_back({page.width, page.height, settings.repeats,
                               PackBytes(Paint(drawings, static_cast<int>(sheet.pages.size()), page))});
    for (const Drawing& drawing : drawings) sheet.pictures.push_back(drawing.picture);
    return sheet;
}

// Moves the drawings out of the job, so it can run only once for each.
void Pack(Job& job) {
    std::vector<Drawing> drawings;
    for (Drawing& drawing : job.drawings)
        for (Drawing& part : Cut(std::move(drawing), job.settings.columns))
            drawings.push_back(std::move(part));
    // Pictures that repeat stay whole.
    if (!job.settings.repeats)
        for (Drawing& drawing : drawings) drawing.picture.strips = FindStrips(drawing);
    job.stamp.Write(Pack(std::move(drawings), job.settings).Write());
}

// "wave-10" comes after "wave-9".
bool ComesBefore(const fs::path& a, const fs::path& b) {
    return strverscmp(a.stem().c_str(), b.stem().c_str()) < 0;
}

struct Folder {
    fs::path root;
    std::vector<fs::path> files;
};

std::vector<Job> FindJobs(const std::vector<fs::path>& roots, const fs::path& target) {
    // Folders without SVG files don't appear here. The map keeps them in the order of their paths,
    // whatever order the disk gives.
    std::map<fs::path, Folder> folders;
    for (const fs::path& root : roots)
        for (const auto& entry : fs::recursive_directory_iterator(root)) {
            if (entry.path().extension() != ".svg") continue;
            Folder& folder = folders[entry.path().parent_path()];
            folder.root = root;
            folder.files.push_back(entry.path());
        }

    std::vector<Job> jobs;
    std::set<fs::path> sheets;
    for (auto& [folder, content] : folders) {
        auto& [root, files] = content;
        std::sort(files.begin(), files.end(), ComesBefore);
        fs::path sheet = target / (fs::relative(folder, root).string() + ".sheet");
        fs::path settings = FindSettings(folder, root);
        // The settings count as a source, so that a change in them renews the sheet as well.
        std::vector<fs::path> sources = files;
        if (!settings.empty()) sources.push_back(settings);
        Stamp stamp(sheet, sources, Version);
        // Folders of the same relative path under two roots would write the same sheet. This comes
        // before the check for current sheets, since `sheets` must name those too when the others
        // are removed.
        if (!sheets.insert(sheet).second)
            throw std::runtime_error(folder.string() + ": another folder has this name");
        if (stamp.IsCurrent()) continue;
        // Sized before the files are moved away in the next statement.
        std::vector<Drawing> drawings(files.size());
        jobs.push_back({std::move(files), settings.empty() ? Settings() : ReadSettings(settings),
                        std::move(stamp), std::move(drawings)});
    }
    Stamp::RemoveOthers(target, sheets);
    return jobs;
}

}  // namespace

int main(int argc, char** argv) try {
    if (argc < 3) return 2;
    std::vector<Job> jobs = FindJobs({argv + 1, argv + argc - 1}, argv[argc - 1]);
    // One flat list over all folders, so that threads share the work evenly even if one folder
    // holds most pictures.
    std::vector<std::pair<std::size_t, std::size_t>> pictures;
    for (std::size_t job = 0; job < jobs.size(); ++job)
        for (std::size_t file = 0; file < jobs[job].files.size(); ++file) pictures.emplace_back(job, file);

    // Who draws the last picture of a sheet packs it, so that few sheets are in memory at once.
    std::vector<std::atomic<std::size_t>> drawn(jobs.size());
    bool isFine = InParallel(pictures.size(), [&](std::size_t index) {
        auto [number, file] = pictures[index];
        Job& job = jobs[number];
        job.drawings[file] = Draw(job.files[file], job.settings);
        // The counter is atomic, so exactly one thread reaches the full number, and by then all
        // slots are filled. If a drawing throws, the count stays short and its sheet isn't packed.
        if (++drawn[number] == job.files.size()) Pack(job);
    });
    if (!isFine) return 1;
    if (!jobs.empty())
        std::cout << "Packed " << pictures.size() << " pictures into " << jobs.size() << " sheets.\n";
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
