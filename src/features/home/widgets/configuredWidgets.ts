import type {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {isNotNullish} from '@/i18n';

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

/** The widgets that the server has put on the tabs, and those inside them, as far as this app has them. */
export const getConfiguredWidgets = (tabs: readonly ConfiguredTab[]) =>
  tabs.flatMap(tab => (tab.children ?? []).flatMap(traverseWidgets).map(getWidget).filter(isNotNullish));

/** Brings the widgets' code. */
export const preloadWidgets = (tabs: readonly ConfiguredTab[]) =>
  Promise.allSettled(getConfiguredWidgets(tabs).map(async ({preload}) => preload?.()));
