#pragma once

// Something that whoever is on the screen may want to hear of, see gViewEvent(). It stands in the header of
// who sends it, with the type of what it brings:
//   inline constexpr ViewEvent<Harvest> event_get_resource;
//   inline constexpr ViewEvent<> event_Power_Update; // brings nothing
struct AnyViewEvent {
    constexpr AnyViewEvent() = default;
    AnyViewEvent(const AnyViewEvent &) = delete; // it is known by its place in memory
};

template <class Brought = void>
struct ViewEvent : AnyViewEvent {
};
