/*
 * Lists story groups as a horizontal row of round avatars, and pressing one opens the story viewer
 * at that group. The stored record of seen stories decides which rings are highlighted.
 * StoryRowItem draws the ring and label around whatever child it gets, so it can also be used
 * without a story group.
 */
import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useEffect} from 'react';

import {useStoredRecord} from '@/core/storage/storedRecord';
import {useMobileTranslation} from '@/i18n';
import {ScrollView, Stack, Text} from '@/ui';

import {ROW_HEIGHT} from './rowHeight';
import {getStoryViewerScreen} from './screens';
import {findUnseen, seenStories} from './seenStories';
import {StoryAvatar} from './StoryAvatar';
import {type StoryGroup, TODAY} from './storyGroups';

/**
 * The ring and gap count on both sides: 60 + 2 * (2 + 2) = 68. The border lies inside that width,
 * which leaves 64 for the content and so a gap of 2 around the avatar.
 */
const AVATAR = 60;
const RING = 2;
const GAP = 2;
/** Diameter including the ring. */
const CIRCLE = AVATAR + 2 * (RING + GAP);

interface StoryRowProps {
  groups: StoryGroup[];
  /** Rendered before the first avatar. */
  leading?: ReactNode;
}

/** Marks groups with unseen stories. */
export function StoryRow({groups, leading}: StoryRowProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const [seen] = useStoredRecord(seenStories());
  // Loads the viewer when the row mounts, so that the first press has less to wait for. The void
  // keeps the effect from returning a value, which React would take for a cleanup function.
  useEffect(() => void getStoryViewerScreen.preload(), []);
  return (
    <ScrollView
      horizontal
      flexGrow={0}
      height={ROW_HEIGHT}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{px: '$16', gap: '$12'}}
    >
      {leading}
      {groups.map(group => {
        const [first] = group.stories;
        // An image without a thumbnail hides its whole group, because StoryAvatar would show it
        // with a play icon. Only the first story counts. The viewer still receives the full groups
        // array, including groups hidden here.
        if (first?.kind === 'image' && !first.thumbnailUri) return null;
        return (
          <StoryRowItem
            key={group.name}
            label={group.name === TODAY ? t('today') : group.name}
            isMarked={findUnseen(group, seen) >= 0}
            onPress={() => navigation.navigate('StoryViewerScreen', {groups, name: group.name})}
          >
            <StoryAvatar group={group} size={AVATAR} />
          </StoryRowItem>
        );
      })}
    </ScrollView>
  );
}

interface StoryRowItemProps {
  label: string;
  isMarked?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The width is fixed to the circle, so the label gets a single line and its font scaling is capped
 * at 1.2 to limit the height.
 */
export const StoryRowItem = ({label, isMarked = false, onPress, children}: StoryRowItemProps) => (
  <Stack
    accessibilityRole="button"
    aria-label={label}
    onPress={onPress}
    width={CIRCLE}
    ai="center"
    gap="$4"
    borderRadius="$12"
    pressStyle={{opacity: 0.7}}
  >
    <Stack
      width={CIRCLE}
      height={CIRCLE}
      borderRadius={CIRCLE}
      borderWidth={RING}
      borderColor={isMarked ? '$coachPrimary' : '$borderSecondary'}
      ai="center"
      jc="center"
    >
      {children}
    </Stack>
    <Text variant="caption1" numberOfLines={1} maxFontSizeMultiplier={1.2}>
      {label}
    </Text>
  </Stack>
);
