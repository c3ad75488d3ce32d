/*
 * Lays out the inside of a list row. The start component, title and subtitle share a growing inner
 * row, which `control` can turn into a button, while the end component stays outside it. Strings
 * get the standard text styles, and other nodes are rendered as they are. A string title is also
 * provided as context to the end component.
 */
import {memo, type ReactNode} from 'react';

import {RowTitleContext} from '../controls/RowTitleContext';
import {Stack, type StackProps, XStack} from '../layout/Stack';
import {Text, type TextProps} from '../text/Text';
import {getScaledLineCount} from '../text/textScale';
import type {ColorToken} from '../theme/tokens';

/**
 * `fit` is for rows that follow their content: it has no minimum height and allows more lines of
 * text.
 */
type ListItemSize = 'sm' | 'md' | 'lg' | 'fit';

/** Minimum row heights. Rows grow with the text size. */
export const listItemSizeMap = {sm: 44, md: 60, lg: 72, fit: null} as const;

/** `numberOfLines` increases with the text size. */
export function ListItemTitle({numberOfLines = 1, ...props}: TextProps) {
  // `numberOfLines` is taken out of the props, as the later spread would otherwise replace the
  // scaled count with the original one.
  return <Text color="$textPrimary" numberOfLines={getScaledLineCount(numberOfLines)} {...props} />;
}

/** 0 lines means no limit. */
export function ListItemSubtitle({numberOfLines = 1, ...props}: TextProps) {
  return (
    <Text variant="caption1" color="$textSecondary" numberOfLines={getScaledLineCount(numberOfLines)} {...props} />
  );
}

export interface ListItemContentProps {
  title?: ReactNode;
  subtitle?: ReactNode;
  startComponent?: ReactNode;
  endComponent?: ReactNode;
  size?: ListItemSize;
  /** Shows grey text and a crossed-out title. */
  checked?: boolean;
  showDivider?: boolean;
  dividerColor?: ColorToken;
  /** Turns everything except `endComponent` into a control. */
  control?: StackProps;
}

export function ListItemContentNoMemo({
  title,
  subtitle,
  startComponent,
  endComponent,
  size,
  checked = false,
  showDivider = false,
  dividerColor = '$borderPrimary',
  control,
}: ListItemContentProps) {
  const fits = size === 'fit';
  // Outside `fit`, the text gets two lines in total: both for a lone title, or one each for title
  // and subtitle, before scaling.
  const titleLines = fits ? 6 : subtitle ? 1 : 2;
  // Undefined rather than an object with an undefined colour, which would override the default
  // colours when spread.
  const checkedColor = checked ? ({color: '$textTertiary'} as const) : undefined;
  // The minimum height is undefined both without a size and for `fit`, whose null entry is
  // converted by `??`.
  return (
    <XStack
      width="100%"
      minHeight={(size && listItemSizeMap[size]) ?? undefined}
      // Space between enlarged text and the dividers.
      py={fits ? '$12' : size === 'lg' ? '$8' : '$4'}
      gap="$12"
      alignItems="center"
      borderBottomWidth={showDivider ? 1 : 0}
      borderBottomColor={dividerColor}
    >
      {/* With `auto`, phones truncate the end component despite free space; with 0, they push it off the screen. */}
      <XStack flexGrow={1} flexBasis="30%" gap="$12" alignItems="center" {...control}>
        {startComponent}
        <Stack flexGrow={1} flexShrink={1} gap={size === 'sm' ? 0 : '$4'}>
          {typeof title === 'string' ? (
            <ListItemTitle
              variant="subtitle1Bold"
              numberOfLines={titleLines}
              textDecorationLine={checked ? 'line-through' : undefined}
              {...checkedColor}
            >
              {title}
            </ListItemTitle>
          ) : (
            title
          )}
          {typeof subtitle === 'string' ? (
            <ListItemSubtitle numberOfLines={fits ? 0 : 1} {...checkedColor}>
              {subtitle}
            </ListItemSubtitle>
          ) : (
            subtitle
          )}
        </Stack>
      </XStack>
      <RowTitleContext value={typeof title === 'string' ? title : undefined}>{endComponent}</RowTitleContext>
    </XStack>
  );
}

/**
 * The comparison is shallow, so a new element or a new `control` object makes the content render
 * again.
 */
export const ListItemContent = memo(ListItemContentNoMemo);
