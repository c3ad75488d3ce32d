/*
 * Shows a coach the number of views of the current story and a button to delete it. A press hands
 * the story to `useDelete`, which gets the texts to confirm with, the mutation to send, a check
 * whether the story is gone, and the cleanup that follows. While the deletion runs, its state is
 * passed up through `onPauseChange`, so the viewer doesn't move on to another story.
 */
import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  LiveSessionListScreen_ArchiveStoryDocument,
  LiveSessionListScreen_StoriesDocument,
} from '@/api/operations/stories/Stories.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {Icon, IconButton, Text, Toast, XStack} from '@/ui';

import type {Story} from '../storyGroups';

interface CoachOverlayProps {
  story: Story;
  /** Called with true while the story is being deleted, to keep it on screen. */
  onPauseChange: (isPaused: boolean) => void;
}

export function CoachOverlay({story, onPauseChange}: CoachOverlayProps) {
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const {bottom} = useSafeAreaInsets();
  const client = useApolloClient();
  const {remove, isDeleting} = useDelete<Story>({
    module: 'StoryViewerScreen',
    confirmation: {title: t('delete_title'), description: t('delete_confirm')},
    send: ({id}) => client.mutate({mutation: LiveSessionListScreen_ArchiveStoryDocument, variables: {id}}),
    // Decides by the coach's current list of stories, queried past the cache, since a cached list
    // could still contain the deleted id.
    isDeleted: async ({id}) => {
      const data = await queryUncached(client, LiveSessionListScreen_StoriesDocument, {});
      return lacksId(data?.me?.coach?.stories, id);
    },
    onDeleted: ({id}) => {
      // Removes the normalized `CoachStory` object itself, so the cached lists that refer to it no
      // longer return it and needn't be updated one by one.
      client.cache.evict({id: client.cache.identify({__typename: 'CoachStory', id})});
      Toast.show({status: 'info', title: t('deleted')});
    },
    screenItemId: story.id,
  });
  // Runs on mount too and then reports false. `onPauseChange` should keep its identity between
  // renders, or the same value is reported again.
  useEffect(() => onPauseChange(isDeleting), [isDeleting, onPauseChange]);
  return (
    <XStack
      position="absolute"
      left={16}
      right={16}
      bottom={bottom + 16}
      ai="center"
      jc="space-between"
      pointerEvents="box-none"
    >
      <XStack
        accessible
        role="img"
        aria-label={`${t('views')}: ${formatLocaleNumber(story.views)}`}
        ai="center"
        gap="$4"
        px="$8"
        py="$4"
        bg="$black"
        borderRadius="$8"
      >
        <Icon name="ViewersIcon" size={20} color="$white" />
        <Text variant="body2" color="$white">
          {formatLocaleNumber(story.views)}
        </Text>
      </XStack>
      <IconButton
        icon="TrashIcon"
        size="sm"
        variant="contained"
        aria-label={t('delete_title')}
        loading={isDeleting}
        onPress={() => remove(story)}
      />
    </XStack>
  );
}
