import {Button} from '@/ui';

interface WidgetHeaderButtonProps {
  text: string;
  onPress: () => void;
}

/** For the end of a widget's title row. Its text, not its box, ends where the card below does. */
export const WidgetHeaderButton = (props: WidgetHeaderButtonProps) => (
  <Button size="sm" colorVariant="ghost" mr={-12} {...props} />
);
