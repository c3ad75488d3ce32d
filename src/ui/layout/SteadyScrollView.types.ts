import type {Ref} from 'react';
import type {ScrollView, ScrollViewProps} from 'react-native';

export interface SteadyScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  /** The place of the first child that is held; those before it may grow and shrink. Without it nothing is. */
  steadyFrom?: number;
}
