/*
 * Shows the sessions of one shared plan as cards in two columns, below an optional introduction.
 * The query takes no id: the plan is picked from the result by the id in the route, and an unknown
 * id leads to the not-found screen. Sessions that failed to load are kept apart from a plan that
 * has none, so the one case offers a retry and the other an empty state.
 */
import {useQuery} from '@apollo/client/react';
import {transparentize} from 'color2k';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {SharedWorkoutPlanScreenDocument} from '@/api/operations/training/SharedPlans.generated';
import {useMobileTranslation} from '@/i18n';
import {NotFoundScreen, RetryAlert} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {ExpandableText} from '@/shared/text';
import {hasLoadFailed} from '@/shared/widgets';
import {Skeleton, Stack, Text, XStack, YStack} from '@/ui';
import {List} from '@/ui/layout/List';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {NoSessions} from './NoSessions';
import {selectSharedPlans} from './sharedPlans';
import {useOpenSession} from './useOpenSession';
import {WorkoutSessionCard, type WorkoutSessionCardFragment} from './WorkoutSessionCard';

/**
 * Keeps the order and fills rows of two: five items give three rows, the last with a single item.
 * No items give no rows, so the list shows its empty component.
 */
const toPairs = <Item,>(items: readonly Item[]) =>
  Array.from({length: Math.ceil(items.length / 2)}, (_, row) => items.slice(2 * row, 2 * row + 2));

/** The sessions of a plan that all clients of the product share. */
export function SharedWorkoutPlanSessionsScreen() {
  const {sharedWorkoutPlanId} = useParams('SharedWorkoutPlanSessionsScreen');
  const query = useQuery(SharedWorkoutPlanScreenDocument, {fetchPolicy: 'cache-first'});
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <QueryContent
        query={query}
        select={selectSharedPlans}
        skeleton={<Loading />}
        whenMissing={<NotFoundScreen />}
        module="SharedWorkoutPlanSessionsScreen"
      >
        {plans => {
          const plan = plans.find(({id}) => id === sharedWorkoutPlanId);
          if (!plan) return <NotFoundScreen />;
          const version = plan.latestVersion;
          const hasFailed = hasLoadFailed(query, version?.sessions);
          // A failure counts as something to show, or it would look like a plan without sessions.
          // With just an introduction, `Sessions` still renders it and puts the empty state below.
          return version?.sessions?.length || version?.introContent || hasFailed ? (
            <Sessions {...version} onRetry={hasFailed ? query.refetch : undefined} />
          ) : (
            <NoSessions />
          );
        }}
      </QueryContent>
    </YStack>
  );
}

interface SessionsProps {
  id?: string;
  introContent?: string | null;
  sessions?: WorkoutSessionCardFragment[] | null;
  /** Set if the sessions failed to load. */
  onRetry?: () => Promise<unknown>;
}

function Sessions({id: workoutPlanVersionId, introContent, sessions, onRetry}: SessionsProps) {
  const {bottom} = useSafeAreaInsets();
  const openSession = useOpenSession();
  // A row is keyed by its first session, which exists because `toPairs` makes no empty rows. A
  // single card gets an empty stack beside it, so that it doesn't stretch over both columns.
  return (
    <List
      data={toPairs(sessions ?? [])}
      keyExtractor={([first]) => first!.id}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{...styles.list, paddingBottom: 16 + bottom}}
      ItemSeparatorComponent={Gap}
      ListHeaderComponent={introContent ? <Introduction text={introContent} /> : null}
      ListEmptyComponent={onRetry ? <RetryAlert onRetry={onRetry} /> : NoSessions}
      renderItem={({item: pair}) => (
        <XStack gap="$16" jc="space-evenly">
          {pair.map(session => (
            <WorkoutSessionCard
              key={session.id}
              session={session}
              size="md"
              flexHorizontal={1}
              onPress={({id}) => openSession({id, workoutPlanVersionId})}
            />
          ))}
          {pair.length === 1 && <Stack f={1} />}
        </XStack>
      )}
    />
  );
}

const Gap = () => <Stack height={16} />;

function Introduction({text}: {text: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // The same colour as the screen's background, so the end of the collapsed text fades into it.
  const {surfaceSecondary} = useColors();
  return (
    <YStack gap="$8" pb="$24">
      <Text variant="title2" numberOfLines={1} accessibilityRole="header">
        {t('introduction')}
      </Text>
      <ExpandableText
        expandableText={text}
        renderAsHtml
        gradientColors={[transparentize(surfaceSecondary, 1), surfaceSecondary]}
      />
    </YStack>
  );
}

/**
 * Uses the padding, gap and card height of the real list, so the layout hardly moves when the data
 * arrives.
 */
const Loading = () => (
  <XStack p="$16" gap="$16">
    {[0, 1].map(index => (
      <Stack key={index} f={1}>
        <Skeleton height={imageCardSizeMap.md.height} borderRadius="$12" />
      </Stack>
    ))}
  </XStack>
);

const styles = StyleSheet.create({list: {padding: 16}});
