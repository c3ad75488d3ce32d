import type {ComponentType} from 'react';

import {lazyComponent} from '@/shared/navigation';
import {Skeleton} from '@/ui';

import type {WidgetComponent} from './widget.types';

interface LazyWidgetOptions {
  fetch?: WidgetComponent['fetch'];
  /** Reserves space while the code loads. */
  height?: number;
}

/**
 * For the index of a feature. The widget's code is loaded when a tab shows it; only `fetch` is loaded at startup:
 *
 *     export const StepsWidget = lazyWidget(async () => (await import('./StepsWidget')).StepsWidget, {fetch, height: 112});
 */
export function lazyWidget(load: () => Promise<ComponentType>, {fetch, height}: LazyWidgetOptions = {}) {
  const placeholder = height ? <Skeleton mx="$16" height={height} borderRadius="$12" /> : null;
  return Object.assign(lazyComponent(load, {placeholder}), {fetch}) satisfies WidgetComponent;
}
