/*
 * Keeps the count of holders in the object itself, so a Ref can be made from a bare pointer at any
 * time. A new object starts at one, and make() hands that one to the first Ref. Weaks share a
 * small cell that points to the object and is emptied when the last holder leaves. The count is a
 * plain int, so holders on several threads have to take turns.
 */
#pragma once
#include <memory>
#include <type_traits>
#include <utility>

// An object that lives as long as somebody holds it with a Ref. A Weak watches it without holding it.
class Counted
{
public:
    Counted() = default;
    Counted(const Counted &) = delete;
    Counted &operator=(const Counted &) = delete;

protected:
    // Virtual, as release() deletes through the base class.
    virtual ~Counted() = default;

private:
    template <class T>
    friend class Ref;
    template <class T>
    friend class Weak;

    void hold() { ++holders; }
    void release()
    {
        if (--holders > 0)
            return;
        // Emptied before the delete, so that a Weak asked from within the destructor gives nothing
        // instead of a dying object.
        if (watched)
            *watched = nullptr;
        delete this;
    }

    int holders = 1; // the maker's, so that a constructor may hand out "this"
    // Made by the first Weak; an object that nobody watches goes without.
    std::shared_ptr<Counted *> watched;
};

template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T *object) : object(object)
    {
        if (object)
            base(object)->hold();
    }
    Ref(const Ref &other) : Ref(other.object) {}
    Ref(Ref &&other) noexcept : object(std::exchange(other.object, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U *, T *> Ref(const Ref<U> &other) : Ref(other.get()) {}
    template <class U>
    requires std::is_convertible_v<U *, T *> Ref(Ref<U> &&other)
    noexcept : object(other.take()) {}
    ~Ref()
    {
        if (object)
            base(object)->release();
    }
    // Taken by value: the former object is released when "other" ends, after the swap, so
    // assigning a Ref to itself does no harm.
    Ref &operator=(Ref other) noexcept
    {
        std::swap(object, other.object);
        return *this;
    }

    // Takes over the count that the maker holds.
    static Ref adopt(T *object)
    {
        // Set past the counting constructor, or the maker's one would never be given back.
        Ref result;
        result.object = object;
        return result;
    }
    // The count goes along with the pointer: the receiver has to adopt it, or the object stays
    // forever.
    T *take() { return std::exchange(object, nullptr); }

    T *get() const { return object; }
    T *operator->() const { return object; }
    T &operator*() const { return *object; }
    explicit operator bool() const { return object; }
    bool operator==(const Ref &other) const { return object == other.object; }
    bool operator==(const T *other) const { return object == other; }

private:
    // Counting changes the object, also behind a Ref to a const one.
    static Counted *base(T *object) { return const_cast<std::remove_const_t<T> *>(object); }

    T *object = nullptr;
};

template <class T, class... Arguments>
Ref<T> make(Arguments &&...arguments)
{
    return Ref<T>::adopt(new T(std::forward<Arguments>(arguments)...));
}

// Gives the object as long as it lives, and nothing afterwards.
template <class T>
class Weak
{
public:
    Weak() = default;
    Weak(T *object)
    {
        if (!object)
            return;
        Counted *counted = object;
        if (!counted->watched)
            counted->watched = std::make_shared<Counted *>(counted);
        watched = counted->watched;
    }
    Weak(const Ref<T> &object) : Weak(object.get()) {}

    Ref<T> lock() const { return Ref<T>(get()); }
    T *get() const { return watched && *watched ? static_cast<T *>(*watched) : nullptr; }
    explicit operator bool() const { return get(); }
    bool operator==(const Weak &) const = default; // also of what is gone

private:
    std::shared_ptr<Counted *> watched;
};
