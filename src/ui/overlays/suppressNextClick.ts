import {IS_WEB} from '@/platform/target';

const swallow = (event: MouseEvent) => {
  event.stopPropagation();
  event.preventDefault();
};

/**
 * Call it when a drag ends: what was dragged by one of its buttons must not press that button in the end. A phone takes the
 * press back by itself.
 */
export function suppressNextClick() {
  if (!IS_WEB) return;
  window.addEventListener('click', swallow, true);
  setTimeout(() => window.removeEventListener('click', swallow, true));
}
