/*
 * Shows the components that present content, such as cards, avatars, badges and banners, with
 * fixed sample data. Only the first Card keeps state, to show how it looks when checked and
 * unchecked; the other presses do nothing. Dates are counted back from the present, so the chat
 * cards show recent times whenever the page is opened.
 */
import {subHours} from 'date-fns';

import {Avatar, avatarSizeMap} from '../display/Avatar';
import {Badge} from '../display/Badge';
import {Banner} from '../display/Banner';
import {Card} from '../display/Card';
import {ChatCard} from '../display/ChatCard';
import {Image} from '../display/Image';
import {XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {noop, SAMPLE_IMAGE, WithState} from './samples';

/**
 * Takes the clock at the moment of the call, during render. The calendar day of the result depends
 * on the time of day: 30 hours before 10:00 is 04:00 yesterday, but 30 hours before 03:00 is 21:00
 * two days earlier.
 */
const hoursAgo = (hours: number) => subHours(new Date(), hours);

/**
 * Derived from the size map, so a size added there appears in every avatar row. Object.keys
 * returns string[], hence the cast back to the map's keys.
 */
const SIZES = Object.keys(avatarSizeMap) as (keyof typeof avatarSizeMap)[];

export default function DisplayPage() {
  // The avatar rows can use the index as key because their list is a literal whose order stays the
  // same. For sizes other than 'lg' the badge expression yields false, so just one avatar in each
  // row gets the PRO badge. The negative margin pulls the chat cards sideways into the padding
  // that the gallery's scroll view puts around a page.
  return (
    <>
      <Text variant="title2">Card</Text>
      <WithState start={true}>
        {(checked, setChecked) => (
          <Card checked={checked} onPress={() => setChecked(!checked)}>
            <Text>{checked ? 'Checked' : 'Not checked'}: press to change</Text>
          </Card>
        )}
      </WithState>

      <Text variant="title2">Avatar</Text>
      {[{src: SAMPLE_IMAGE}, {icon: <Avatar.Icon name="GroupsIcon" />}, {initials: 'ABC'}].map((content, index) => (
        <XStack key={index} gap="$12" alignItems="center">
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
          avatarURL={SAMPLE_IMAGE}
          title="A group with a name that goes on and on"
          subtitle="Somebody wrote a message that has no end, or none that fits"
          date={hoursAgo(1)}
          badgeCount={120}
          onPress={noop}
        />
        <ChatCard avatarInitials="LI" title="Live" subtitle="Join in" isSubtitleHighlighted date={hoursAgo(30)} />
        <ChatCard avatarInitials="OL" title="Old group" subtitle="Closed" isInactive date={hoursAgo(72)} />
        <ChatCard avatarInitials="NE" title="Nothing yet" subtitle="Say hello" />
      </YStack>

      <Text variant="title2">Banner</Text>
      <Banner
        title="Live session"
        subtitle="Started 5 minutes ago"
        startComponent={<Banner.Avatar src={SAMPLE_IMAGE} />}
        endComponent={<Banner.IconButton icon="CloseIcon" aria-label="Close" size="sm" onPress={noop} />}
        onPress={noop}
      />

      <Text variant="title2">Image</Text>
      <Image source={SAMPLE_IMAGE} width={96} height={96} borderRadius="$12" />
    </>
  );
}
