import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {browser} from '@/platform/browser';
import {XStack, YStack} from '@/ui';
import {LegacyButton, LegacyText, MaterialCommunityIcons} from '@/ui/legacy';
import type {GlyphName} from '@/ui/legacy/glyphs';

interface FailedToLoadVideoPlaceholderProps {
  src: string;
  onRetry: () => Promise<void>;
}

/** Fills the video's box. */
export function FailedToLoadVideoPlaceholder({src, onRetry}: FailedToLoadVideoPlaceholderProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [isRetrying, setIsRetrying] = useState(false);
  const retry = async () => {
    setIsRetrying(true);
    await onRetry();
    setIsRetrying(false);
  };
  const openInBrowser = () => void browser.openWithSystem(src).catch((error: unknown) => console.warn(error));
  return (
    <YStack f={1} ai="center" jc="center" gap="$12">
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

const Action = ({label, icon, isLoading, onPress}: ActionProps) => (
  <LegacyButton variant="outline" colorScheme="gray" size="sm" flexDirection="column" alignItems="stretch" isLoading={isLoading} onPress={onPress}>
    <XStack ai="center" jc="space-between" gap="$8">
      <LegacyText variant="subtitle2" color="white" flexShrink={1}>
        {label}
      </LegacyText>
      <MaterialCommunityIcons name={icon} size={18} color="white" />
    </XStack>
  </LegacyButton>
);
