import {useApolloClient} from '@apollo/client/react';

import {
  CreateStoryScreen_CreateStoryDocument,
  LiveSessionListScreen_ArchiveStoryDocument,
  LiveSessionListScreen_StoriesDocument,
} from '@/api/operations/stories/Stories.generated';
import type {CoachStoryCreateInput} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';
import {Toast} from '@/ui';

/** Uploads the picture or video, once, and makes a story of it. */
export function usePublishStory(media: PickedMedia) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({
    module: 'CreateStoryScreen',
    changes: [LiveSessionListScreen_StoriesDocument],
  });
  const {upload, getFileId, forget} = useUploadOnce();

  const publish = (story: Omit<CoachStoryCreateInput, 'fileSecret'>) => {
    const create = async () => {
      const {fileSecret} = await upload(media);
      return client.mutate({
        mutation: CreateStoryScreen_CreateStoryDocument,
        variables: {input: {...story, fileSecret}},
      });
    };
    return saveAndClose(create, {
      creates: {
        query: LiveSessionListScreen_StoriesDocument,
        variables: {},
        items: data => data.me?.coach?.stories,
        sent: story,
        isUnique: true,
        isSame: ({file}) => file !== null && file.id === getFileId(media.uri),
        // A story can't be changed. Its file belongs to it, so the next one needs its own.
        correct: async ({id}) => {
          await client.mutate({mutation: LiveSessionListScreen_ArchiveStoryDocument, variables: {id}});
          forget();
          return create();
        },
      },
      onSaved: () => Toast.show({status: 'success', title: t('published')}),
    });
  };
  return {isPublishing: isSaving, isPublished: isSaved, publish};
}
