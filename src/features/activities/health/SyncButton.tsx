/*
 * Offers a full-width button that requests a sync of the past 30 days. A press disables it, shows
 * a toast and then calls the parent, without waiting for a result.
 */
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Icon, Text, Toast, XStack} from '@/ui';

/** Can only be pressed once. */
export function SyncButton({onPress}: {onPress: () => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
  // Nothing sets this back to false, so the button stays disabled until it is mounted again, even
  // if the sync fails.
  const [isDisabled, setIsDisabled] = useState(false);

  const handlePress = () => {
    setIsDisabled(true);
    Toast.show({status: 'success', title: t('sync_in_progress')});
    onPress();
  };

  return (
    <XStack
      accessibilityRole="button"
      disabled={isDisabled}
      onPress={handlePress}
      width="100%"
      minHeight={48}
      px="$16"
      py="$12"
      gap="$12"
      alignItems="center"
      justifyContent="space-between"
      borderWidth={1}
      borderColor="$borderPrimary"
      borderRadius="$12"
      backgroundColor={isDisabled ? '$controlsDisabled' : '$white'}
      pressStyle={{backgroundColor: '$surfaceSecondary'}}
    >
      <Text variant="subtitle1" flexShrink={1}>
        {t('sync_past_30_days')}
      </Text>
      <Icon name="RotateIcon" color="$textPrimary" />
    </XStack>
  );
}
