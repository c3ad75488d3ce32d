/*
 * Shows the messenger's own chips, avatars, dots, icon buttons and text styles with fixed data.
 * Nothing here holds state, and the handlers that are given do nothing; they are there because a
 * chip or button may look different once it can be pressed or deleted.
 */
import {XStack} from '../layout/Stack';
import {
  Avatar,
  B1,
  B2,
  ButtonMedium,
  Caption,
  Chip,
  ColorDot,
  Colors,
  H1,
  H2,
  H3,
  H4,
  MessengerIconButton,
  Meta,
  Overline,
  SubCaps,
  Subtitle1,
  Subtitle2,
  TagCaps,
} from '../messenger';
import {noop} from './samples';

/**
 * Shorthand properties make each key the component's name, which the page uses as React key and as
 * sample text: the H1 style displays 'H1'.
 */
const texts = {H1, H2, H3, H4, Subtitle1, Subtitle2, B1, B2, ButtonMedium, Caption, Meta, Overline, SubCaps, TagCaps};

export default function MessengerPage() {
  // The avatar names have three, one and two words, to compare how each is shortened. `Words` is
  // capitalised because JSX takes a lower-case tag for a built-in element.
  return (
    <>
      <XStack gap="$8" flexWrap="wrap">
        <Chip label="Plain" />
        <Chip label="Red" color="#EB5757" />
        <Chip label="Outlined" variant="outlined" />
        <Chip label="Outlined red" variant="outlined" color="#EB5757" onPress={noop} />
        <Chip label="Dot" colorDot={Colors.Status.folllowUp} size="small" />
        <Chip label="File" icon="file-document-outline" iconAfter="chevron-right" onPress={noop} />
        <Chip label="Small" onDelete={noop} deleteLabel="Remove" size="small" variant="outlined" />
        <Chip label="A label that is too long to be shown on a single line" onDelete={noop} deleteLabel="Remove it" />
      </XStack>
      <XStack gap="$12" alignItems="center">
        <Avatar fullName="Maja Berg Lind" size={55} />
        <Avatar fullName="Maja" size={40} />
        <Avatar fullName="Maja Lind" size={40} dimmed />
        <ColorDot />
        <ColorDot color="#9B51E0" size={12} />
        <MessengerIconButton icon="dots-vertical" aria-label="More" onPress={noop} />
        <MessengerIconButton icon="close" size="small" aria-label="Close" onPress={noop} />
      </XStack>
      {Object.entries(texts).map(([name, Words]) => (
        <Words key={name} text={name} />
      ))}
    </>
  );
}
