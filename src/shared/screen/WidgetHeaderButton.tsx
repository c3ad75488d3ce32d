import {Button} from '@/ui';

interface WidgetHeaderButtonProps {
  text: string;
  onPress: () => void;
}

/** The `rightElement` of a `WidgetHeader`. Its text, not its padding, is aligned with the card below. */
export const WidgetHeaderButton = (props: WidgetHeaderButtonProps) => (
  <Button size="sm" colorVariant="ghost" mr={-12} {...props} />
);
