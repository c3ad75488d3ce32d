/*
 * Renders a tag as a chip, used for tags and follow-up choices that can be switched on or off. A
 * selected exclusion gets an eye-off icon; other cases get an outlined chip with a dot in the
 * tag's color, which holds a check mark once selected.
 */
import type {ComponentProps} from 'react';

import {useMobileTranslation} from '@/i18n';
import {getSelectedProps} from '@/ui/controls/getSelectedProps';
import {MaterialCommunityIcons} from '@/ui/legacy';
import {Chip, ColorDot, Palette} from '@/ui/messenger';

interface ClientTagProps extends ComponentProps<typeof Chip> {
  tag: {name: string | null; shortName: string | null; color: string | null};
  isSelected: boolean;
  /** Whether clients with this tag are excluded. */
  exclude?: boolean;
  shortName?: boolean;
}

export function ClientTag({tag, isSelected, exclude = false, shortName = false, ...chip}: ClientTagProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // There is no fallback between the two names: with shortName set, a tag that only has a name
  // gets an empty label.
  const label = (shortName ? tag.shortName : tag.name) ?? '';
  const variantProps =
    exclude && isSelected
      ? ({icon: 'eye-off'} as const)
      : ({
          variant: 'outlined',
          icon: (
            <ColorDot color={tag.color ?? undefined}>
              {isSelected && <MaterialCommunityIcons name="check-bold" size={16} color={Palette.white} />}
            </ColorDot>
          ),
        } as const);
  // Caller props are spread last, so a passed icon or style replaces the one set here, including
  // the opacity. Selection props are added only if the chip can be pressed.
  return (
    <Chip
      label={label}
      {...(chip.onPress && getSelectedProps(isSelected))}
      deleteLabel={`${label}: ${t('clear')}`}
      style={{opacity: isSelected ? 1 : 0.7}}
      {...variantProps}
      {...chip}
    />
  );
}
