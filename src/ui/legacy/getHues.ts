import {darken, lighten, readableColorIsBlack} from 'color2k';

/** Ten shades of a colour; 500 is the colour itself. */
export const getHues = (color: string) => ({
  50: lighten(color, 0.9),
  100: lighten(color, 0.8),
  200: lighten(color, 0.6),
  300: lighten(color, 0.3),
  400: lighten(color, 0.1),
  500: color,
  600: darken(color, 0.05),
  700: darken(color, 0.2),
  800: darken(color, 0.3),
  900: darken(color, 0.4),
});

/** Whether dark text is more readable on this colour. */
export const isLight = (color: string) => readableColorIsBlack(color);
export const isDark = (color: string) => !isLight(color);
