import {type ComponentType, useState} from 'react';

import {Text} from '../text/Text';
import {
  Avatar,
  B1,
  B2,
  Box,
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

const texts: Record<string, ComponentType<{text: string}>> = {
  H1,
  H2,
  H3,
  H4,
  Subtitle1,
  Subtitle2,
  B1,
  B2,
  ButtonMedium,
  Caption,
  Meta,
  Overline,
  SubCaps,
  TagCaps,
};

export default function MessengerPage() {
  const [removed, setRemoved] = useState(0);
  const remove = () => setRemoved(count => count + 1);
  const press = () => undefined;
  return (
    <>
      <Text variant="title2">Chip</Text>
      <Box gap="xSmall" direction="row" flexWrap="wrap">
        <Chip label="Plain" />
        <Chip label="Red" color="#EB5757" />
        <Chip label="Outlined" variant="outlined" />
        <Chip label="Outlined red" variant="outlined" color="#EB5757" onPress={press} />
        <Chip label="Dot" colorDot={Colors.Status.folllowUp} icon="star" size="small" />
        <Chip label="File" icon="file-document-outline" iconAfter="chevron-right" onPress={press} />
        <Chip label={`Removed ${removed} times`} onDelete={remove} deleteLabel="Remove" />
        <Chip label="Small" onDelete={remove} deleteLabel="Remove" size="small" variant="outlined" />
        <Chip label="A label that is too long to be shown on a single line" onDelete={remove} deleteLabel="Remove it" />
      </Box>

      <Text variant="title2">Avatar, ColorDot, MessengerIconButton</Text>
      <Box direction="row" gap="small" alignItems="center">
        <Avatar fullName="Maja Berg Lind" size={55} />
        <Avatar fullName="Maja" size={40} />
        <Avatar fullName="Maja Lind" size={40} dimmed />
        <ColorDot />
        <ColorDot color="#9B51E0" size={12} />
        <MessengerIconButton icon="dots-vertical" aria-label="More" onPress={press} />
        <MessengerIconButton icon="close" size="small" aria-label="Close" onPress={press} />
      </Box>

      <Text variant="title2">Texts</Text>
      {Object.entries(texts).map(([name, Component]) => (
        <Component key={name} text={name} />
      ))}
    </>
  );
}
