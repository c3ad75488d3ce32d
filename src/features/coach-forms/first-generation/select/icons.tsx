/*
 * Small icons for the chips, each drawn as a single path. The `evenodd` rule turns the inner
 * shapes into holes, so the background shows through them and one colour is enough. Props are
 * spread last, so a caller can override the size or colour.
 */
import type {ComponentProps} from 'react';
import {Path} from 'react-native-svg';

import {LegacyIcon} from '@/ui/legacy';

type IconProps = ComponentProps<typeof LegacyIcon>;

export const CheckmarkIcon = (props: IconProps) => (
  <LegacyIcon viewBox="0 0 16 15" size={4} color="vexiaCvi.textPrimary" {...props}>
    <Path
      fillRule="evenodd"
      fill="currentColor"
      d="M4 0h8a4 4 0 0 1 4 4v7a4 4 0 0 1-4 4H4a4 4 0 0 1-4-4V4a4 4 0 0 1 4-4ZM12.9 5.2L7 11.1L3.2 7.3L4.4 6.1L7 8.7L11.7 4Z"
    />
  </LegacyIcon>
);

export const CrossIcon = (props: IconProps) => (
  <LegacyIcon viewBox="0 0 20 20" size={5} color="vexiaCvi.textPrimary" opacity={0.3} {...props}>
    <Path
      fillRule="evenodd"
      fill="currentColor"
      d="M10 0a10 10 0 1 1 0 20a10 10 0 0 1 0-20ZM10 8.7L12.9 5.8L14.2 7.1L11.3 10L14.2 12.9L12.9 14.2L10 11.3L7.1 14.2L5.8 12.9L8.7 10L5.8 7.1L7.1 5.8Z"
    />
  </LegacyIcon>
);

/**
 * The circles of radius 9 and 6.75 leave a ring 2.25 wide. The dot and the bar lie inside both,
 * which makes them filled again.
 */
export const InfoIcon = (props: IconProps) => (
  <LegacyIcon viewBox="0 0 18 18" size="18px" color="text.secondaryText" {...props}>
    <Path
      fillRule="evenodd"
      fill="currentColor"
      d="M9 0a9 9 0 1 1 0 18a9 9 0 0 1 0-18ZM9 2.25a6.75 6.75 0 1 0 0 13.5a6.75 6.75 0 0 0 0-13.5ZM9 4.5a1.125 1.125 0 1 1 0 2.25a1.125 1.125 0 0 1 0-2.25ZM9 7.9a1.125 1.125 0 0 1 1.125 1.125v3.35a1.125 1.125 0 0 1-2.25 0v-3.35a1.125 1.125 0 0 1 1.125-1.125Z"
    />
  </LegacyIcon>
);
