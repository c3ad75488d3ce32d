/*
 * Renders just the offer's title as plain text, without a way to open it.
 */
import {memo} from 'react';

import {Text} from '@/ui';

import type {OfferItemProps} from '../conversation/chatItem.types';

export const ChatListItemNewOffer = memo(function ChatListItemNewOffer({offer}: OfferItemProps) {
  return <Text variant="body1">{offer.title}</Text>;
});
