/*
 * Shows the client's avatar as a button that opens a media menu, then uploads the picked image and
 * makes it the new avatar. useAvatarUpdate sets a local preview at once, while the upload and the
 * mutation wait their turn in a queue shared by the whole module. The picture blinks while
 * isSaving is true.
 */
import {useApolloClient} from '@apollo/client/react';
import {useEffect, useState} from 'react';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import {YouScreen_AvatarDocument, YouScreen_UpdateAvatarDocument} from '@/api/operations/account/YouScreen.generated';
import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {createQueue} from '@/platform/createQueue';
import {useSave} from '@/shared/form';
import {type PickedMedia, UploadError, uploadFile, useMediaMenu} from '@/shared/media';
import {Avatar, avatarSizeMap, Icon, Stack, Toast} from '@/ui';
import {skeletonBlinkAnimationSequence} from '@/ui/rows/Skeleton';

const SQUARE = {allowsEditing: true, aspect: [1, 1]} satisfies Parameters<typeof useMediaMenu>[0]['options'];

interface YouScreenAvatarProps {
  imageUrl?: string;
}

export function YouScreenAvatar({imageUrl}: YouScreenAvatarProps) {
  const {t} = useMobileTranslation();
  const {previewUrl, isSaving, save} = useAvatarUpdate();
  const {openMenu, menu} = useMediaMenu({
    onSelect: media => void save(media),
    allowedMediaTypes: 'images',
    options: SQUARE,
  });
  const blinking = useBlinking(isSaving);
  // The preview wins over the stored image. It isn't cleared after a successful save, so imageUrl
  // shows again only after a remount or when a later save fails.
  const src = previewUrl ?? imageUrl;

  return (
    <>
      <Stack
        accessibilityRole="button"
        aria-label={t('bodySnapshots.pick_image')}
        aria-busy={isSaving}
        hitSlop={10}
        pressStyle={{opacity: 0.7}}
        onPress={openMenu}
      >
        <Animated.View style={blinking}>
          {src ? (
            <Avatar size="xs" src={src} />
          ) : (
            <Icon name="ProfileSquareIcon" variant="filled" color="$textTertiary" size={avatarSizeMap.xs.avatarSize} />
          )}
        </Animated.View>
      </Stack>
      {menu}
    </>
  );
}

/** Upload one at a time, so a slow first upload can't replace a newer image. */
const enqueue = createQueue();

/** Shows the new image immediately, and the old one again if saving fails. */
function useAvatarUpdate() {
  const {t} = useMobileTranslation();
  const {t: tMessenger} = useMessengerTranslation({keyPrefix: 'conversation'});
  const client = useApolloClient();
  const [previewUrl, setPreviewUrl] = useState<string>();
  const {isSaving, save: store} = useSave({
    module: 'YouScreenAvatar',
    failureTitle: error =>
      error instanceof UploadError ? `${tMessenger('upload_error')}\n${error.eventId}` : t('profile.unknown_error'),
    changes: [UseProfile_SettingsDocument],
    lockKey: 'YouScreenAvatar',
  });

  const save = async ({uri}: PickedMedia) => {
    setPreviewUrl(uri);
    // Shared by the two callbacks below: send fills it in, and isApplied uses it to recognise this
    // very upload.
    let fileId: string | undefined;
    const send = async () => {
      // The upload comes first because the mutation needs its fileSecret. If the upload throws,
      // the mutation isn't sent and the avatar on the server stays as it was.
      const {file, fileSecret} = await uploadFile(client, {file: {uri}, fileType: 'image', isPublic: false});
      fileId = file.id;
      return client.mutate({mutation: YouScreen_UpdateAvatarDocument, variables: {fileSecret}});
    };
    const isSaved = await enqueue(() =>
      store(send, {
        // Success means that the profile's avatar has the id of this upload; a different avatar
        // doesn't count. Without a fileId the upload never finished, so the answer is false
        // without a request.
        isApplied: async () =>
          fileId !== undefined &&
          (await queryUncached(client, YouScreen_AvatarDocument, {}))?.me?.profile?.avatar?.id === fileId,
        onSaved: () => Toast.show({status: 'success', title: t('common.saved')}),
        // A later retry could replace a newer image.
        retryAfterLeave: false,
      }),
    );
    // The user may have selected another image in the meantime.
    if (!isSaved) setPreviewUrl(current => (current === uri ? undefined : current));
  };

  return {previewUrl, isSaving, save};
}

/**
 * The opacity lives in a shared value, so the animation runs without rendering the component
 * again. When blinking ends, withTiming(1) fades back to full opacity from wherever the sequence
 * was.
 */
function useBlinking(isBlinking: boolean) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(isBlinking ? skeletonBlinkAnimationSequence() : withTiming(1));
  }, [isBlinking, opacity]);
  return useAnimatedStyle(() => ({opacity: opacity.get()}));
}
