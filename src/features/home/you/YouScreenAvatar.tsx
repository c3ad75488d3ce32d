import {useMutation} from '@apollo/client/react';
import {useEffect, useState} from 'react';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import {YouScreen_UpdateAvatarDocument} from '@/api/operations/account/YouScreen.generated';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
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
  const [previewUrl, setPreviewUrl] = useState<string>();
  const [updateAvatar, {loading}] = useMutation(YouScreen_UpdateAvatarDocument);
  const [startUpload, isUploading] = useUpload();
  const dropPreview = () => setPreviewUrl(undefined);

  const store = async (fileSecret: string) => {
    try {
      await updateAvatar({variables: {fileSecret}});
      Toast.show({status: 'success', title: t('common.saved')});
    } catch (error) {
      crashReports.captureMessage(`Failed to update profile image: ${(error as Error).message}`);
      Toast.show({status: 'error', title: t('profile.unknown_error')});
      dropPreview();
    }
  };

  const save = ({uri}: PickedMedia) => {
    setPreviewUrl(uri);
    void startUpload({
      file: {uri},
      fileType: 'image',
      isPublic: false,
      onCompleted: ({fileSecret}) => void store(fileSecret),
      onError: dropPreview,
    });
  };

  return {previewUrl, isSaving: isUploading || loading, save};
}

function useBlinking(isBlinking: boolean) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(isBlinking ? skeletonBlinkAnimationSequence() : withTiming(1));
  }, [isBlinking, opacity]);
  return useAnimatedStyle(() => ({opacity: opacity.get()}));
}
