/*
 * Draws a settings row with a chevron. The remaining props are spread last, so a caller can
 * replace the defaults, as `PushNotificationSettingListItem` does with `size`. A disabled row
 * loses its `onPress` and is also marked as disabled for assistive technology.
 */
import {ListItem, Stack, Text} from '@/ui';
import type {ListItemProps} from '@/ui/rows/ListItem';

interface SettingsItemProps extends Omit<ListItemProps, 'title'> {
  title?: string;
}

/** A settings row that opens another screen. */
export const SettingsItem = ({title, disabled, onPress, ...row}: SettingsItemProps) => (
  <ListItem
    size="sm"
    showDivider={false}
    title={<Text variant="subtitle1">{title}</Text>}
    endComponent={
      <Stack flexShrink={0}>
        <ListItem.Icon name="ChevronRightIcon" color="$textSecondary" />
      </Stack>
    }
    accessibilityRole="button"
    aria-disabled={disabled}
    onPress={disabled ? undefined : onPress}
    {...row}
  />
);
