/*
 * Shows a coach's own stories as a row of groups, led by an item that starts a new story. The
 * query result is grouped relative to the current time for the row, while its highlight names go
 * to the leading item. That item opens a menu for gallery, photo or video, and whichever way the
 * media is picked, it ends in the same callback, which moves on to the creation screen. The
 * query's `refetch` serves both the return to this screen and the retry button.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useMemo, useState} from 'react';

import {LiveSessionListScreen_StoriesDocument} from '@/api/operations/stories/Stories.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {MediaSelectionMenu, type PickedMedia, useCamera, useMediaPicker} from '@/shared/media';
import {useRefreshOnReturn} from '@/shared/navigation';
import {hasLoadFailed} from '@/shared/widgets';
import {Icon, Text, YStack} from '@/ui';

import {getHighlightNames, toStoryGroups} from '../storyGroups';
import {StoryRow, StoryRowItem} from '../StoryRow';

/** Hidden if the coach has no access to stories. */
export function CoachStories() {
  const {coachStories} = useCoachFeatures();
  return coachStories && <Stories />;
}

function Stories() {
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const query = useQuery(LiveSessionListScreen_StoriesDocument);
  const {data, refetch} = query;
  useRefreshOnReturn(refetch);

  const stories = data?.me?.coach?.stories;
  const now = useNow();
  // Grouping depends on the time as well as on the data, so a change of either regroups. Until
  // data arrives, `stories` is undefined and the groups are made from an empty list.
  const groups = useMemo(() => toStoryGroups(stories ?? [], now), [stories, now]);
  return (
    <YStack gap="$12">
      <Text variant="title2" accessibilityRole="header" mx="$16">
        {t('title')}
      </Text>
      <StoryRow groups={groups} leading={<NewStory existingCategories={getHighlightNames(stories ?? [])} />} />
      {hasLoadFailed(query, stories) && <RetryAlert mx="$16" onRetry={refetch} />}
    </YStack>
  );
}

function NewStory({existingCategories}: {existingCategories: string[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const navigation = useNavigation();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const closeMenu = () => setIsMenuOpen(false);
  const onSelect = (media: PickedMedia) => {
    // Needed for the gallery, which leaves the menu open until something is picked. The camera
    // also passes `closeMenu` as `onStart`, and closing twice just leaves the state at false.
    closeMenu();
    // The names travel as a param, so the creation screen offers the highlights known at this
    // moment, even if the list is refetched later.
    navigation.navigate('CreateStoryScreen', {media, existingCategories});
  };
  // No `onStart`: the menu stays open if the user cancels.
  const {openMediaPicker} = useMediaPicker({onSelect});
  const {openPhotoCamera, openVideoCamera} = useCamera({onSelect, onStart: closeMenu});
  return (
    <>
      <StoryRowItem label={t('new')} onPress={() => setIsMenuOpen(true)}>
        <Icon name="PlusLargeIcon" size="$24" />
      </StoryRowItem>
      <MediaSelectionMenu
        isOpen={isMenuOpen}
        onOpenGallery={() => void openMediaPicker()}
        onOpenPhotoCamera={() => void openPhotoCamera()}
        onOpenVideoCamera={() => void openVideoCamera()}
        onCloseMenu={closeMenu}
      />
    </>
  );
}
