import {lazy, Suspense} from 'react';

import {loadFonts} from '@/core/startUpResources';
import {OPENED_PATH} from '@/platform/target';
import {Text} from '@/ui';

// `__DEV__` is a constant of the build: release builds hold no trace of the gallery.
const Gallery = __DEV__
  ? lazy(async () => {
      await loadFonts();
      return {default: (await import('@/ui/gallery/Gallery')).Gallery};
    })
  : null;

export function App() {
  if (Gallery && OPENED_PATH === '/gallery') {
    return (
      <Suspense fallback={null}>
        <Gallery />
      </Suspense>
    );
  }
  return <Text variant="title1">Vexia</Text>;
}
