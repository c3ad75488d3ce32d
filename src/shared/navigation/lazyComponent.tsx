import {type ComponentType, type ReactNode, useDeferredValue, useEffect, useState} from 'react';

import {useDelay} from '@/core/react/useDelay';
import {CenteredActivityIndicator} from '@/shared/screen';

/** Don't flash a spinner if the code loads quickly. */
const SPINNER_DELAY_MS = 200;

interface LoadOptions {
  /** Displayed while loading. Default: a spinner. */
  placeholder?: ReactNode;
}

/**
 * A component whose code is loaded on its first render or by `preload()`. React's own `lazy` delays the screen by 300 ms, even if the
 * code is available immediately.
 */
export function lazyComponent<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  {placeholder}: LoadOptions = {},
) {
  let Loaded: ComponentType<Props> | undefined;
  let loading: Promise<void> | undefined;

  const preload = () =>
    (loading ??= load().then(
      component => {
        Loaded = component;
      },
      // All code is part of the app, so a retry would fail too. Throw the error when the component renders.
      (error: unknown) => {
        Loaded = () => {
          throw error;
        };
      },
    ));

  function LazyComponent(props: Props) {
    const [, setIsLoaded] = useState(false);
    if (Loaded) return <Loaded {...props} />;
    return <Loading placeholder={placeholder} preload={preload} onLoaded={() => setIsLoaded(true)} />;
  }

  return Object.assign(LazyComponent, {preload});
}

interface LoadingProps extends LoadOptions {
  preload: () => Promise<void>;
  onLoaded: () => void;
}

function Loading({preload, onLoaded, placeholder}: LoadingProps) {
  const isSlow = useDelay(SPINNER_DELAY_MS, true);
  useEffect(() => {
    let isMounted = true;
    void preload().then(() => isMounted && onLoaded());
    return () => {
      isMounted = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- only on mount
  }, []);
  if (placeholder !== undefined) return placeholder;
  return isSlow ? <CenteredActivityIndicator /> : null;
}

/**
 * For a navigator's `getComponent`: `lazyScreen(async () => (await import('./FoodDiaryScreen')).FoodDiaryScreen)`.
 * Call it outside of components.
 */
export function lazyScreen<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  const Content = lazyComponent(load);
  /** Renders the empty screen first, so that it opens without delay, then its content at low priority. */
  function Screen(props: Props) {
    const isOpen = useDeferredValue(true, false);
    return isOpen ? <Content {...props} /> : null;
  }
  return Object.assign(() => Screen, {preload: Content.preload});
}
