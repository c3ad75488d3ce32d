import {ScrollView} from 'react-native';

import type {SteadyScrollViewProps} from './SteadyScrollView.types';

/** A scroll view that holds still what one reads while something else comes in above. */
export const SteadyScrollView = ({steadyFrom, ...props}: SteadyScrollViewProps) => (
  <ScrollView
    keyboardShouldPersistTaps="handled"
    maintainVisibleContentPosition={steadyFrom === undefined ? undefined : {minIndexForVisible: steadyFrom}}
    {...props}
  />
);
