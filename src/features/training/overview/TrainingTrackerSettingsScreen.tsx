/*
 * Shows the full variant of the training settings in a scroll view whose bottom padding grows with
 * the safe area.
 */
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ScrollView} from '@/ui';

import {TrainingSettings} from './TrainingSettings';

export function TrainingTrackerSettingsScreen() {
  const {bottom} = useSafeAreaInsets();
  return (
    <ScrollView f={1} bg="$surfacePrimary" contentContainerStyle={{p: '$16', pb: bottom + 16}}>
      <TrainingSettings variant="full" />
    </ScrollView>
  );
}
