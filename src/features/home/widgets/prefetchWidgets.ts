import type {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {queryAhead} from '@/core/graphql/fetchedAheadLink';
import {loginInForce} from '@/core/graphql/tokenHolder';
import {getDateLocale, i18n, isNotNullish, type Locale} from '@/i18n';
import {type DateRange, getDateRangeForPeriod, getDayInterval, Period} from '@/shared/periods';

import {getWidget} from './registry';

interface WidgetNode {
  name: ProfileAppWidgetName;
  children?: WidgetNode[] | null;
}

type ConfiguredTabs = readonly {children?: WidgetNode[] | null}[];

const traverseWidgets = ({name, children}: WidgetNode): ProfileAppWidgetName[] => [
  name,
  ...(children ?? []).flatMap(traverseWidgets),
];

/** The widgets that the server has put on the tabs, and those inside them, as far as this app has them. */
const getConfiguredWidgets = (tabs: ConfiguredTabs) =>
  tabs.flatMap(tab => (tab.children ?? []).flatMap(traverseWidgets).map(getWidget).filter(isNotNullish));

const asInterval = ([from, to]: DateRange) => ({from: from.toISOString(), to: to.toISOString()});

function fetchAll(tabs: ConfiguredTabs) {
  const {graphQLClient} = loginInForce;
  const now = new Date();
  const locale = getDateLocale(i18n.language as Locale);
  const intervals = {
    weekInterval: asInterval(getDateRangeForPeriod({period: Period.Week, date: now, locale})),
    dayInterval: getDayInterval(now),
  };
  const widgets = getConfiguredWidgets(tabs);
  // What fails is tried again by the widget itself, which also tells it.
  return Promise.allSettled([
    ...widgets.map(async ({preload}) => preload?.()),
    ...widgets.map(async ({fetch}) => graphQLClient && fetch?.({query: queryAhead(graphQLClient), ...intervals})),
  ]);
}

const prefetches = new WeakMap<ConfiguredTabs, Promise<void>>();
const arrived = new WeakSet<ConfiguredTabs>();

export const hasPrefetched = (tabs: ConfiguredTabs) => arrived.has(tabs);

/** Brings the code and the data of every configured widget, once for each configuration that the server sends. */
export function prefetchWidgets(tabs: ConfiguredTabs) {
  const prefetch = prefetches.get(tabs) ?? fetchAll(tabs).then(() => void arrived.add(tabs));
  prefetches.set(tabs, prefetch);
  return prefetch;
}
