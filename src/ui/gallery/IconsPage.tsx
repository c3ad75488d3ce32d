/*
 * Draws the registry's icons first in a captioned grid, five to a row, then without captions on an
 * inverted background, once for each variant.
 */
import {Icon} from '../icons/Icon';
import {iconComponents} from '../icons/registry';
import {XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';

/** Shows all icons together, so that inconsistent ones stand out. */
export default function IconsPage() {
  // The caption drops the last four characters, so 'PlusIcon' reads 'Plus'. It relies on names
  // ending in 'Icon', since the slice does not check what it cuts off.
  return (
    <>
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
      {(['outlined', 'filled'] as const).map(variant => (
        <XStack key={variant} flexWrap="wrap" gap="$12" p="$12" br="$12" bg="$surfaceInvert">
          {iconComponents.map(({name}) => (
            <Icon key={name} name={name} variant={variant} size="$20" color="$white" />
          ))}
        </XStack>
      ))}
    </>
  );
}
