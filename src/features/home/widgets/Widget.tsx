import {useIsFocused} from '@react-navigation/native';
import {memo, type ReactNode, useCallback, useState} from 'react';

import {LessonTheme, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {ErrorBoundary} from '@/shared/errors';

import {getWidget} from './registry';

const SECOND_TRY_MS = 5000;

/** Tells apart the widgets that are drawn by one component. */
const widgetProps: Partial<Record<ProfileAppWidgetName, object>> = {
  [ProfileAppWidgetName.PhysicalActivityLessons]: {themeFilter: LessonTheme.PhysicalActivity},
  [ProfileAppWidgetName.NutritionLessons]: {themeFilter: LessonTheme.Nutrition},
  [ProfileAppWidgetName.NewLessons]: {onlyNew: true},
};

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

/** Has a boundary of its own, so that coming and going redraws only that, and not the widget in it. */
function RetriedOnVisit({module, children}: {module: string; children: ReactNode}) {
  const visitCount = useVisitCount();
  return (
    <ErrorBoundary tags={{module}} retryKey={visitCount} retryAfter={SECOND_TRY_MS}>
      {children}
    </ErrorBoundary>
  );
}

/** Draws a configured widget. When it fails, it fails alone, and comes back by itself. */
export const Widget = memo(({widgetName}: {widgetName: ProfileAppWidgetName}) => {
  const Component = getWidget(widgetName);
  return (
    Component && (
      <RetriedOnVisit module={widgetName}>
        {/* oxlint-disable-next-line react/static-components -- a table's entry: the same component each time */}
        <Component {...widgetProps[widgetName]} />
      </RetriedOnVisit>
    )
  );
});
Widget.displayName = 'Widget';
