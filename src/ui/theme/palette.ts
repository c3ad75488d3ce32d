/**
 * Builds a flat set of base colours, such as `grey50` and `red500`, from five scales that run from
 * light to dark. Colours and step numbers are matched by position, so the order within a scale
 * matters. The tuple type makes a scale with a missing or extra colour fail to compile.
 */
const scale = (...steps: [string, string, string, string, string, string, string, string, string, string]) => steps;

const scales = {
  grey: scale(
    '#FBFBFB',
    '#F4F5F5',
    '#E8EAEA',
    '#D2D5D5',
    '#A5ACAC',
    '#8E9797',
    '#6A7676',
    '#4B5959',
    '#354444',
    '#1E2F2F',
  ),
  red: scale(
    '#FEF3EC',
    '#FCE0CD',
    '#FAB99C',
    '#F28869',
    '#E55B43',
    '#D5190C',
    '#B7080B',
    '#990614',
    '#7B0319',
    '#66021D',
  ),
  orange: scale(
    '#FFF8E6',
    '#FEF1CB',
    '#FDE097',
    '#F9C863',
    '#F3B03C',
    '#EB8C00',
    '#CA7000',
    '#A95600',
    '#884000',
    '#703000',
  ),
  blue: scale(
    '#ECF6FE',
    '#CCE6FC',
    '#9BCBFA',
    '#68A7F0',
    '#4186E2',
    '#0B57D0',
    '#0843B2',
    '#053195',
    '#032278',
    '#021863',
  ),
  green: scale(
    '#F1FCEE',
    '#E4F9DE',
    '#C6F4BF',
    '#99DF97',
    '#72BF76',
    '#459551',
    '#328045',
    '#226B3B',
    '#165631',
    '#0D472B',
  ),
};

export const STEPS = [50, 100, 200, 300, 400, 500, 600, 700, 800, 900] as const;

export type Step = (typeof STEPS)[number];
type ScaleColor = `${keyof typeof scales}${Step}`;

/**
 * For grey, index 5 pairs step 500 with `#8E9797`, giving `grey500`. The cast restores the exact
 * names, which `Object.fromEntries` loses.
 */
const scaleColors = Object.fromEntries(
  Object.entries(scales).flatMap(([name, colors]) => STEPS.map((step, index) => [`${name}${step}`, colors[index]])),
) as Record<ScaleColor, string>;

/** Base colours. Screens use the colour tokens instead, which are named by purpose. */
export const palette = {black: '#0D1717', white: '#FFFFFF', pink: '#AF5EC0', ...scaleColors};
