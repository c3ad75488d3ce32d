import {type ComponentType, type ReactNode, useDeferredValue, useEffect, useState} from 'react';

import {useDelay} from '@/core/react/useDelay';
import {CenteredActivityIndicator} from '@/shared/screen';

/** Most code arrives sooner; a spinner that flashes looks slower than none. */
const PATIENCE = 200;

interface LoadOptions {
  /** Stands in its place while the code is loading, in place of a spinner. */
  placeholder?: ReactNode;
}

/**
 * A component whose code runs when it is first shown, or with `preload()`. Not React's own `lazy`: that one holds back a screen
 * that arrives at once for 300 ms.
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
      // The app holds all its code, so another try would end the same way: what is broken fails where it is shown.
      (error: unknown) => {
        Loaded = () => {
          throw error;
        };
      },
    ));

  function OnDemand(props: Props) {
    const [, setIsLoaded] = useState(false);
    if (Loaded) return <Loaded {...props} />;
    return <Loading placeholder={placeholder} preload={preload} onLoaded={() => setIsLoaded(true)} />;
  }

  return Object.assign(OnDemand, {preload});
}

interface LoadingProps extends LoadOptions {
  preload: () => Promise<void>;
  onLoaded: () => void;
}

function Loading({preload, onLoaded, placeholder}: LoadingProps) {
  const isSlow = useDelay(PATIENCE, true);
  useEffect(() => {
    let isShown = true;
    void preload().then(() => isShown && onLoaded());
    return () => {
      isShown = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once
  }, []);
  if (placeholder !== undefined) return placeholder;
  return isSlow ? <CenteredActivityIndicator /> : null;
}

/**
 * For a navigator's `getComponent`: `lazyScreen(async () => (await import('./FoodDiaryScreen')).FoodDiaryScreen)`.
 * Call it beside the component that registers the screen, not inside.
 */
export function lazyScreen<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  const Content = lazyComponent(load);
  /** The press is answered at once, with the screen's frame; what it holds follows without holding up a frame. */
  function Screen(props: Props) {
    const isAnswered = useDeferredValue(true, false);
    return isAnswered ? <Content {...props} /> : null;
  }
  return Object.assign(() => Screen, {preload: Content.preload});
}
