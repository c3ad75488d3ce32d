import {useApolloClient} from '@apollo/client/react';

import {
  CreateStoryScreen_CreateStoryDocument,
  LiveSessionListScreen_ArchiveStoryDocument,
  LiveSessionListScreen_StoriesDocument,
} from '@/api/operations/stories/Stories.generated';
import type {CoachStoryCreateInput} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useSaveItem} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';
import {Toast} from '@/ui';

/** Uploads the picture or video, once, and makes a story of it. */
export function usePublishStory(media: PickedMedia) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const {upload, getFileId, forget} = useUploadOnce();

  const create = async (story: Omit<CoachStoryCreateInput, 'fileSecret'>) => {
    const {fileSecret} = await upload(media);
    return client.mutate({mutation: CreateStoryScreen_CreateStoryDocument, variables: {input: {...story, fileSecret}}});
  };
  const {isSaving, save} = useSaveItem({
    module: 'CreateStoryScreen',
    about: media.uri,
    create,
    // A story can't be changed. Its file belongs to it, so the next one needs its own.
    update: async (id, story) => {
      await client.mutate({mutation: LiveSessionListScreen_ArchiveStoryDocument, variables: {id}});
      forget();
      return create(story);
    },
    query: LiveSessionListScreen_StoriesDocument,
    variables: {},
    items: ({me}) => me?.coach?.stories,
    isSame: ({file}) => file !== null && file.id === getFileId(media.uri),
    isUnique: true,
    onSaved: () => Toast.show({status: 'success', title: t('published')}),
  });
  return {isPublishing: isSaving, publish: save};
}
