/** The level at which a node of the hub is complete; the two games with a single level have theirs at 1. */
export const MAX_NODE_LEVEL = 3;
