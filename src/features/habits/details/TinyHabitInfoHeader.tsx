/*
 * Shows a habit's title beside its category icon, with a fixed translated label as the subtitle.
 */
import type {TinyHabitCategory} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Avatar, Stack} from '@/ui';
import {ListItemContent} from '@/ui/rows/ListItemContent';

import {getTinyHabitIconName} from '../habitIcons';

interface TinyHabitInfoHeaderProps {
  title: string;
  /**
   * Null is passed on as it is, so choosing an icon for a habit without a category is left to
   * `getTinyHabitIconName`.
   */
  tinyHabitCategory: TinyHabitCategory | null;
}

export function TinyHabitInfoHeader({title, tinyHabitCategory}: TinyHabitInfoHeaderProps) {
  const {t} = useMobileTranslation({keyPrefix: 'habits'});
  return (
    <Stack mb="$16">
      <ListItemContent
        title={title}
        subtitle={t('habit')}
        startComponent={<Avatar icon={<Avatar.Icon name={getTinyHabitIconName(tinyHabitCategory)} />} />}
      />
    </Stack>
  );
}
