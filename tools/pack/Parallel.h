#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <iostream>
#include <thread>
#include <vector>

// Does so many pieces of work on all cores. False if one of them failed: the reason has been printed.
inline bool InParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::atomic<bool> isFine = true;
    std::size_t workerCount = std::min<std::size_t>(count, std::max(1u, std::thread::hardware_concurrency()));
    std::vector<std::jthread> workers;
    for (std::size_t i = 0; i < workerCount; ++i) {
        workers.emplace_back([&] {
            for (std::size_t piece = next++; piece < count; piece = next++) {
                try {
                    work(piece);
                } catch (const std::exception& error) {
                    std::cerr << std::string(error.what()) + "\n";
                    isFine = false;
                }
            }
        });
    }
    workers.clear();
    return isFine;
}
