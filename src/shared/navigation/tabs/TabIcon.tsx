import {useMobileTranslation} from '@/i18n';
import {Badge, Icon, type IconName, Stack} from '@/ui';

/** What the tab bar tells a tab's icon. */
export interface TabIconProps {
  focused: boolean;
}

interface TabIconDrawingProps extends TabIconProps {
  name: IconName;
  /** Something new waits behind the tab, and the user can open it there: a dot must be able to go away. */
  hasBadge?: boolean;
}

export function TabIcon({name, focused, hasBadge}: TabIconDrawingProps) {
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
