import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';

/** The pages of the You tab. Links name them too. */
export type YouTabKey = 'progressTab' | 'streakTab' | 'libraryTab' | 'benefitsTab';

const keys: Partial<Record<ProfileAppWidgetName, YouTabKey>> = {
  [ProfileAppWidgetName.ProgressTab]: 'progressTab',
  [ProfileAppWidgetName.StreaksTab]: 'streakTab',
  [ProfileAppWidgetName.LibraryTab]: 'libraryTab',
  [ProfileAppWidgetName.BenefitsTab]: 'benefitsTab',
};

interface ConfiguredPage {
  name: ProfileAppWidgetName;
  /** The widgets on it. */
  children?: readonly {name: ProfileAppWidgetName}[] | null;
}

export interface YouTab {
  key: YouTabKey;
  widgets: ConfiguredPage['children'];
}

/** The pages that the server has configured, in its order. Names that this app doesn't know are left out. */
export const getYouTabs = (pages: readonly ConfiguredPage[] | null | undefined) =>
  (pages ?? []).flatMap(({name, children}): YouTab[] => {
    const key = keys[name];
    return key ? [{key, widgets: children}] : [];
  });
