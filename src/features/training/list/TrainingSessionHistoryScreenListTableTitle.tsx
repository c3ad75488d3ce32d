/*
 * Draws the heading above the tables of a set as a list item without side padding or a divider.
 * The subtitle and the picture are left out if they are empty.
 */
import {ListItem} from '@/ui';

interface TrainingSessionHistoryScreenListTableTitleProps {
  title: string;
  subtitle?: string;
  avatarUrl?: string | null;
  onPress?: () => void;
}

export const TrainingSessionHistoryScreenListTableTitle = ({
  title,
  subtitle,
  avatarUrl,
  onPress,
}: TrainingSessionHistoryScreenListTableTitleProps) => (
  <ListItem
    size="md"
    px={0}
    showDivider={false}
    title={title}
    subtitle={subtitle && <ListItem.Subtitle numberOfLines={2}>{subtitle}</ListItem.Subtitle>}
    endComponent={avatarUrl && <ListItem.Avatar src={avatarUrl} bg="$iconBackground" />}
    onPress={onPress}
    pressStyle={{opacity: 0.8}}
  />
);
