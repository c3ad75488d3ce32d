/*
 * Hands the row avatar a nutrition icon and the thumbnail path, undefined without an image.
 */
import {ListItem} from '@/ui';

interface FoodAvatarProps {
  image?: {thumbnailPath?: string | null} | null;
}

export const FoodAvatar = ({image}: FoodAvatarProps) => (
  <ListItem.Avatar
    bg="$iconBackground"
    src={image?.thumbnailPath}
    icon={<ListItem.Avatar.Icon name="NutritionIcon" />}
  />
);
