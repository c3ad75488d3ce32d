import type {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {Widget} from './Widget';

/** The widgets that the server has configured for a tab, in its order. */
export function TabWidgets({tab}: {tab: ProfileAppNavigationTabName}) {
  const {getNavigationTabByName} = useProfileApp();
  return getNavigationTabByName(tab)?.children?.map(({name}, position) => <Widget key={position} widgetName={name} />);
}
