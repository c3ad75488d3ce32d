/*
 * Builds a single lookup object from icon names to icon components, so that a screen can choose an
 * icon with a plain string. Some entries reuse components from `iconMap`; the others call
 * `createIcon` with 24 and path data, which is either wrapped by `outlined` or passed as a bare
 * `{d}` object. Extra shapes follow as further arguments, like the circle in
 * `email-mark-as-unread`. The object is built once, when the module loads, so repeated lookups of
 * a name give the same component. `Chip` also consults the keys at run time to tell an icon name
 * from other content, so they matter beyond type checking.
 */
import {createIcon, outlined} from '../icons/createIcon';
import {iconMap} from '../icons/registry';

/**
 * Icons by the names that the older screens use. Those missing in the icon registry are from Tabler Icons; see the
 * licence in `src/ui/icons/LICENSE.md`.
 */
export const glyphs = {
  'alert-circle-outline': createIcon(24, outlined('M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0M12 8v4M12 16h.01')),
  'alert-outline': createIcon(
    24,
    outlined(
      'M12 9v4M10.363 3.591l-8.106 13.534a1.914 1.914 0 0 0 1.636 2.871h16.214a1.914 1.914 0 0 0 1.636-2.87l-8.106-13.536a1.914 1.914 0 0 0-3.274 0zM12 16h.01',
    ),
  ),
  'arrow-left': createIcon(24, outlined('M5 12l14 0M5 12l6 6M5 12l6-6')),
  'calendar-blank': createIcon(
    24,
    outlined('M4 7a2 2 0 0 1 2-2h12a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2h-12a2 2 0 0 1-2-2v-12M16 3v4M8 3v4M4 11h16'),
  ),
  cast: createIcon(
    24,
    outlined(
      'M3 19l.01 0M7 19a4 4 0 0 0-4-4M11 19a8 8 0 0 0-8-8M15 19h3a3 3 0 0 0 3-3v-8a3 3 0 0 0-3-3h-12a3 3 0 0 0-2.8 2',
    ),
  ),
  check: createIcon(24, outlined('M5 12l5 5l10-10')),
  'check-bold': createIcon(24, outlined('M5 12l5 5l10-10', 3)),
  'checkbox-blank': createIcon(24, {d: 'M19 2h-14a3 3 0 0 0-3 3v14a3 3 0 0 0 3 3h14a3 3 0 0 0 3-3v-14a3 3 0 0 0-3-3z'}),
  'checkbox-marked-circle-outline': createIcon(24, outlined('M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0M9 12l2 2l4-4')),
  'chevron-down': iconMap.ChevronDownIcon,
  'chevron-left': iconMap.ChevronLeftIcon,
  'chevron-right': iconMap.ChevronRightIcon,
  'chevron-up': iconMap.ChevronUpIcon,
  close: iconMap.CloseIcon,
  'close-circle': createIcon(24, {
    d: 'M17 3.34a10 10 0 1 1-14.995 8.984l-.005-.324l.005-.324a10 10 0 0 1 14.995-8.336zm-6.489 5.8a1 1 0 0 0-1.218 1.567l1.292 1.293l-1.292 1.293l-.083 .094a1 1 0 0 0 1.497 1.32l1.293-1.292l1.293 1.292l.094 .083a1 1 0 0 0 1.32-1.497l-1.292-1.293l1.292-1.293l.083-.094a1 1 0 0 0-1.497-1.32l-1.293 1.292l-1.293-1.292l-.094-.083z',
  }),
  'close-circle-outline': createIcon(24, outlined('M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0M10 10l4 4m0-4l-4 4')),
  'close-thick': createIcon(24, outlined('M18 6l-12 12M6 6l12 12', 3)),
  'content-copy': createIcon(
    24,
    outlined(
      'M7 9.667a2.667 2.667 0 0 1 2.667-2.667h8.666a2.667 2.667 0 0 1 2.667 2.667v8.666a2.667 2.667 0 0 1-2.667 2.667h-8.666a2.667 2.667 0 0 1-2.667-2.667l0-8.666M4.012 16.737a2.005 2.005 0 0 1-1.012-1.737v-10c0-1.1 .9-2 2-2h10c.75 0 1.158 .385 1.5 1',
    ),
  ),
  'delete-outline': iconMap.TrashIcon,
  'dots-vertical': createIcon(
    24,
    outlined('M11 12a1 1 0 1 0 2 0a1 1 0 1 0-2 0M11 19a1 1 0 1 0 2 0a1 1 0 1 0-2 0M11 5a1 1 0 1 0 2 0a1 1 0 1 0-2 0'),
  ),
  dumbbell: createIcon(
    24,
    outlined(
      'M2 12h1M6 8h-2a1 1 0 0 0-1 1v6a1 1 0 0 0 1 1h2M6 7v10a1 1 0 0 0 1 1h1a1 1 0 0 0 1-1v-10a1 1 0 0 0-1-1h-1a1 1 0 0 0-1 1M9 12h6M15 7v10a1 1 0 0 0 1 1h1a1 1 0 0 0 1-1v-10a1 1 0 0 0-1-1h-1a1 1 0 0 0-1 1M18 8h2a1 1 0 0 1 1 1v6a1 1 0 0 1-1 1h-2M22 12h-1',
    ),
  ),
  'email-mark-as-unread': createIcon(
    24,
    outlined('M13 5h-8a2 2 0 0 0-2 2v10a2 2 0 0 0 2 2h14a2 2 0 0 0 2-2v-6M3 7l9 6l4-2.667'),
    {cx: 19, cy: 6, r: 3},
  ),
  eye: createIcon(
    24,
    outlined(
      'M10 12a2 2 0 1 0 4 0a2 2 0 0 0-4 0M21 12c-2.4 4-5.4 6-9 6c-3.6 0-6.6-2-9-6c2.4-4 5.4-6 9-6c3.6 0 6.6 2 9 6',
    ),
  ),
  'eye-off': iconMap.EyeOffIcon,
  'file-document-outline': createIcon(
    24,
    outlined(
      'M14 3v4a1 1 0 0 0 1 1h4M17 21h-10a2 2 0 0 1-2-2v-14a2 2 0 0 1 2-2h7l5 5v11a2 2 0 0 1-2 2M9 9l1 0M9 13l6 0M9 17l6 0',
    ),
  ),
  filter: iconMap.FilterIcon,
  heart: createIcon(24, {
    d: 'M6.979 3.074a6 6 0 0 1 4.988 1.425l.037 .033l.034-.03a6 6 0 0 1 4.733-1.44l.246 .036a6 6 0 0 1 3.364 10.008l-.18 .185l-.048 .041l-7.45 7.379a1 1 0 0 1-1.313 .082l-.094-.082l-7.493-7.422a6 6 0 0 1 3.176-10.215z',
  }),
  'heart-outline': createIcon(
    24,
    outlined('M19.5 12.572l-7.5 7.428l-7.5-7.428a5 5 0 1 1 7.5-6.566a5 5 0 1 1 7.5 6.572'),
  ),
  information: createIcon(24, {
    d: 'M12 2c5.523 0 10 4.477 10 10a10 10 0 0 1-19.995 .324l-.005-.324l.004-.28c.148-5.393 4.566-9.72 9.996-9.72zm0 9h-1l-.117 .007a1 1 0 0 0 0 1.986l.117 .007v3l.007 .117a1 1 0 0 0 .876 .876l.117 .007h1l.117-.007a1 1 0 0 0 .876-.876l.007-.117l-.007-.117a1 1 0 0 0-.764-.857l-.112-.02l-.117-.006v-3l-.007-.117a1 1 0 0 0-.876-.876l-.117-.007zm.01-3l-.127 .007a1 1 0 0 0 0 1.986l.117 .007l.127-.007a1 1 0 0 0 0-1.986l-.117-.007z',
  }),
  'information-outline': iconMap.InfoIcon,
  'keyboard-arrow-left': iconMap.ChevronLeftIcon,
  logout: createIcon(
    24,
    outlined('M14 8v-2a2 2 0 0 0-2-2h-7a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h7a2 2 0 0 0 2-2v-2M9 12h12l-3-3M18 15l3-3'),
  ),
  magnify: iconMap.SearchIcon,
  microphone: iconMap.MicrophoneIcon,
  movie: createIcon(
    24,
    outlined(
      'M4 6a2 2 0 0 1 2-2h12a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2h-12a2 2 0 0 1-2-2l0-12M8 4l0 16M16 4l0 16M4 8l4 0M4 16l4 0M4 12l16 0M16 8l4 0M16 16l4 0',
    ),
  ),
  'open-in-new': createIcon(
    24,
    outlined('M12 6h-6a2 2 0 0 0-2 2v10a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-6M11 13l9-9M15 4h5v5'),
  ),
  pencil: iconMap.EditIcon,
  pin: createIcon(24, outlined('M15 4.5l-4 4l-4 1.5l-1.5 1.5l7 7l1.5-1.5l1.5-4l4-4M9 15l-4.5 4.5M14.5 4l5.5 5.5')),
  'pin-off': createIcon(
    24,
    outlined(
      'M15 4.5l-3.25 3.25M9.182 9.182l-2.182 .818l-1.5 1.5l7 7l1.5-1.5l.818-2.182M16.25 12.25l3.25-3.25M9 15l-4.5 4.5M14.5 4l5.5 5.5M3 3l18 18',
    ),
  ),
  play: iconMap.PlayIcon,
  plus: iconMap.PlusIcon,
  record: createIcon(24, {d: 'M8 5.072a8 8 0 1 1-3.995 7.213l-.005-.285l.005-.285a8 8 0 0 1 3.995-6.643z'}),
  reload: createIcon(24, outlined('M19.933 13.041a8 8 0 1 1-9.925-8.788c3.899-1 7.935 1.007 9.425 4.747M20 4v5h-5')),
  star: createIcon(24, {
    d: 'M8.243 7.34l-6.38 .925l-.113 .023a1 1 0 0 0-.44 1.684l4.622 4.499l-1.09 6.355l-.013 .11a1 1 0 0 0 1.464 .944l5.706-3l5.693 3l.1 .046a1 1 0 0 0 1.352-1.1l-1.091-6.355l4.624-4.5l.078-.085a1 1 0 0 0-.633-1.62l-6.38-.926l-2.852-5.78a1 1 0 0 0-1.794 0l-2.853 5.78z',
  }),
  video: createIcon(
    24,
    outlined(
      'M15 10l4.553-2.276a1 1 0 0 1 1.447 .894v6.764a1 1 0 0 1-1.447 .894l-4.553-2.276v-4M3 8a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-8a2 2 0 0 1-2-2l0-8',
    ),
  ),
  'volume-high': createIcon(
    24,
    outlined(
      'M15 8a5 5 0 0 1 0 8M17.7 5a9 9 0 0 1 0 14M6 15h-2a1 1 0 0 1-1-1v-4a1 1 0 0 1 1-1h2l3.5-4.5a.8 .8 0 0 1 1.5 .5v14a.8 .8 0 0 1-1.5 .5l-3.5-4.5',
    ),
  ),
  'volume-off': createIcon(
    24,
    outlined(
      'M15 8a5 5 0 0 1 1.912 4.934m-1.377 2.602a5 5 0 0 1-.535 .464M17.7 5a9 9 0 0 1 2.362 11.086m-1.676 2.299a9 9 0 0 1-.686 .615M9.069 5.054l.431-.554a.8 .8 0 0 1 1.5 .5v2m0 4v8a.8 .8 0 0 1-1.5 .5l-3.5-4.5h-2a1 1 0 0 1-1-1v-4a1 1 0 0 1 1-1h2l1.294-1.664M3 3l18 18',
    ),
  ),
};

/**
 * Derived from the object's keys, so the union can't drift from the icons: adding an entry to
 * `glyphs` makes its name valid at once, and removing or renaming one turns each typed use of the
 * old name into a compile error. For example, `'pin-off'` is accepted and `'pin-on'` is rejected.
 * Two names may lead to the same component, as `'chevron-left'` and `'keyboard-arrow-left'` do, so
 * a component can't be traced back to one name. The check exists only at compile time; a name that
 * arrives as an ordinary string has to be tested against `glyphs` first, as `isGlyph` in the
 * messenger's `Chip` does.
 */
export type GlyphName = keyof typeof glyphs;
