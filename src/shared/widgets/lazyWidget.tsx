import type {ComponentType} from 'react';

import {lazyComponent} from '@/shared/navigation';
import {Skeleton} from '@/ui';

import type {WidgetComponent} from './widget.types';

interface LazyWidgetOptions {
  fetch?: WidgetComponent['fetch'];
  /** How tall the widget will be: its place is kept until its code is there. Without one it takes none. */
  height?: number;
}

/**
 * How a room's index exports its widget. Its code loads when a tab has it, so the start of the app grows by `fetch` alone:
 *
 *     export const StepsWidget = lazyWidget(async () => (await import('./StepsWidget')).StepsWidget, {fetch, height: 112});
 */
export function lazyWidget(load: () => Promise<ComponentType>, {fetch, height}: LazyWidgetOptions = {}) {
  const placeholder = height ? <Skeleton mx="$16" height={height} borderRadius="$12" /> : null;
  return Object.assign(lazyComponent(load, {placeholder}), {fetch}) satisfies WidgetComponent;
}
