/*
 * Stands in for a video that could not be loaded. The view measures itself, and the measured size
 * picks between a lone retry button and two labelled actions, one to retry and one to open the
 * source outside the app. Both layouts use the same retry function and the same busy flag, so a
 * change of layout during a retry keeps it marked as running.
 */
import {useState} from 'react';
import type {LayoutChangeEvent} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {openWithSystem} from '@/shared/links';
import {XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyButton, LegacyIconButton, LegacyText, MaterialCommunityIcons} from '@/ui/legacy';
import type {GlyphName} from '@/ui/legacy/glyphs';

interface FailedToLoadVideoPlaceholderProps {
  src: string;
  onRetry: () => Promise<void>;
}

/** A thumbnail only has space for the retry button. */
export function FailedToLoadVideoPlaceholder({src, onRetry}: FailedToLoadVideoPlaceholderProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [isRetrying, setIsRetrying] = useState(false);
  // The size is unknown until the first layout event, so the full version is rendered first.
  const [isSmall, setIsSmall] = useState(false);
  const retry = async () => {
    setIsRetrying(true);
    await onRetry();
    setIsRetrying(false);
  };
  const openInBrowser = () => void openWithSystem(src).catch((error: unknown) => console.warn(error));
  // Both layouts attach this handler, so the choice follows later size changes too. The bounds are
  // exclusive: 180 by 140 still gets the full version, while 179 by 300 counts as small.
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => setIsSmall(layout.width < 180 || layout.height < 140);
  if (isSmall) {
    return (
      <YStack f={1} ai="center" jc="center" onLayout={measure}>
        <LegacyIconButton
          icon={<MaterialCommunityIcons name="reload" color="white" />}
          isDisabled={isRetrying}
          onPress={() => void retry()}
          {...getAccessibilityProps('button', t('try_again'))}
        />
      </YStack>
    );
  }
  return (
    <YStack f={1} ai="center" jc="center" gap="$12" onLayout={measure}>
      <LegacyText variant="subtitle2" color="white" textAlign="center">
        {t('failed_to_load_video')}
      </LegacyText>
      <YStack width="80%" gap="$8">
        <Action label={t('try_again')} icon="reload" isLoading={isRetrying} onPress={() => void retry()} />
        <Action label={t('open_in_browser')} icon="open-in-new" onPress={openInBrowser} />
      </YStack>
    </YStack>
  );
}

interface ActionProps {
  label: string;
  icon: GlyphName;
  isLoading?: boolean;
  onPress: () => void;
}

/**
 * Stretching the content lets the row fill the button, with the label and icon at opposite ends. A
 * long label shrinks instead of pushing the icon out.
 */
const Action = ({label, icon, isLoading, onPress}: ActionProps) => (
  <LegacyButton
    variant="outline"
    colorScheme="gray"
    size="sm"
    flexDirection="column"
    alignItems="stretch"
    isLoading={isLoading}
    onPress={onPress}
  >
    <XStack ai="center" jc="space-between" gap="$8">
      <LegacyText variant="subtitle2" color="white" flexShrink={1}>
        {label}
      </LegacyText>
      <MaterialCommunityIcons name={icon} size={18} color="white" />
    </XStack>
  </LegacyButton>
);
