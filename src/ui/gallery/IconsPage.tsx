import {Icon, type IconProps} from '../icons/Icon';
import {iconComponents} from '../icons/registry';
import {Stack, XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';

const sizes = ['$16', '$20', '$24', '$32', '$48'] as const;
const withForms = [
  'TodayIcon',
  'ActivitiesIcon',
  'NutritionIcon',
  'ChatIcon',
  'ProfileSquareIcon',
  'GroupsIcon',
  'LeadIcon',
  'NoteIcon',
  'StarIcon',
  'ThumbsUpIcon',
  'ThumbsDownIcon',
] as const;

function Row({color, ...icon}: Pick<IconProps, 'name' | 'variant' | 'color'>) {
  return (
    <XStack gap="$12" ai="center" p="$8">
      {sizes.map(size => (
        <Icon key={size} {...icon} size={size} color={color} />
      ))}
    </XStack>
  );
}

/** All drawings together, so that one that is unlike its family shows. */
export default function IconsPage() {
  return (
    <YStack gap="$24">
      <XStack flexWrap="wrap" rowGap="$16">
        {iconComponents.map(({name}) => (
          <YStack key={name} w="20%" ai="center" gap="$4">
            <Icon name={name} />
            <Text variant="micro" numberOfLines={1}>
              {name.slice(0, -'Icon'.length)}
            </Text>
          </YStack>
        ))}
      </XStack>
      {withForms.map(name => (
        <YStack key={name}>
          <Text variant="caption1">{name}</Text>
          <Row name={name} variant="outlined" color="$textSecondary" />
          <Row name={name} variant="filled" />
        </YStack>
      ))}
      <Stack bg="$surfaceInvert" br="$12" p="$12">
        <XStack flexWrap="wrap" gap="$12">
          {iconComponents.map(({name}) => (
            <Icon key={name} name={name} size="$20" color="$white" />
          ))}
        </XStack>
      </Stack>
    </YStack>
  );
}
