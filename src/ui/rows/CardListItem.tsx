/*
 * Puts the content of a list row into a card. The content's props are picked out by name and the
 * rest goes to the card, while `checked` goes to both.
 */
import type {ComponentProps} from 'react';

import {Checkbox} from '../controls/Checkbox';
import {Avatar} from '../display/Avatar';
import {Card} from '../display/Card';
import {Icon} from '../icons/Icon';
import {ListItemContent, type ListItemContentProps} from './ListItemContent';

interface CardListItemProps
  extends
    Omit<ComponentProps<typeof Card>, 'children' | 'size'>,
    Omit<ListItemContentProps, 'showDivider' | 'dividerColor'> {
  fullWidth?: boolean;
}

function CardListItemRow({
  title,
  subtitle,
  startComponent,
  endComponent,
  size = 'lg',
  checked,
  fullWidth = true,
  ...card
}: CardListItemProps) {
  // `card` is spread last, so a caller's width or padding replaces the defaults set here.
  return (
    <Card width={fullWidth ? '100%' : undefined} paddingVertical={0} checked={checked} {...card}>
      <ListItemContent
        title={title}
        subtitle={subtitle}
        startComponent={startComponent}
        endComponent={endComponent}
        size={size}
        checked={checked}
      />
    </Card>
  );
}

/**
 * The components are attached to the function itself, so callers can write `CardListItem.Avatar`
 * with a single import.
 */
export const CardListItem = Object.assign(CardListItemRow, {Avatar, Checkbox, Icon});
