import {darken} from 'color2k';
import {useState} from 'react';
import type {AccessibilityProps} from 'react-native';

import {Checkbox} from '../controls/Checkbox';
import {Switch} from '../controls/Switch';
import {Avatar} from '../display/Avatar';
import {CARD_BORDER_RADIUS} from '../display/Card';
import {Icon} from '../icons/Icon';
import {Stack, type StackProps} from '../layout/Stack';
import {resolveColor, splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';
import {ListItemContent, type ListItemContentProps, ListItemSubtitle, ListItemTitle} from './ListItemContent';
import {Skeleton} from './Skeleton';
import {SwipeToDelete} from './SwipeToDelete';

export interface ListItemProps
  extends Omit<StackProps, 'children' | 'size'>, Omit<ListItemContentProps, 'checked' | 'control'> {
  isFirstItem?: boolean;
  /** Rounds the bottom corners and leaves the divider out. */
  isLastItem?: boolean;
  fullWidth?: boolean;
  bc?: StackProps['backgroundColor'];
  /** Lets the row be swiped to the left, to a button that calls this. */
  onDelete?: () => void;
  /** Its end can be pressed too: the button is what stands before, as no button may hold another one. */
  holdsControl?: boolean;
}

function ListItemRow({
  title,
  subtitle,
  startComponent,
  endComponent,
  size = 'lg',
  showDivider = true,
  dividerColor,
  isFirstItem = false,
  isLastItem = false,
  fullWidth = true,
  backgroundColor,
  bg,
  bc,
  onDelete,
  holdsControl = false,
  ...row
}: ListItemProps) {
  const colors = useColors();
  const [isPressed, setIsPressed] = useState(false);
  const ownBackground = backgroundColor ?? bg ?? bc;
  const corners: ViewStyleProps = {
    borderTopLeftRadius: isFirstItem ? CARD_BORDER_RADIUS : 0,
    borderTopRightRadius: isFirstItem ? CARD_BORDER_RADIUS : 0,
    borderBottomLeftRadius: isLastItem ? CARD_BORDER_RADIUS : 0,
    borderBottomRightRadius: isLastItem ? CARD_BORDER_RADIUS : 0,
  };
  const pressedBackground =
    typeof ownBackground === 'string' ? darken(resolveColor(ownBackground, colors), 0.1) : '$surfaceTertiary';

  const {onPress} = row;
  const getControl = (deleteAction?: AccessibilityProps): StackProps => ({
    ...deleteAction,
    accessibilityRole: 'button',
    borderRadius: '$8',
    onPress,
    onPressIn: () => setIsPressed(true),
    onPressOut: () => setIsPressed(false),
  });
  const isSplit = holdsControl && Boolean(onPress);

  const draw = (deleteAction?: AccessibilityProps) => (
    <Stack
      {...(isSplit
        ? // What is left of the row around its controls: for fingers alone.
          {accessible: false, tabIndex: -1}
        : {accessibilityRole: onPress ? 'button' : undefined, ...deleteAction})}
      width={fullWidth ? '100%' : undefined}
      px="$16"
      backgroundColor={ownBackground ?? (onDelete && '$surfacePrimary')}
      {...corners}
      pressStyle={onPress ? {backgroundColor: pressedBackground} : undefined}
      {...row}
      {...(isPressed && {backgroundColor: pressedBackground})}
    >
      <ListItemContent
        title={title}
        subtitle={subtitle}
        startComponent={startComponent}
        endComponent={endComponent}
        size={size}
        showDivider={showDivider && !isLastItem}
        dividerColor={dividerColor}
        control={isSplit ? getControl(deleteAction) : undefined}
      />
    </Stack>
  );
  if (!onDelete) return draw();
  const name = row['aria-label'] ?? row.accessibilityLabel ?? (typeof title === 'string' ? title : undefined);
  return (
    <SwipeToDelete name={name} onDelete={onDelete} corners={splitStyleProps(corners, colors).style}>
      {draw}
    </SwipeToDelete>
  );
}

interface ListItemLoadingProps extends Omit<ListItemProps, 'title' | 'subtitle' | 'startComponent' | 'endComponent'> {
  startSkeleton?: 'avatar' | 'none';
  endSkeleton?: 'checkbox' | 'none';
}

/** Stands for a row that is still loading. */
export function ListItemLoading({startSkeleton = 'avatar', endSkeleton, ...row}: ListItemLoadingProps) {
  return (
    <ListItemRow
      startComponent={startSkeleton === 'avatar' && <Skeleton size={40} borderRadius={12} />}
      title={<Skeleton.Text width="90%" />}
      subtitle={<Skeleton.Text width="70%" />}
      endComponent={endSkeleton === 'checkbox' && <Skeleton size={24} borderRadius="$8" />}
      {...row}
    />
  );
}

/** The standard row: texts, something at its start and its end, and a divider. With a press handler it is a button. */
export const ListItem = Object.assign(ListItemRow, {
  Avatar,
  Checkbox,
  Switch,
  Icon,
  Title: ListItemTitle,
  Subtitle: ListItemSubtitle,
  Loading: ListItemLoading,
});

/** `ListItem` without its parts. */
export {ListItemRow as _ListItem};
