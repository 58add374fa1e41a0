#pragma once

/// Every service as it is before the program chooses one, and nobody signed in.
void ResetServices();
