/*
 * Keeps the elements in a vector as long as the capacity and moves two numbers instead of the
 * elements: _start, the place of the front, and _size, the count in use. Element i lies at (_start
 * + i) % capacity, and public access by index is checked against _size before it gets there.
 */
#pragma once

#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace qvt::core::collections {

// A row of limited length that is filled and emptied at both ends. When it is full, a new element pushes the
// one at the other end out.
template <class T>
class CircularBuffer {
public:
    explicit CircularBuffer(int capacity, std::vector<T> items = {}) : _buffer(std::move(items)) {
        if (capacity < 1)
            throw std::invalid_argument("Circular buffer cannot have negative or zero capacity.");
        if (static_cast<int>(_buffer.size()) > capacity)
            throw std::invalid_argument("Too many items to fit circular buffer");
        // The count has to be taken before the resize, which makes the vector as long as the
        // capacity and fills the free places with defaults.
        _size = static_cast<int>(_buffer.size());
        _buffer.resize(static_cast<std::size_t>(capacity));
    }

    int Capacity() const { return static_cast<int>(_buffer.size()); }
    int Size() const { return _size; }
    bool IsFull() const { return _size == Capacity(); }
    bool IsEmpty() const { return _size == 0; }

    T& Front() { return At(NotEmpty("Cannot access an empty buffer.", 0)); }
    T& Back() { return At(NotEmpty("Cannot access an empty buffer.", _size - 1)); }
    T& operator[](int index) {
        std::string problem = "Cannot access index " + std::to_string(index) + ". Buffer ";
        if (IsEmpty()) throw std::out_of_range(problem + "is empty");
        if (index < 0 || index >= _size)
            throw std::out_of_range(problem + "size is " + std::to_string(_size));
        return At(index);
    }

    void PushBack(T item) {
        // In a full buffer this place is that of the front. With capacity 3, start 0 and size 3
        // the item lands in place 0, and moving the start to 1 makes it the back.
        At(_size) = std::move(item);
        if (IsFull()) {
            _start = (_start + 1) % Capacity();
        } else {
            ++_size;
        }
    }
    void PushFront(T item) {
        // Adding the capacity before taking 1 away keeps the number from going negative: with
        // capacity 4, start 0 becomes 3. In a full buffer that is the place of the back, which is
        // overwritten.
        _start = (_start + Capacity() - 1) % Capacity();
        At(0) = std::move(item);
        if (!IsFull()) ++_size;
    }
    void PopBack() {
        // The default replaces the element now, so what it held isn't kept until the place is used
        // again.
        At(NotEmpty("Cannot take elements from an empty buffer.", _size - 1)) = T{};
        --_size;
    }
    void PopFront() {
        At(NotEmpty("Cannot take elements from an empty buffer.", 0)) = T{};
        _start = (_start + 1) % Capacity();
        --_size;
    }

    std::vector<T> ToArray() const {  // the front first
        std::vector<T> items;
        for (int i = 0; i < _size; ++i) items.push_back(_buffer[Place(i)]);
        return items;
    }

private:
    std::size_t Place(int index) const { return static_cast<std::size_t>((_start + index) % Capacity()); }
    T& At(int index) { return _buffer[Place(index)]; }
    // Hands the index through, so the check comes before At; for an empty buffer Back's index of
    // -1 is never used.
    int NotEmpty(const char* problem, int index) const {
        if (IsEmpty()) throw std::logic_error(problem);
        return index;
    }

    std::vector<T> _buffer;
    int _start = 0;
    int _size = 0;
};

}  // namespace qvt::core::collections
