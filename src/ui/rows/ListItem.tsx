/*
 * Builds a list row with a pressed colour, rounded outer corners and optional deletion by swiping,
 * and leaves the inner layout to `ListItemContent`. Either the whole row is the button or, in a
 * split row, only the part beside the end control. The inner button then reports presses through
 * state, so that the whole row still changes colour. With `onDelete`, the row is handed to
 * `SwipeToDelete` as a render function, whose argument is applied to the row or to its inner
 * button.
 */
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
  /** Rounds the bottom corners and hides the divider. */
  isLastItem?: boolean;
  fullWidth?: boolean;
  bc?: StackProps['backgroundColor'];
  /** Called by a delete button, which appears when the row is swiped to the left. */
  onDelete?: () => void;
  /** Set it if `endComponent` is a control. Then only the rest of the row is the button, as buttons can't be nested. */
  hasEndControl?: boolean;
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
  hasEndControl = false,
  ...row
}: ListItemProps) {
  const colors = useColors();
  const [isPressed, setIsPressed] = useState(false);
  // Three names for one prop, of which the first one set wins. They are taken out of `row`, so
  // spreading it later can't undo this choice.
  const ownBackground = backgroundColor ?? bg ?? bc;
  // A row that is both first and last gets four round corners. The same values are given to
  // `SwipeToDelete`, so both have the same outline.
  const corners: ViewStyleProps = {
    borderTopLeftRadius: isFirstItem ? CARD_BORDER_RADIUS : 0,
    borderTopRightRadius: isFirstItem ? CARD_BORDER_RADIUS : 0,
    borderBottomLeftRadius: isLastItem ? CARD_BORDER_RADIUS : 0,
    borderBottomRightRadius: isLastItem ? CARD_BORDER_RADIUS : 0,
  };
  // `darken` can't work with a theme token, so the colour is resolved first. Without a string to
  // darken, a fixed token is used.
  const pressedBackground =
    typeof ownBackground === 'string' ? darken(resolveColor(ownBackground, colors), 0.1) : '$surfaceTertiary';

  // Only read here, not removed from `row`. In a split row, the outer element therefore still gets
  // `onPress` and reacts to touches around the inner button.
  const {onPress} = row;
  // `deleteAction` is spread first, so it can't replace the role or the press handlers.
  const getControl = (deleteAction?: AccessibilityProps): StackProps => ({
    ...deleteAction,
    accessibilityRole: 'button',
    borderRadius: '$8',
    onPress,
    // A touch on the inner button doesn't trigger the outer row's `pressStyle`, so the state
    // carries the press outwards.
    onPressIn: () => setIsPressed(true),
    onPressOut: () => setIsPressed(false),
  });
  // Without `onPress` there is no button to separate from the end control, so the row stays whole.
  const isSplit = hasEndControl && Boolean(onPress);

  // The order of the props matters: `row` may override the defaults before it, and the pressed
  // colour comes last so that nothing in `row` hides it.
  const renderRow = (deleteAction?: AccessibilityProps) => (
    <Stack
      {...(isSplit
        ? // The area around the controls reacts to touch, but isn't exposed to screen readers or the keyboard.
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
  if (!onDelete) return renderRow();
  // An explicit label takes precedence over the title. A title that isn't a string can't be used
  // as a name, so the result may be undefined.
  const name = row['aria-label'] ?? row.accessibilityLabel ?? (typeof title === 'string' ? title : undefined);
  return (
    <SwipeToDelete name={name} onDelete={onDelete} cornerStyle={splitStyleProps(corners, colors).style}>
      {renderRow}
    </SwipeToDelete>
  );
}

interface ListItemLoadingProps extends Omit<ListItemProps, 'title' | 'subtitle' | 'startComponent' | 'endComponent'> {
  startSkeleton?: 'avatar' | 'none';
  endSkeleton?: 'checkbox' | 'none';
}

/**
 * Uses the real row, so the placeholders get the same padding and minimum height as loaded
 * content. The avatar is shown by default, while the checkbox must be requested.
 */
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

/** The standard list row. With `onPress`, it is a button. */
export const ListItem = Object.assign(ListItemRow, {
  Avatar,
  Checkbox,
  Switch,
  Icon,
  Title: ListItemTitle,
  Subtitle: ListItemSubtitle,
  Loading: ListItemLoading,
});

/** `ListItem` without its static components. */
export {ListItemRow as _ListItem};
