/**
 * Relies on the browser's own online state and its `online` event.
 */
export const network = {
  isOffline: () => !navigator.onLine,
  onReturn: (listener: () => void): (() => void) => {
    window.addEventListener('online', listener);
    return () => window.removeEventListener('online', listener);
  },
};
