/*
 * Draws a settings row that ends in a switch. It is fully controlled: `checked` comes in, and the
 * switch changes when the caller passes a new value.
 */
import {ListItem, Text} from '@/ui';
import type {ListItemProps} from '@/ui/rows/ListItem';

interface SwitchRowProps extends Omit<ListItemProps, 'title' | 'onPress' | 'endComponent' | 'checked'> {
  title: string;
  titleVariant?: 'subtitle1' | 'subtitle1Bold';
  checked: boolean;
  disabled?: boolean;
  /**
   * Takes no arguments, because the row and the switch share it. Callers work out the next value
   * from their own state.
   */
  onChange: () => void;
}

/** Tapping anywhere on the row toggles the switch. */
export function SwitchRow({
  title,
  titleVariant = 'subtitle1',
  checked,
  disabled = false,
  onChange,
  ...row
}: SwitchRowProps) {
  // While disabled, both ways to toggle are off. The switch carries the title as its label, since
  // the row itself is not announced.
  return (
    <ListItem
      size="fit"
      showDivider={false}
      title={<Text variant={titleVariant}>{title}</Text>}
      endComponent={
        <ListItem.Switch aria-label={title} checked={checked} disabled={disabled} onCheckedChange={onChange} />
      }
      onPress={disabled ? undefined : onChange}
      // Only the switch is focusable and announced by screen readers.
      accessibilityRole={undefined}
      accessible={false}
      tabIndex={-1}
      {...row}
    />
  );
}
