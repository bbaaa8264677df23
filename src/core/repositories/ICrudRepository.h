#pragma once

#include <memory>

#include "core/IHaveID.h"
#include "core/collections/Walk.h"

namespace qvt::core::repositories {

// Records in a row, each with a number of its own. Whoever asks for a record shares it with the repository.
template <class T>
class IReadOnlyRepository {
public:
    virtual ~IReadOnlyRepository() = default;

    virtual const std::shared_ptr<T>& operator[](int index) const = 0;  // throws outside the row
    virtual std::shared_ptr<T> GetByID(int ID) const = 0;
    virtual bool Exists(int ID) const = 0;
    virtual int Count() const = 0;
    auto Items() const { return collections::Walk(*this); }
};

template <class T>
class ICrudRepository : public IReadOnlyRepository<T> {
public:
    // A record without a number gets the next one. False if its number is taken.
    virtual bool Add(std::shared_ptr<T> entry) = 0;
    // The last record takes the place of the one that leaves.
    virtual bool Remove(int ID) = 0;
    bool Remove(const std::shared_ptr<T>& entry) { return entry && Remove(entry->ID); }
    virtual void Clear() = 0;
};

}  // namespace qvt::core::repositories
