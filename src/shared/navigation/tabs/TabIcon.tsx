import {useMobileTranslation} from '@/i18n';
import {Badge, Icon, type IconName, Stack} from '@/ui';

/** Passed by the tab bar. */
export interface TabIconProps {
  focused: boolean;
}

interface TabIconWithBadgeProps extends TabIconProps {
  name: IconName;
  /** Set it only for news that the user can open in this tab, or the dot would never disappear. */
  hasBadge?: boolean;
}

export function TabIcon({name, focused, hasBadge}: TabIconWithBadgeProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <Stack>
      <Icon name={name} variant={focused ? 'filled' : 'outlined'} color={focused ? '$textPrimary' : '$textSecondary'} />
      {hasBadge && (
        <Stack position="absolute" top={0} right={-3} role="img" aria-label={t('new')}>
          <Badge colorVariant="error" />
        </Stack>
      )}
    </Stack>
  );
}
