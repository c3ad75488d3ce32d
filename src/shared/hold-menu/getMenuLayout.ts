export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface Screen {
  width: number;
  height: number;
  /** Safe area insets. */
  top: number;
  bottom: number;
}

export interface MenuLayout {
  /** Vertical offset that moves the item so that everything fits. */
  shift: number;
  /** The positions below already include `shift`. */
  menu: Box;
  /** The `transformOrigin` of the menu's animation. */
  origin: `${'top' | 'bottom'} ${'left' | 'center' | 'right'}`;
  reactions: Omit<Box, 'height'>;
}

const SPACE = 8;
const SEPARATOR = 8;
const BORDER = 1;
/** Relative to the screen's width. */
const MIN_MENU_WIDTH_RATIO = 0.6;
const CENTRE_TOLERANCE = 10;
export const REACTIONS_WIDTH = 275;
export const REACTIONS_HEIGHT = 48;
/** Distance between the top of the reactions and the top of the item. */
const REACTIONS_SPACE = REACTIONS_HEIGHT + 12;
/** Items starting further right have their reactions aligned to their right edge. */
const REACTIONS_RIGHT_ALIGN_X = 70;

/** One line of text plus padding. */
export const getRowHeight = (fontScale: number) => 20 * fontScale + 20;

export const getMenuHeight = (rows: number, separators: number, fontScale: number) =>
  getRowHeight(fontScale) * rows + (rows - 1) * BORDER + separators * SEPARATOR;

const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(value, max));

function getSide(item: Box, screen: Screen) {
  const toLeft = Math.round(item.x + item.width / 2);
  const toRight = Math.round(screen.width - (item.x + item.width / 2));
  if (Math.abs(toLeft - toRight) < CENTRE_TOLERANCE) return 'center';
  return toLeft < toRight ? 'left' : 'right';
}

interface Layout {
  item: Box;
  screen: Screen;
  /** The natural size, as wide as the longest row. */
  menu: {width: number; height: number};
  hasReactions: boolean;
  /** Places the menu above the item. */
  isAbove?: boolean;
  /** Keeps the item in place, even if the menu doesn't fit. */
  isFixed?: boolean;
}

/** Calculates the positions of the item, its menu and its reactions. */
export function getMenuLayout({
  item,
  screen,
  menu: {width: rowWidth, height: menuHeight},
  hasReactions,
  isAbove = false,
  isFixed = false,
}: Layout): MenuLayout {
  const spaceAbove = screen.top + (isAbove ? menuHeight : 0) + (hasReactions ? REACTIONS_SPACE : 0);
  const bottomEdge = item.y + item.height + menuHeight + 2 * SPACE + Math.max(2 * SPACE, screen.bottom);
  const getShift = () => {
    if (isFixed) return 0;
    if (bottomEdge > screen.height || item.height + 2 * SPACE + spaceAbove > screen.height)
      return screen.height - bottomEdge;
    return item.y < spaceAbove ? spaceAbove - item.y + 2 * SPACE : 0;
  };
  const shift = getShift();
  const top = item.y + shift;

  const side = getSide(item, screen);
  const width = clamp(rowWidth, screen.width * MIN_MENU_WIDTH_RATIO, screen.width - 2 * SPACE);
  const xBySide = {left: item.x, center: item.x + (item.width - width) / 2, right: item.x + item.width - width};
  const clampX = (x: number, own: number) => clamp(x, SPACE, screen.width - own - SPACE);
  const above = top - SPACE - menuHeight - (hasReactions ? REACTIONS_SPACE : 0);

  return {
    shift,
    menu: {
      x: clampX(xBySide[side], width),
      y: isAbove ? above : top + item.height + 2 * SPACE,
      width,
      height: menuHeight,
    },
    origin: `${isAbove ? 'bottom' : 'top'} ${side}`,
    reactions: {
      x: clampX(item.x > REACTIONS_RIGHT_ALIGN_X ? item.x + item.width - REACTIONS_WIDTH : item.x, REACTIONS_WIDTH),
      // Keep the reactions on screen if the item extends beyond the top.
      y: Math.max(top - REACTIONS_SPACE, screen.top + 4),
      width: REACTIONS_WIDTH,
    },
  };
}
