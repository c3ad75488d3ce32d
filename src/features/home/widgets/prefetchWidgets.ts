/*
 * Loads the code and data of the tabs' widgets before they are drawn, and remembers which tabs are
 * done. The widget tree of a tab is flattened, names without a component are dropped, and the rest
 * are preloaded and fetched in parallel. Both weak collections are keyed by the configuration
 * object itself, so a new object from the server starts a new prefetch.
 */
import type {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {currentLogin} from '@/core/graphql/currentLogin';
import {prefetchQuery} from '@/core/graphql/staleResponseLink';
import {getDateLocale, i18n, isNotNullish, type Locale} from '@/i18n';
import {type DateRange, getDateRangeForPeriod, getDayInterval, Period} from '@/shared/periods';

import {getWidget} from './registry';

interface WidgetNode {
  name: ProfileAppWidgetName;
  children?: WidgetNode[] | null;
}

interface ConfiguredTab {
  children?: WidgetNode[] | null;
}

const traverseWidgets = ({name, children}: WidgetNode): ProfileAppWidgetName[] => [
  name,
  ...(children ?? []).flatMap(traverseWidgets),
];

/** The tab's widgets, including nested ones. Skips those that this app version doesn't have. */
const getConfiguredWidgets = ({children}: ConfiguredTab) =>
  (children ?? []).flatMap(traverseWidgets).map(getWidget).filter(isNotNullish);

const asInterval = ([from, to]: DateRange) => ({from: from.toISOString(), to: to.toISOString()});

function fetchAll(tab: ConfiguredTab) {
  // Without a client, only the code is loaded.
  const {graphQLClient} = currentLogin;
  const now = new Date();
  const locale = getDateLocale(i18n.language as Locale);
  const intervals = {
    weekInterval: asInterval(getDateRangeForPeriod({period: Period.Week, date: now, locale})),
    dayInterval: getDayInterval(now),
  };
  // The async callbacks below turn even an exception thrown directly by preload or fetch into a
  // rejection, which allSettled absorbs.
  const widgets = getConfiguredWidgets(tab);
  // Ignore errors here: the widget queries again and shows them.
  return Promise.allSettled([
    ...widgets.map(async ({preload}) => preload?.()),
    ...widgets.map(async ({fetch}) => graphQLClient && fetch?.({query: prefetchQuery(graphQLClient), ...intervals})),
  ]);
}

/**
 * Filled as soon as the loading starts, so that later callers share the running promise.
 */
const prefetches = new WeakMap<ConfiguredTab, Promise<void>>();
/**
 * Filled when the loading has ended, so that a component can ask synchronously in its first
 * render.
 */
const prefetchedTabs = new WeakSet<ConfiguredTab>();

export const hasPrefetched = (tab: ConfiguredTab) => prefetchedTabs.has(tab);

/** Loads the code and data of a tab's widgets, once per configuration from the server. */
export function prefetchTab(tab: ConfiguredTab) {
  // Failed requests don't reject fetchAll, so a tab counts as prefetched even then, and isn't
  // loaded again here.
  const prefetch = prefetches.get(tab) ?? fetchAll(tab).then(() => void prefetchedTabs.add(tab));
  prefetches.set(tab, prefetch);
  return prefetch;
}

export const prefetchWidgets = (tabs: readonly ConfiguredTab[]) => Promise.all(tabs.map(prefetchTab));
