/*
 * Shows all lessons in a scrolling list with two cards per row. The lessons come from `useLessons`
 * without a filter and are grouped into pairs, since the list itself knows only rows. While they
 * load, a skeleton with the same columns and gaps takes their place.
 */
import {memo, useMemo} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {QueryContent} from '@/shared/screen';
import {Skeleton, Stack, XStack, YStack} from '@/ui';
import {List} from '@/ui/layout/List';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

import type {Lesson} from './filterLessons';
import {LessonCard} from './LessonCard';
import {useLessons} from './useLessons';

const GAP = 12;
/** Render rows early enough for fast scrolling. */
const DRAW_DISTANCE = 1200;

export function LessonsScreen() {
  // `lessons` is separate from the rest of the query's state, so `select` ignores its argument and
  // returns them directly.
  const {lessons, ...query} = useLessons();
  return (
    <YStack f={1} backgroundColor="$surfacePrimary">
      <QueryContent query={query} select={() => lessons} skeleton={<LessonsSkeleton />} module="LessonsScreen">
        {loaded => <LessonList lessons={loaded} />}
      </QueryContent>
    </YStack>
  );
}

type Row = [left: Lesson, right?: Lesson];

function LessonList({lessons}: {lessons: readonly Lesson[]}) {
  const {bottom} = useSafeAreaInsets();
  // Starts a row at each even index. Five lessons give three rows, the last with `right` undefined
  // because the index is past the end. Memoized so that the rows stay the same objects until the
  // lessons change.
  const rows = useMemo(
    () => lessons.flatMap((left, index): Row[] => (index % 2 === 0 ? [[left, lessons[index + 1]]] : [])),
    [lessons],
  );
  // The left lesson's id identifies a row, as each lesson starts at most one. The bottom inset
  // keeps the last row clear of the system's controls.
  return (
    <List
      data={rows}
      keyExtractor={([{id}]) => id}
      renderItem={({item: [left, right]}) => <LessonRow left={left} right={right} />}
      drawDistance={DRAW_DISTANCE}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{paddingTop: 16, paddingBottom: 16 + bottom}}
    />
  );
}

/**
 * The empty stack takes up the right half, so a single last card doesn't stretch over the full
 * width.
 */
const LessonRow = memo(({left, right}: {left: Lesson; right?: Lesson}) => (
  <XStack px="$16" pb={GAP} gap={GAP}>
    <LessonCard lesson={left} flexHorizontal={1} />
    {right ? <LessonCard lesson={right} flexHorizontal={1} /> : <Stack f={1} />}
  </XStack>
));
// `memo` got an arrow function without a name, so developer tools need this one.
LessonRow.displayName = 'LessonRow';

/**
 * Uses the height of the cards' "md" size, so the two have to change together.
 */
const LessonsSkeleton = () => (
  <YStack p="$16" gap={GAP}>
    {[0, 1, 2].map(row => (
      <XStack key={row} gap={GAP}>
        {[0, 1].map(index => (
          <Stack key={index} f={1}>
            <Skeleton height={imageCardSizeMap.md.height} borderRadius="$12" />
          </Stack>
        ))}
      </XStack>
    ))}
  </YStack>
);
