import type {ApolloClient} from '@apollo/client';
import type {ComponentType} from 'react';

import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';

import {CalendarStripWidget} from './CalendarStripWidget';
import {HealthIntegrationBannerWidget} from './health/HealthIntegrationBannerWidget';
import {PaymentErrorAlertWidget} from './PaymentErrorAlertWidget';
import {StepsWidget} from './steps/StepsWidget';

interface Interval {
  from: string;
  to: string;
}

export interface WidgetFetchOptions {
  query: ApolloClient['query'];
  /** The present week and day. Given by the prefetch alone. */
  weekInterval?: Interval;
  dayInterval?: Interval;
}

export type WidgetComponent = ComponentType & {
  /** Brings the widget's data into the cache before the widget is drawn. */
  fetch?: (options: WidgetFetchOptions) => Promise<unknown>;
};

/** Every widget that a tab can show. The server says which, where and in which order; names without a line here draw nothing. */
const widgets: Partial<Record<ProfileAppWidgetName, WidgetComponent>> = {
  [ProfileAppWidgetName.CalendarStrip]: CalendarStripWidget,
  [ProfileAppWidgetName.HealthIntegrationBanner]: HealthIntegrationBannerWidget,
  [ProfileAppWidgetName.PaymentError]: PaymentErrorAlertWidget,
  [ProfileAppWidgetName.Steps]: StepsWidget,
};

export const getWidget = (name: ProfileAppWidgetName): WidgetComponent | null => widgets[name] ?? null;
