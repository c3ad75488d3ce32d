import {useApolloClient} from '@apollo/client/react';
import {useEffect, useState} from 'react';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import {YouScreen_AvatarDocument, YouScreen_UpdateAvatarDocument} from '@/api/operations/account/YouScreen.generated';
import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useSaveEach} from '@/shared/form';
import {type PickedMedia, useMediaMenu, useUpload} from '@/shared/media';
import {Avatar, avatarSizeMap, Icon, Stack, Toast} from '@/ui';
import {skeletonBlinkAnimationSequence} from '@/ui/rows/Skeleton';

const SQUARE = {allowsEditing: true, aspect: [1, 1]} satisfies Parameters<typeof useMediaMenu>[0]['options'];

interface YouScreenAvatarProps {
  /** The stored picture. */
  imageUrl?: string;
}

/** The client's picture. A press offers to change it. */
export function YouScreenAvatar({imageUrl}: YouScreenAvatarProps) {
  const {t} = useMobileTranslation();
  const {previewUrl, isSaving, save} = useAvatarUpdate();
  const {openMenu, menu} = useMediaMenu({onSelect: save, allowedMediaTypes: 'images', options: SQUARE});
  const blinking = useBlinking(isSaving);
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

/** Shows a chosen picture at once, and the stored one again when it can't be saved. */
function useAvatarUpdate() {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const [previewUrl, setPreviewUrl] = useState<string>();
  const [startUpload, isUploading] = useUpload();
  const {saving, save: store} = useSaveEach({
    module: 'YouScreenAvatar',
    failureTitle: t('profile.unknown_error'),
    changes: [UseProfile_SettingsDocument],
  });

  const save = ({uri}: PickedMedia) => {
    // Another one may have been chosen meanwhile.
    const dropPreview = () => setPreviewUrl(current => (current === uri ? undefined : current));
    setPreviewUrl(uri);
    void startUpload({
      file: {uri},
      fileType: 'image',
      isPublic: false,
      onCompleted: async ({fileSecret, response}) => {
        const {id} = response.fileUploadComplete;
        const isStored = await store(
          id,
          () => client.mutate({mutation: YouScreen_UpdateAvatarDocument, variables: {fileSecret}}),
          {
            hasArrived: async () =>
              (await askServer(client, YouScreen_AvatarDocument, {}))?.me?.profile?.avatar?.id === id,
            onSaved: () => Toast.show({status: 'success', title: t('common.saved')}),
          },
        );
        if (!isStored) dropPreview();
      },
      onError: dropPreview,
    });
  };

  return {previewUrl, isSaving: isUploading || saving.length > 0, save};
}

function useBlinking(isBlinking: boolean) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(isBlinking ? skeletonBlinkAnimationSequence() : withTiming(1));
  }, [isBlinking, opacity]);
  return useAnimatedStyle(() => ({opacity: opacity.get()}));
}
