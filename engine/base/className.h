#pragma once
#include <string>
#include <typeinfo>

// "CastleController"
std::string className(const std::type_info &);
// The class of which an object was made.
template <class Object>
std::string className(const Object &object)
{
    return className(typeid(object));
}
// A compiled symbol as its source has it.
std::string readable(const char *symbol);
