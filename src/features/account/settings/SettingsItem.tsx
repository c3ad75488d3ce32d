import {ListItem, Text} from '@/ui';

interface SettingsItemProps {
  title: string;
  onPress: () => void;
}

/** A row of the settings list. It leads somewhere. */
export const SettingsItem = ({title, onPress}: SettingsItemProps) => (
  <ListItem
    size="sm"
    showDivider={false}
    title={<Text variant="subtitle1">{title}</Text>}
    endComponent={<ListItem.Icon name="ChevronRightIcon" color="$textSecondary" />}
    onPress={onPress}
  />
);
