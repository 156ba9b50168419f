#pragma once

// What a text box takes.
enum class InputMode {
    ANY = 0,
    EMAIL_ADDRESS = 1,
    NUMERIC = 2,
    PHONE_NUMBER = 3,
    URL = 4,
    DECIMAL = 5,
    SINGLE_LINE = 6,
};
