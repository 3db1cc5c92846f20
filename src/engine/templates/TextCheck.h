#pragma once

class Node;

// Logs an error for each text below `root` that is cut off, leaves the screen or shows a key in place of words.
void CheckTexts(const Node& root);
