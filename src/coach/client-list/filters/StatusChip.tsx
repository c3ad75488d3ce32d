/*
 * Renders a client status as a colored chip, filled when selected and pale otherwise. The status
 * can be passed whole or as a bare enum value, which is looked up in the list from
 * useClientStatusFilters.
 */
import {getContrast, transparentize} from 'color2k';
import type {ComponentProps} from 'react';

import type {ClientListFilter} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useTheme} from '@/ui';
import {getSelectedProps} from '@/ui/controls/getSelectedProps';
import {Chip, Palette} from '@/ui/messenger';

import {type ClientStatusFilter, useClientStatusFilters} from './useClientStatusFilters';

interface StatusChipProps extends ComponentProps<typeof Chip> {
  filter: ClientStatusFilter | ClientListFilter;
  isSelected: boolean;
}

export function StatusChip({filter, isSelected, ...chip}: StatusChipProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const filters = useClientStatusFilters();
  // An enum value without an entry in the list gives undefined, and the chip then renders nothing.
  // The hooks stay above that early return because React needs them in the same order on each
  // render.
  const status = typeof filter === 'string' ? filters.find(({value}) => value === filter) : filter;
  const {textPrimary} = useTheme().color;
  if (!status) return null;
  // White text needs a contrast above 4.5 and the full background. Unselected chips lose 0.8 of
  // their opacity, so an opaque color drops to 0.2 and keeps the primary text color.
  const isDark = isSelected && getContrast(status.color, Palette.white) > 4.5;
  return (
    <Chip
      label={status.label}
      color={status.color}
      contentColor={isDark ? Palette.white : textPrimary.val}
      icon={isSelected ? 'check-bold' : undefined}
      iconSize={16}
      {...(chip.onPress && getSelectedProps(isSelected))}
      deleteLabel={`${status.label}: ${t('clear')}`}
      style={!isSelected && {backgroundColor: transparentize(status.color, 0.8)}}
      {...chip}
    />
  );
}
