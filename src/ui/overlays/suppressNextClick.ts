import {IS_WEB} from '@/platform/target';

const swallow = (event: MouseEvent) => {
  event.stopPropagation();
  event.preventDefault();
};

/**
 * Call it when a drag ends: browsers would then click the button where it started. Phones cancel that press themselves.
 */
export function suppressNextClick() {
  if (!IS_WEB) return;
  window.addEventListener('click', swallow, true);
  setTimeout(() => window.removeEventListener('click', swallow, true));
}
