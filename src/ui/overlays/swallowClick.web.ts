const swallow = (event: MouseEvent) => {
  event.stopPropagation();
  event.preventDefault();
};

/** Call it when a drag ends: what was dragged by one of its buttons must not press that button in the end. */
export function swallowClick() {
  window.addEventListener('click', swallow, true);
  setTimeout(() => window.removeEventListener('click', swallow, true));
}
