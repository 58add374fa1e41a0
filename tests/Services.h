#pragma once

/// Every service as it is before the program chooses one, and nobody signed in.
void ResetServices();

/// Chances are drawn from the time: from now on each run of a test has the same ones.
void StartOnAGoodDay();
