/*
 * Uploads the picked file and publishes it as a story, such that a retry after a lost response
 * doesn't leave a duplicate. `create` uploads first, as the mutation needs the resulting secret.
 * `useSaveItem` gets the list query and a comparison by file to recognize a story that was created
 * earlier, and `update` to replace it.
 */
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

export function usePublishStory(media: PickedMedia) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const {upload, getFileId, clearUploads} = useUploadOnce();

  const create = async (story: Omit<CoachStoryCreateInput, 'fileSecret'>) => {
    const {fileSecret} = await upload(media);
    return client.mutate({mutation: CreateStoryScreen_CreateStoryDocument, variables: {input: {...story, fileSecret}}});
  };
  const {isSaving, save} = useSaveItem({
    module: 'CreateStoryScreen',
    itemKey: media.uri,
    create,
    // Stories can't be edited, only replaced. A file can't be attached twice, so upload it again.
    update: async (id, story) => {
      // Archiving comes first: if it fails, the error ends the update before a second story is
      // created.
      await client.mutate({mutation: LiveSessionListScreen_ArchiveStoryDocument, variables: {id}});
      clearUploads();
      return create(story);
    },
    query: LiveSessionListScreen_StoriesDocument,
    variables: {},
    items: ({me}) => me?.coach?.stories,
    // Compares files because text and highlight can change between attempts. A story without a
    // file matches nothing.
    isSame: ({file}) => file !== null && file.id === getFileId(media.uri),
    isUnique: true,
    onSaved: () => Toast.show({status: 'success', title: t('published')}),
  });
  return {isPublishing: isSaving, publish: save};
}
