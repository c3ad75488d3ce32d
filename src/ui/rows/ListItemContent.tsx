import {memo, type ReactNode} from 'react';

import {RowTitleContext} from '../controls/RowTitleContext';
import {Stack, type StackProps, XStack} from '../layout/Stack';
import {Text, type TextProps} from '../text/Text';
import {getScaledLineCount} from '../text/textScale';
import type {ColorToken} from '../theme/tokens';

type ListItemSize = 'sm' | 'md' | 'lg' | 'fit';

/** Row heights by size. A row grows where its text is enlarged; `fit` always follows its content. */
export const listItemSizeMap = {sm: 44, md: 60, lg: 72, fit: null} as const;

/** `numberOfLines` is meant for texts of the usual size. */
export function ListItemTitle({numberOfLines = 1, ...props}: TextProps) {
  return <Text color="$textPrimary" numberOfLines={getScaledLineCount(numberOfLines)} {...props} />;
}

/** Cut like the title; 0 lines stand for all. */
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
  /** Greys the texts and strikes the title through. */
  checked?: boolean;
  showDivider?: boolean;
  dividerColor?: ColorToken;
  /** Makes all but the end a control of its own. */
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
  const titleLines = fits ? 6 : subtitle ? 1 : 2;
  const checkedColor = checked ? ({color: '$textTertiary'} as const) : undefined;
  return (
    <XStack
      width="100%"
      minHeight={(size && listItemSizeMap[size]) ?? undefined}
      // Keeps enlarged texts off the dividers.
      py={fits ? '$12' : size === 'lg' ? '$8' : '$4'}
      gap="$12"
      alignItems="center"
      borderBottomWidth={showDivider ? 1 : 0}
      borderBottomColor={dividerColor}
    >
      {/* By its own width, phones would cut what stands at the end beside free space; from 0, they push it over the edge. */}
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

/** The inner layout of a row: what stands at its start, its texts, and what stands at its end. */
export const ListItemContent = memo(ListItemContentNoMemo);
