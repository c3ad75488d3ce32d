import {ListItem} from '@/ui';

interface FoodAvatarProps {
  image?: {thumbnailPath?: string | null} | null;
}

/** A food's picture, or the drawing that stands for food. */
export const FoodAvatar = ({image}: FoodAvatarProps) => (
  <ListItem.Avatar
    bg="$iconBackground"
    src={image?.thumbnailPath}
    icon={<ListItem.Avatar.Icon name="NutritionIcon" />}
  />
);
