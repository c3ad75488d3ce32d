import {useIsFocused} from '@react-navigation/native';
import {memo, useCallback, useState} from 'react';

import type {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {ErrorBoundary} from '@/shared/errors';

import {getWidget} from './registry';

const SECOND_TRY_MS = 5000;

/** Grows each time the user comes back: to this tab, or to the app. */
function useVisitCount() {
  const isFocused = useIsFocused();
  const [wasFocused, setWasFocused] = useState(isFocused);
  const [count, setCount] = useState(0);
  if (isFocused !== wasFocused) {
    setWasFocused(isFocused);
    if (isFocused) setCount(count + 1);
  }
  useAppStateEffect({onForeground: useCallback(() => setCount(before => before + 1), [])});
  return count;
}

/** Draws a configured widget. When it fails, it fails alone, and comes back by itself. */
export const Widget = memo(({widgetName}: {widgetName: ProfileAppWidgetName}) => {
  const Component = getWidget(widgetName);
  const visitCount = useVisitCount();
  return (
    Component && (
      <ErrorBoundary tags={{module: widgetName}} retryKey={visitCount} retryAfter={SECOND_TRY_MS}>
        {/* oxlint-disable-next-line react/static-components -- a table's entry: the same component each time */}
        <Component />
      </ErrorBoundary>
    )
  );
});
Widget.displayName = 'Widget';
