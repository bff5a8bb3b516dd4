/** What a key types, shows and reports: the text itself, or one of the special keys. */
export type KeyCode = string;
