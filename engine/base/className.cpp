/*
 * Makes compiled type and symbol names readable with the demangler of the C++ ABI.
 */
#include "engine/base/className.h"
#include <cstdlib>
#include <cxxabi.h>
#include <string_view>

std::string readable(const char *symbol)
{
    int status = 0;
    char *name = abi::__cxa_demangle(symbol, nullptr, nullptr, &status);
    // What the demangler refuses comes back unchanged.
    const std::string result = status == 0 ? name : symbol;
    // The demangler's text comes from malloc.
    std::free(name);
    return result;
}

std::string className(const std::type_info &type)
{
    const std::string name = readable(type.name());
    const std::string_view inOneFile = "(anonymous namespace)::";
    return name.starts_with(inOneFile) ? name.substr(inOneFile.size()) : name;
}
