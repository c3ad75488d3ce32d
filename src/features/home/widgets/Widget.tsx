import {memo} from 'react';

import type {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {ErrorBoundary} from '@/shared/errors';

import {getWidget} from './registry';

/** Draws a configured widget. When it fails, it fails alone. */
export const Widget = memo(({widgetName}: {widgetName: ProfileAppWidgetName}) => {
  const Component = getWidget(widgetName);
  return (
    Component && (
      <ErrorBoundary tags={{module: widgetName}}>
        {/* oxlint-disable-next-line react/static-components -- a table's entry: the same component each time */}
        <Component />
      </ErrorBoundary>
    )
  );
});
Widget.displayName = 'Widget';
