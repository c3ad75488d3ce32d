import {useState} from 'react';

import {ActionButton} from '../buttons/ActionButton';
import {Avatar, avatarSizeMap} from '../display/Avatar';
import {Badge} from '../display/Badge';
import {Banner} from '../display/Banner';
import {Card} from '../display/Card';
import {ChatCard} from '../display/ChatCard';
import {Image} from '../display/Image';
import {Stack, XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';

const HOUR = 3_600_000;
const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR);

/** A picture without a server: a drawing as an address. */
const PICTURE = `data:image/svg+xml;utf8,${encodeURIComponent(
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">
    <path fill="#9bcbfa" d="M0 0h40v40H0z"/>
    <path fill="#fff" d="M20 8a7 7 0 0 1 0 14a7 7 0 0 1 0-14M6 40a14 14 0 0 1 28 0z"/>
  </svg>`,
)}`;

const SIZES = Object.keys(avatarSizeMap) as (keyof typeof avatarSizeMap)[];

export default function DisplayPage() {
  const [checked, setChecked] = useState(true);
  const press = () => undefined;
  return (
    <>
      <Text variant="title2">Card</Text>
      <Card>
        <Text>Resting</Text>
      </Card>
      <Card checked={checked} onPress={() => setChecked(value => !value)}>
        <Text>{checked ? 'Checked' : 'Not checked'}: press to change</Text>
      </Card>

      <Text variant="title2">Avatar</Text>
      {[{src: PICTURE}, {icon: <Avatar.Icon name="GroupsIcon" />}, {initials: 'ABC'}].map((content, index) => (
        <XStack key={index} gap="$12" alignItems="center" flexWrap="wrap">
          {SIZES.map(size => (
            <Avatar key={size} size={size} {...content} badge={size === 'lg' && <Avatar.Badge value="PRO" />} />
          ))}
        </XStack>
      ))}

      <Text variant="title2">Badge</Text>
      <XStack gap="$16" alignItems="center" flexWrap="wrap">
        <Badge />
        <Badge withBorder />
        <Badge value={3} />
        <Badge value={150} colorVariant="error" />
        <Badge value="New" colorVariant="inactive" edge="rounded" />
        <Badge value={12} size="large" withBorder />
        <Badge value="Live" size="large" colorVariant="error" />
        <Badge value={7}>
          <Avatar initials="JD" />
        </Badge>
      </XStack>

      <Text variant="title2">ChatCard</Text>
      <YStack marginHorizontal={-16}>
        <ChatCard
          avatarInitials="MO"
          title="Your coach"
          subtitle="Well done!"
          date={hoursAgo(1)}
          badgeCount={2}
          onPress={press}
        />
        <ChatCard
          avatarURL={PICTURE}
          title="A group with a name that goes on and on"
          subtitle="Somebody wrote a message that has no end, or none that fits"
          date={hoursAgo(30)}
          badgeCount={120}
          onPress={press}
        />
        <ChatCard
          avatarInitials="LI"
          title="Live now"
          subtitle="Join the session"
          isSubtitleHighlighted
          date={hoursAgo(72)}
        />
        <ChatCard avatarInitials="OL" title="Old group" subtitle="Closed" isInactive date={hoursAgo(24 * 40)} />
        <ChatCard avatarInitials="NE" title="Nothing yet" subtitle="Say hello" />
      </YStack>

      <Text variant="title2">Banner</Text>
      <Banner
        title="Live session"
        subtitle="Started 5 minutes ago"
        startComponent={<Banner.Avatar src={PICTURE} />}
        endComponent={<Banner.IconButton icon="CloseIcon" aria-label="Close" size="sm" onPress={press} />}
        onPress={press}
      />

      <Text variant="title2">Image</Text>
      <XStack gap="$12">
        <Image source={PICTURE} width={96} height={96} borderRadius="$12" />
        <Stack flex={1}>
          <ActionButton label="Chat" iconName="ChatIcon" flex={1} onPress={press} />
        </Stack>
      </XStack>
    </>
  );
}
