import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';

/** Also used in links. */
export type YouTabKey = 'progressTab' | 'streakTab' | 'libraryTab' | 'benefitsTab';

const keys: Partial<Record<ProfileAppWidgetName, YouTabKey>> = {
  [ProfileAppWidgetName.ProgressTab]: 'progressTab',
  [ProfileAppWidgetName.StreaksTab]: 'streakTab',
  [ProfileAppWidgetName.LibraryTab]: 'libraryTab',
  [ProfileAppWidgetName.BenefitsTab]: 'benefitsTab',
};

interface ConfiguredPage {
  name: ProfileAppWidgetName;
  children?: readonly {name: ProfileAppWidgetName}[] | null;
}

export interface YouTab {
  key: YouTabKey;
  widgets: ConfiguredPage['children'];
}

/** The configured tabs in the server's order. Skips those that this app version doesn't have. */
export const getYouTabs = (pages: readonly ConfiguredPage[] | null | undefined) =>
  (pages ?? []).flatMap(({name, children}): YouTab[] => {
    const key = keys[name];
    return key ? [{key, widgets: children}] : [];
  });
