/** For a text that has to stay on one line: the style sheet makes it smaller the more letters it has. */
export const fitLine = (text: string) => ({ '--letters': String(text.length) });
