/**
 * Tells whether the focused input or textarea is writable and has a non-empty value.
 */
export function isTyping() {
  const field = document.activeElement;
  return (
    (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) && !field.readOnly && field.value !== ''
  );
}
