import {useNavigation} from '@react-navigation/native';
import {memo, useState} from 'react';

import {ProfileAppNavigationTabName, type ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useDelay} from '@/core/react/useDelay';
import {useMobileTranslation} from '@/i18n';
import {EmptyState, TabPage} from '@/shared/screen';
import {Button, YStack} from '@/ui';

import {FailedSetup} from '../../widgets/FailedSetup';
import {usePrefetchedWidgets} from '../../widgets/usePrefetchedWidgets';
import {Widget} from '../../widgets/Widget';
import {WidgetsSkeleton} from '../../widgets/WidgetsSkeleton';

interface YouScreenProgressProps {
  /** Those that the server has put on this page, in its order. */
  widgets: readonly {name: ProfileAppWidgetName}[] | null | undefined;
}

/** How far the client has come. */
export const YouScreenProgress = memo(function YouScreenProgress({widgets}: YouScreenProgressProps) {
  const isReady = usePrefetchedWidgets(ProfileAppNavigationTabName.You);
  // A widget draws nothing for who has nothing to show there: on the first day that may be all of them.
  const [isEmpty, setIsEmpty] = useState(false);
  if (!isReady) {
    return (
      <YStack gap="$16" pt="$4">
        <WidgetsSkeleton />
      </YStack>
    );
  }
  if (!widgets) return <FailedSetup />;
  if (widgets.length === 0) return null;
  return (
    <TabPage contentContainerStyle={{flexGrow: 1, pt: '$4', pb: '$32'}}>
      <YStack gap="$16" onLayout={({nativeEvent}) => setIsEmpty(nativeEvent.layout.height === 0)}>
        {widgets.map(({name}) => (
          <Widget key={name} widgetName={name} />
        ))}
      </YStack>
      {isEmpty && <NothingYet />}
    </TabPage>
  );
});

/** The widgets may still be waiting for their data. */
const PATIENCE_MS = 1000;

function NothingYet() {
  const {t} = useMobileTranslation();
  const {enableCheckIn} = useProfileSettings().profileSettings;
  const navigation = useNavigation();
  const hasWaited = useDelay(PATIENCE_MS, true);
  if (!hasWaited) return null;
  return (
    <YStack gap="$24" ai="center" my="auto">
      <EmptyState illustration="ShoesIllustration" headline={t('workouts.no_progress_details')} />
      {enableCheckIn && (
        <Button
          text={t('onboarding_tasks.tasks.check_in.button')}
          onPress={() => navigation.navigate('CheckInScreen')}
        />
      )}
    </YStack>
  );
}
