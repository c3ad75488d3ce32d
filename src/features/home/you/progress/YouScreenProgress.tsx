/*
 * Renders a tab's configured widgets in their given order, and a message instead if they turn out
 * to take up no space. Prefetching comes first: until it reports ready, there is only a skeleton.
 * After that, `widgets` decides between an alert, nothing and the list. The list's measured height
 * is kept as state and mounts the message, which then waits a little before it becomes visible.
 */
import {useNavigation} from '@react-navigation/native';
import {memo, useState} from 'react';

import {ProfileAppNavigationTabName, type ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useDelay} from '@/core/react/useDelay';
import {useMobileTranslation} from '@/i18n';
import {EmptyState, TabPage} from '@/shared/screen';
import {Button, YStack} from '@/ui';

import {MissingConfigAlert} from '../../widgets/MissingConfigAlert';
import {usePrefetchedWidgets} from '../../widgets/usePrefetchedWidgets';
import {Widget} from '../../widgets/Widget';
import {WidgetsSkeleton} from '../../widgets/WidgetsSkeleton';

interface YouScreenProgressProps {
  widgets: readonly {name: ProfileAppWidgetName}[] | null | undefined;
}

export const YouScreenProgress = memo(function YouScreenProgress({widgets}: YouScreenProgressProps) {
  const isReady = usePrefetchedWidgets(ProfileAppNavigationTabName.You);
  // Widgets without data render nothing. For a new client, that may be all of them.
  const [isEmpty, setIsEmpty] = useState(false);
  // This comes before the check of `widgets`, so a missing configuration isn't reported while
  // prefetching still runs. New hooks must go above this early return.
  if (!isReady) {
    return (
      <YStack gap="$16" pt="$4">
        <WidgetsSkeleton />
      </YStack>
    );
  }
  // Null and undefined count as a missing configuration. An empty list is a valid one and renders
  // nothing, not even the message.
  if (!widgets) return <MissingConfigAlert />;
  if (widgets.length === 0) return null;
  // The measured stack is as high as its widgets, so a height of 0 means that none rendered
  // anything. A widget that appears later changes the height, which triggers `onLayout` again and
  // removes the message. The message must stay outside this stack, or its own height would hide
  // it. `flexGrow` makes the content fill the page, so that the message's auto margins can center
  // it.
  return (
    <TabPage contentContainerStyle={{flexGrow: 1, pt: '$4', pb: '$32'}}>
      <YStack gap="$16" onLayout={({nativeEvent}) => setIsEmpty(nativeEvent.layout.height === 0)}>
        {widgets.map(({name}) => (
          <Widget key={name} widgetName={name} />
        ))}
      </YStack>
      {isEmpty && <NoProgressYet />}
    </TabPage>
  );
});

/** Wait for the widgets' data before showing the empty state. */
const EMPTY_STATE_DELAY_MS = 1000;

/**
 * Mounted only while the list's height is 0. If a widget gets its data within the delay, this
 * disappears before it has shown anything.
 */
function NoProgressYet() {
  const {t} = useMobileTranslation();
  const {enableCheckIn} = useProfileSettings().profileSettings;
  const navigation = useNavigation();
  const isVisible = useDelay(EMPTY_STATE_DELAY_MS, true);
  if (!isVisible) return null;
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
