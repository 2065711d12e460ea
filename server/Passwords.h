#pragma once

namespace practice {

// For tests, which log in thousands of times: new passwords are hashed with the least effort there is.
void HashPasswordsQuickly();

}  // namespace practice
