import {useNavigation} from '@react-navigation/native';
import {type ComponentType, type ReactNode, useDeferredValue, useEffect, useState} from 'react';

import {useDelay} from '@/core/react/useDelay';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';

/** Most code arrives sooner; a spinner that flashes looks slower than none. */
const PATIENCE = 200;

interface LoadOptions {
  /** Stands in its place while the code is loading, in place of a spinner. */
  placeholder?: ReactNode;
  /** Leaves a failure to the error boundary around it, in place of an error screen. The next mount tries again. */
  throwsFailure?: boolean;
}

/**
 * A component whose code loads when it is first shown, or with `preload()`. Not React's own `lazy`: that one holds back a
 * screen that arrives at once for 300 ms, and gives up for good when the phone has no reception.
 */
export function loadOnDemand<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  options: LoadOptions = {},
) {
  let Loaded: ComponentType<Props> | undefined;
  let loading: Promise<unknown> | undefined;

  const preload = () => {
    loading ??= load().then(
      component => {
        Loaded = component;
      },
      (error: unknown) => {
        loading = undefined;
        throw error;
      },
    );
    return loading;
  };

  function OnDemand(props: Props) {
    const [, setIsLoaded] = useState(false);
    return Loaded ? (
      <Loaded {...props} />
    ) : (
      <Loading {...options} preload={preload} onLoaded={() => setIsLoaded(true)} />
    );
  }

  return Object.assign(OnDemand, {preload});
}

interface LoadingProps extends LoadOptions {
  preload: () => Promise<unknown>;
  onLoaded: () => void;
}

function Loading({preload, onLoaded, placeholder, throwsFailure}: LoadingProps) {
  const [failure, setFailure] = useState<unknown>();
  const isSlow = useDelay(PATIENCE, true);
  const navigation = useNavigation();

  useEffect(() => {
    let isShown = true;
    if (!failure) {
      preload().then(
        () => isShown && onLoaded(),
        (error: unknown) => isShown && setFailure(error),
      );
    }
    return () => {
      isShown = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- one load for each attempt
  }, [failure]);

  if (failure && throwsFailure) throw failure;
  if (failure) {
    const retry = () => setFailure(undefined);
    return (
      <ErrorScreen
        error={failure}
        module="loadOnDemand"
        showGoBackButton={navigation.canGoBack()}
        onPressRetry={retry}
      />
    );
  }
  if (placeholder !== undefined) return placeholder;
  return isSlow ? <CenteredActivityIndicator /> : null;
}

/**
 * For a navigator's `getComponent`: `lazyScreen(async () => (await import('./FoodDiaryScreen')).FoodDiaryScreen)`.
 * Call it beside the component that registers the screen, not inside.
 */
export function lazyScreen<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  const Content = loadOnDemand(load);
  /** The press is answered at once, with the screen's frame; what it holds follows without holding up a frame. */
  function Screen(props: Props) {
    const isAnswered = useDeferredValue(true, false);
    return isAnswered ? <Content {...props} /> : null;
  }
  return Object.assign(() => Screen, {preload: Content.preload});
}
