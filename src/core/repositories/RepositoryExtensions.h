#pragma once

#include <memory>
#include <vector>

// For every kind of repository.
namespace qvt::core::repositories {

// Appends all entries. False if there are none.
template <class Repository, class T>
bool FillData(const Repository& repository, std::vector<std::shared_ptr<T>>& buffer) {
    for (const auto& entry : repository.Items()) buffer.push_back(entry);
    return repository.Count() > 0;
}

template <class Repository, class T>
void AddMany(Repository& repository, const std::vector<std::shared_ptr<T>>& elements) {
    for (const auto& element : elements) repository.Add(element);
}

// Adds what each element is translated to. False if any of them was refused.
template <class Repository, class T, class Translation>
bool AddMany(Repository& repository, const std::vector<T>& data, Translation translation) {
    bool all = true;
    for (const T& element : data) all = repository.Add(translation(element)) && all;
    return all;
}

}  // namespace qvt::core::repositories
