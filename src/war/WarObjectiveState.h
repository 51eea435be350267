#pragma once

// How far an objective of an operation has come.
enum class WarObjectiveState { Inactive = 0, Active = 1, Complete = 2 };
