export {Avatar} from './Avatar';
export {Box, Spacey} from './Box';
export {Chip} from './Chip';
export {ColorDot} from './ColorDot';
export {ButtonsWrapper, inputStyles, MessageInput, textInputHeight} from './messageInput';
export {MessengerIconButton} from './MessengerIconButton';
export {Border, Colors, Palette, Spacing} from './tokens';
export {
  B1,
  B1Style,
  B2,
  B2Style,
  ButtonMedium,
  Caption,
  getFont,
  H1,
  H2,
  H3,
  H4,
  H4Style,
  Meta,
  Overline,
  SubCaps,
  Subtitle1,
  Subtitle2,
  TagCaps,
} from './typography';
