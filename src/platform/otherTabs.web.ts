/** The store's entries among those of the page. */
const PREFIX = 'mmkv.default\\';

/** Hears which entries of the key-value store another tab of the browser has changed. */
export function onOtherTabsChange(listener: (key: string) => void) {
  const hear = ({key}: StorageEvent) => {
    if (key?.startsWith(PREFIX)) listener(key.slice(PREFIX.length));
  };
  window.addEventListener('storage', hear);
  return () => window.removeEventListener('storage', hear);
}
