/*
 * Compares loading the interface's sheets and fonts with merely reading the same four files. Each
 * pass loads under the benchmark's timer; then, with that timer paused, it unloads and reads.
 * SecondsOf keeps a clock of its own, so both sums are measured alike, and their ratio is the
 * counter.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <fstream>

#include "engine/render/Font.h"
#include "engine/render/Sprite.h"
#include "engine/resources/Resources.h"

namespace {

double SecondsOf(const std::function<void()>& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void Read(const std::string& name) {
    // Opened at its end, so that tellg gives the size; the read has to go back to 0 first.
    std::ifstream file(Resources::Folder() + "/" + name, std::ios::binary | std::ios::ate);
    std::string bytes(static_cast<std::size_t>(file.tellg()), '\0');
    file.seekg(0).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    benchmark::DoNotOptimize(bytes);
}

// What every screen needs, against reading its files alone.
void LoadInterface(benchmark::State& state) {
    double loading = 0, reading = 0;
    for (auto _ : state) {
        loading += SecondsOf([] {
            if (!Resources::Load<SpriteSheet>("ui") || !Resources::Load<SpriteSheet>("ui/icons") ||
                !Resources::Load<Font>("Black") || !Resources::Load<Font>("Bold"))
                throw std::runtime_error("the interface isn't packed");
        });
        state.PauseTiming();
        // Nothing holds on to what was loaded, so it can go here and the next pass has to load it
        // again.
        Resources::UnloadUnused();
        reading += SecondsOf([] {
            for (const char* name :
                 {"sheets/ui.sheet", "sheets/ui/icons.sheet", "fonts/Black.font", "fonts/Bold.font"})
                Read(name);
        });
        state.ResumeTiming();
    }
    state.counters["times reading"] = loading / reading;
}
BENCHMARK(LoadInterface)->Unit(benchmark::kMillisecond);

}  // namespace
