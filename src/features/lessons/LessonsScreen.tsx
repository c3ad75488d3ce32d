import {memo, useMemo} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {QueryContent} from '@/shared/screen';
import {Skeleton, Stack, XStack, YStack} from '@/ui';
import {List} from '@/ui/layout/List';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

import type {Lesson} from './chosenLessons';
import {LessonCard} from './LessonCard';
import {useLessons} from './useLessons';

const GAP = 12;
/** Rows are ready before they come into sight, also for a quick finger. */
const DRAWN_AHEAD = 1200;

/** All lessons that the coach has sent, two in a row. */
export function LessonsScreen() {
  const {lessons, ...query} = useLessons();
  return (
    <YStack f={1} backgroundColor="$surfacePrimary">
      <QueryContent query={query} select={() => lessons} skeleton={<LessonsSkeleton />} module="LessonsScreen">
        {known => <LessonList lessons={known} />}
      </QueryContent>
    </YStack>
  );
}

type Row = [left: Lesson, right?: Lesson];

function LessonList({lessons}: {lessons: readonly Lesson[]}) {
  const {bottom} = useSafeAreaInsets();
  const rows = useMemo(
    () => lessons.flatMap((left, place): Row[] => (place % 2 === 0 ? [[left, lessons[place + 1]]] : [])),
    [lessons],
  );
  return (
    <List
      data={rows}
      keyExtractor={([{id}]) => id}
      renderItem={({item: [left, right]}) => <LessonRow left={left} right={right} />}
      drawDistance={DRAWN_AHEAD}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{paddingTop: 16, paddingBottom: 16 + bottom}}
    />
  );
}

const LessonRow = memo(({left, right}: {left: Lesson; right?: Lesson}) => (
  <XStack px="$16" pb={GAP} gap={GAP}>
    <LessonCard lesson={left} flexHorizontal={1} />
    {right ? <LessonCard lesson={right} flexHorizontal={1} /> : <Stack f={1} />}
  </XStack>
));
LessonRow.displayName = 'LessonRow';

const LessonsSkeleton = () => (
  <YStack p="$16" gap={GAP}>
    {[0, 1, 2].map(row => (
      <XStack key={row} gap={GAP}>
        {[0, 1].map(place => (
          <Stack key={place} f={1}>
            <Skeleton height={imageCardSizeMap.md.height} borderRadius="$12" />
          </Stack>
        ))}
      </XStack>
    ))}
  </YStack>
);
