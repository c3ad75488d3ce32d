/*
 * Defines the icons of the nutrition screens as outlined SVG paths on a 24-unit grid. The two
 * basket icons share the path of the handles, to which each adds its own outline and mark.
 */
import {createIcon, outlined} from '@/ui/icons/createIcon';

// From Tabler Icons. See `src/ui/icons/LICENSE.md`.

const HANDLES = 'M17 10l-2-6M7 10l2-6M10 14a2 2 0 1 0 4 0a2 2 0 0 0-4 0';

/**
 * The outline is left open at the lower right to make room for the plus. What follows `HANDLES`
 * must start with an absolute `M`, or it would continue from where the handles end.
 */
export const AddToBasketIcon = createIcon(
  24,
  outlined(
    `${HANDLES}M12 20h-4.756a3 3 0 0 1-2.965-2.544l-1.255-7.152a2 2 0 0 1 1.977-2.304h13.999a2 2 0 0 1 1.977 2.304l-.359 2.043M16 19h6M19 16v6`,
  ),
);

export const InBasketIcon = createIcon(
  24,
  outlined(
    `${HANDLES}M11 20h-3.756a3 3 0 0 1-2.965-2.544l-1.255-7.152a2 2 0 0 1 1.977-2.304h13.999a2 2 0 0 1 1.977 2.304l-.479 2.729M15 19l2 2l4-4`,
  ),
);

/**
 * Two half circles of radius 9, from (3, 12) to (21, 12) and back, form the dial around (12, 12),
 * where the hands meet.
 */
export const ClockIcon = createIcon(24, outlined('M3 12a9 9 0 1 0 18 0a9 9 0 0 0-18 0M12 7v5l3 3'));

export const EnergyIcon = createIcon(
  24,
  outlined(
    'M12 10.941c2.333-3.308 .167-7.823-1-8.941c0 3.395-2.235 5.299-3.667 6.706c-1.43 1.408-2.333 3.294-2.333 5.588c0 3.704 3.134 6.706 7 6.706c3.866 0 7-3.002 7-6.706c0-1.712-1.232-4.403-2.333-5.588c-2.084 3.353-3.257 3.353-4.667 2.235',
  ),
);

export const RichNutrientIcon = createIcon(
  24,
  outlined(
    'M5 21c.5-4.5 2.5-8 7-10M9 18c6.218 0 10.5-3.288 11-12v-2h-4.014c-9 0-11.986 4-12 9c0 1 0 3 2 5h3l.014 0',
    2,
  ),
);

export const PreparationIcon = createIcon(
  24,
  outlined('M4 3h8l-1 9h-6l-1-9M7 18h2v3h-2l0-3M20 3v12h-5c-.023-3.681 .184-7.406 5-12M20 15v6h-1v-3M8 12l0 6'),
);

export const CookingIcon = createIcon(
  24,
  outlined(
    'M4 11h16a1 1 0 0 1 1 1v.5c0 1.5-2.517 5.573-4 6.5v1a1 1 0 0 1-1 1h-8a1 1 0 0 1-1-1v-1c-1.687-1.054-4-5-4-6.5v-.5a1 1 0 0 1 1-1M12 4a2.4 2.4 0 0 0-1 2a2.4 2.4 0 0 0 1 2M16 4a2.4 2.4 0 0 0-1 2a2.4 2.4 0 0 0 1 2M8 4a2.4 2.4 0 0 0-1 2a2.4 2.4 0 0 0 1 2',
  ),
);
