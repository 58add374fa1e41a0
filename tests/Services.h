#pragma once

/// Replaces every service by its default implementation and forgets the signed-in player.
void ResetServices();

/// Sets the clock to a fixed time. The game seeds its random numbers from the clock, so each run of a test draws the same ones.
void StartOnAGoodDay();
