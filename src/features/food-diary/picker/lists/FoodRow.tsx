import {ActivityIndicator} from 'react-native';

import {AddAnimated, ListItem} from '@/ui';

import {FoodAvatar} from './FoodAvatar';

interface FoodRowProps {
  name: string;
  amount: string;
  image?: {thumbnailPath?: string | null} | null;
  isLoading?: boolean;
  /** Picks the food as it is. */
  onAdd: () => void;
  /** Opens the food, to choose how much of it. */
  onOpen?: () => void;
}

/** A food that can be picked with one press. */
export function FoodRow({name, amount, image, isLoading = false, onAdd, onOpen}: FoodRowProps) {
  return (
    <ListItem
      holdsControl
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
