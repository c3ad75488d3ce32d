/*
 * Renders a row with a large category icon beside a title and a subtitle. It keeps no state, and
 * an undefined category goes straight to `getTinyHabitIconName`, which picks the icon.
 */
import type {TinyHabitCategory} from '@/api/schemaTypes.generated';
import {Avatar, Stack} from '@/ui';
import {ListItemContent} from '@/ui/rows/ListItemContent';

import {getTinyHabitIconName} from '../habitIcons';

interface TinyHabitsCreateScreenHeaderProps {
  title: string;
  subtitle: string;
  category: TinyHabitCategory | undefined;
}

/** What the client has chosen so far, and what comes next. */
export const TinyHabitsCreateScreenHeader = ({title, subtitle, category}: TinyHabitsCreateScreenHeaderProps) => (
  <Stack mb="$32">
    <ListItemContent
      title={title}
      subtitle={subtitle}
      startComponent={<Avatar size="lg" icon={<Avatar.Icon name={getTinyHabitIconName(category)} />} />}
    />
  </Stack>
);
