// pack_pictures SOURCE TARGET: draws each folder of SVG pictures into one sheet.
//
// A picture's origin is the point 0,0 of its view box. A comment in it may name the borders that don't
// stretch: "slice: left 24, top 24, right 24, bottom 28". `folder.json`, here or in a folder above, says how
// the pictures are drawn:
//   density  pixels per unit of the drawing (1)
//   unit     units of the drawing per unit of the game (1)
//   repeats  each picture gets a page of its own and tiles across its edges (false)
//   columns  each picture is cut into so many beside each other, named name-1, name-2 .. (1)

#include <librsvg/rsvg.h>

#include <algorithm>
#include <atomic>
#include <iostream>
#include <map>
#include <nlohmann/json.hpp>
#include <regex>
#include <thread>

#include "Stamp.h"
#include "engine/render/SheetFile.h"

namespace fs = std::filesystem;

namespace {

constexpr int Version = 2;
constexpr int PageSize = 2048;
constexpr int Padding = 2;  // the edge goes on for so many pixels, so that neighbours don't bleed in

struct Settings {
    double density = 1;
    double unit = 1;
    bool repeats = false;
    int columns = 1;
};

struct Drawing {
    std::string name;
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> pixels;
    SheetFile::Picture picture;
};

Settings SettingsOf(const fs::path& folder, const fs::path& root, std::vector<fs::path>& sources) {
    for (fs::path place = folder; place.string().size() >= root.string().size();
         place = place.parent_path()) {
        fs::path file = place / "folder.json";
        if (!fs::exists(file)) continue;
        sources.push_back(file);
        auto record = nlohmann::json::parse(std::ifstream(file));
        return {record.value("density", 1.0), record.value("unit", 1.0), record.value("repeats", false),
                record.value("columns", 1)};
    }
    return {};
}

std::string ReadText(const fs::path& file) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

Drawing Draw(const fs::path& file, const Settings& settings) {
    GError* error = nullptr;
    RsvgHandle* handle = rsvg_handle_new_from_file(file.c_str(), &error);
    if (!handle) throw std::runtime_error(file.string() + ": " + error->message);
    gboolean hasWidth, hasHeight, hasBox;
    RsvgLength width, height;
    RsvgRectangle box{};
    rsvg_handle_get_intrinsic_dimensions(handle, &hasWidth, &width, &hasHeight, &height, &hasBox, &box);
    if (!hasBox) throw std::runtime_error(file.string() + ": it has no viewBox");

    Drawing drawing;
    drawing.name = file.stem().string();
    drawing.width = std::max(1, static_cast<int>(std::ceil(box.width * settings.density - 0.01)));
    drawing.height = std::max(1, static_cast<int>(std::ceil(box.height * settings.density - 0.01)));
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, drawing.width, drawing.height);
    cairo_t* canvas = cairo_create(surface);
    RsvgRectangle all{0, 0, box.width * settings.density, box.height * settings.density};
    if (settings.repeats) {
        // No half-covered pixels along the edges, or a line would show between two tiles.
        all.width = drawing.width;
        all.height = drawing.height;
    }
    bool drawn = rsvg_handle_render_document(handle, canvas, &all, &error);
    if (!drawn) throw std::runtime_error(file.string() + ": " + error->message);
    cairo_surface_flush(surface);
    const unsigned char* data = cairo_image_surface_get_data(surface);
    int stride = cairo_image_surface_get_stride(surface);
    drawing.pixels.resize(static_cast<std::size_t>(drawing.width) * static_cast<std::size_t>(drawing.height));
    for (int y = 0; y < drawing.height; ++y) {
        for (int x = 0; x < drawing.width; ++x) {
            std::uint32_t bgra = reinterpret_cast<const std::uint32_t*>(data + y * stride)[x];
            drawing.pixels[static_cast<std::size_t>(y * drawing.width + x)] =
                (bgra & 0xFF00FF00u) | (bgra >> 16 & 0xFF) | (bgra & 0xFF) << 16;
        }
    }
    cairo_destroy(canvas);
    cairo_surface_destroy(surface);
    g_object_unref(handle);

    SheetFile::Picture& picture = drawing.picture;
    picture.originX = static_cast<float>(-box.x * settings.density);
    picture.originY = static_cast<float>(-box.y * settings.density);
    picture.pixelsPerUnit = static_cast<float>(settings.density * settings.unit);
    static const std::regex slice(R"(slice: left (\d+), top (\d+), right (\d+), bottom (\d+))");
    std::string text = ReadText(file);
    std::smatch borders;
    if (std::regex_search(text, borders, slice)) {
        float* sides[] = {&picture.left, &picture.top, &picture.right, &picture.bottom};
        for (std::size_t i = 0; i < 4; ++i)
            *sides[i] = static_cast<float>(std::stoi(borders[i + 1]) * settings.density);
    }
    return drawing;
}

std::vector<Drawing> Cut(Drawing whole, int columns) {
    if (columns <= 1) return {std::move(whole)};
    std::vector<Drawing> parts;
    for (int column = 0; column < columns; ++column) {
        Drawing part;
        part.name = whole.name + "-" + std::to_string(column + 1);
        int start = whole.width * column / columns;
        part.width = whole.width * (column + 1) / columns - start;
        part.height = whole.height;
        part.picture = whole.picture;
        part.picture.originX -= static_cast<float>(start);
        for (int y = 0; y < part.height; ++y) {
            auto row = whole.pixels.begin() + y * whole.width + start;
            part.pixels.insert(part.pixels.end(), row, row + part.width);
        }
        parts.push_back(std::move(part));
    }
    return parts;
}

void Place(SheetFile::Page& page, Drawing& drawing, int left, int top, int padding) {
    auto* pixels = reinterpret_cast<std::uint32_t*>(page.pixels.data());
    for (int y = -padding; y < drawing.height + padding; ++y) {
        for (int x = -padding; x < drawing.width + padding; ++x) {
            int sourceX = std::clamp(x, 0, drawing.width - 1), sourceY = std::clamp(y, 0, drawing.height - 1);
            pixels[(top + y) * page.width + left + x] =
                drawing.pixels[static_cast<std::size_t>(sourceY * drawing.width + sourceX)];
        }
    }
    drawing.picture.x = static_cast<float>(left);
    drawing.picture.y = static_cast<float>(top);
}

SheetFile::Page MakePage(int width, int height, bool repeats) {
    SheetFile::Page page{width, height, repeats, {}};
    page.pixels.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4);
    return page;
}

// Rows of pictures, the tallest first.
SheetFile Pack(std::vector<Drawing> drawings, const Settings& settings) {
    SheetFile sheet;
    std::vector<std::size_t> order(drawings.size());
    for (std::size_t i = 0; i < order.size(); ++i) order[i] = i;
    std::stable_sort(order.begin(), order.end(),
                     [&](std::size_t a, std::size_t b) { return drawings[a].height > drawings[b].height; });

    struct Spot {
        int page, x, y;
    };
    std::vector<Spot> spots(drawings.size());
    std::vector<std::pair<int, int>> sizes;  // of the pages
    int x = 0, y = 0, rowHeight = 0;
    for (std::size_t index : order) {
        int width = drawings[index].width + 2 * Padding, height = drawings[index].height + 2 * Padding;
        if (settings.repeats || width > PageSize || height > PageSize) {
            spots[index] = {static_cast<int>(sizes.size()), 0, 0};
            sizes.emplace_back(-1, static_cast<int>(index));
            x = PageSize;
            y = PageSize;
            continue;
        }
        if (x + width > PageSize) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        if (sizes.empty() || y + height > PageSize) {
            sizes.emplace_back(0, 0);
            x = y = rowHeight = 0;
        }
        int page = static_cast<int>(sizes.size()) - 1;
        spots[index] = {page, x + Padding, y + Padding};
        x += width;
        rowHeight = std::max(rowHeight, height);
        sizes.back() = {std::max(sizes.back().first, x), std::max(sizes.back().second, y + rowHeight)};
    }
    for (auto [width, height] : sizes) {
        if (width < 0) {
            const Drawing& alone = drawings[static_cast<std::size_t>(height)];
            sheet.pages.push_back(MakePage(alone.width, alone.height, settings.repeats));
        } else {
            sheet.pages.push_back(MakePage(width, height, false));
        }
    }
    for (std::size_t i = 0; i < drawings.size(); ++i) {
        Drawing& drawing = drawings[i];
        bool isAlone = sizes[static_cast<std::size_t>(spots[i].page)].first < 0;
        Place(sheet.pages[static_cast<std::size_t>(spots[i].page)], drawing, spots[i].x, spots[i].y,
              isAlone ? 0 : Padding);
        drawing.picture.name = drawing.name;
        drawing.picture.page = spots[i].page;
        drawing.picture.width = static_cast<float>(drawing.width);
        drawing.picture.height = static_cast<float>(drawing.height);
        sheet.pictures.push_back(drawing.picture);
    }
    return sheet;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) return 2;
    fs::path root = argv[1], target = argv[2];
    std::map<fs::path, std::vector<fs::path>> folders;
    if (fs::exists(root))
        for (const auto& entry : fs::recursive_directory_iterator(root))
            if (entry.path().extension() == ".svg")
                folders[entry.path().parent_path()].push_back(entry.path());

    struct Job {
        fs::path folder;
        std::vector<fs::path> files;
        Settings settings;
        Stamp stamp;
        std::vector<Drawing> drawings;
    };
    std::vector<Job> jobs;
    for (auto& [folder, files] : folders) {
        std::sort(files.begin(), files.end());
        std::vector<fs::path> sources = files;
        Settings settings = SettingsOf(folder, root, sources);
        Stamp stamp(target / (fs::relative(folder, root).string() + ".sheet"), sources, Version);
        if (!stamp.IsCurrent())
            jobs.push_back({folder, files, settings, stamp, std::vector<Drawing>(files.size())});
    }

    // All pictures of all folders, on all cores; then the folders.
    std::vector<std::pair<std::size_t, std::size_t>> tasks;
    for (std::size_t job = 0; job < jobs.size(); ++job)
        for (std::size_t file = 0; file < jobs[job].files.size(); ++file) tasks.emplace_back(job, file);
    std::atomic<int> failures = 0;
    auto inParallel = [&](std::size_t count, auto work) {
        std::atomic<std::size_t> next = 0;
        std::vector<std::jthread> workers;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
            workers.emplace_back([&] {
                for (std::size_t task = next++; task < count; task = next++) {
                    try {
                        work(task);
                    } catch (const std::exception& error) {
                        std::cerr << error.what() << '\n';
                        ++failures;
                    }
                }
            });
        }
    };
    inParallel(tasks.size(), [&](std::size_t task) {
        auto [job, file] = tasks[task];
        jobs[job].drawings[file] = Draw(jobs[job].files[file], jobs[job].settings);
    });
    if (failures) return 1;
    inParallel(jobs.size(), [&](std::size_t index) {
        Job& job = jobs[index];
        std::vector<Drawing> drawings;
        for (Drawing& drawing : job.drawings)
            for (Drawing& part : Cut(std::move(drawing), job.settings.columns))
                drawings.push_back(std::move(part));
        job.stamp.Write(Pack(std::move(drawings), job.settings).Write());
    });
    if (!jobs.empty())
        std::cout << "Packed " << tasks.size() << " pictures into " << jobs.size() << " sheets.\n";
    return failures ? 1 : 0;
}
