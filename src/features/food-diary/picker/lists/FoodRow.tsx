/*
 * Lays out one food of a picker list with avatar, name, amount and add button. While isLoading is
 * set, a spinner replaces the button. Without onOpen, the row itself has no press handler.
 */
import {ActivityIndicator} from 'react-native';

import {AddAnimated, ListItem} from '@/ui';

import {FoodAvatar} from './FoodAvatar';

interface FoodRowProps {
  name: string;
  amount: string;
  image?: {thumbnailPath?: string | null} | null;
  isLoading?: boolean;
  onAdd: () => void;
  /** Opens the food to choose an amount. */
  onOpen?: () => void;
}

export function FoodRow({name, amount, image, isLoading = false, onAdd, onOpen}: FoodRowProps) {
  return (
    <ListItem
      hasEndControl
      startComponent={<FoodAvatar image={image} />}
      title={name}
      subtitle={amount}
      endComponent={
        isLoading ? <ActivityIndicator size="small" /> : <AddAnimated aria-label={`+ ${name}`} onPress={onAdd} />
      }
      onPress={onOpen}
    />
  );
}
