import {useRef} from 'react';

import {ProfileAppNavigationTabName, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {EmptyState, FloatingActionButton, TabPage} from '@/shared/screen';
import {useRefreshedWidget} from '@/shared/widgets';
import {YStack} from '@/ui';

import {AddEntryBottomSheet} from '../add-entry/AddEntryBottomSheet';
import {getWidget} from '../widgets/registry';
import {TabWidgets} from '../widgets/TabWidgets';
import {useActivitiesScreenEmptyState} from './useActivitiesScreenEmptyState';

export function ActivitiesScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  const addEntrySheetRef = useRef<UncontrolledActionSheetHandle>(null);
  const {showEmptyState} = useActivitiesScreenEmptyState();
  useRefreshedWidget(getWidget(ProfileAppWidgetName.WorkoutPlan));
  return (
    <YStack f={1}>
      <TabPage bg="$surfaceSecondary" contentContainerStyle={{pt: '$16', pb: '$64', gap: '$16'}}>
        <TabWidgets tab={ProfileAppNavigationTabName.Activities} />
        {showEmptyState && (
          <YStack pt="$64">
            <EmptyState
              illustration="ShoesIllustration"
              headline={t('no_activities_yet')}
              subtitle={t('add_or_track_activities')}
            />
          </YStack>
        )}
      </TabPage>
      <FloatingActionButton onPress={() => addEntrySheetRef.current?.expand()} />
      <AddEntryBottomSheet ref={addEntrySheetRef} showCheckinOption={false} />
    </YStack>
  );
}
