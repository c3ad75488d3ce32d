/**
 * Separates title and message by a blank line, because `window.alert` takes one text.
 */
export const nativeAlert = (title: string, message: string) => window.alert(`${title}\n\n${message}`);
