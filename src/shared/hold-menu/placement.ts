export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface Screen {
  width: number;
  height: number;
  /** What the phone keeps for itself at either end. */
  top: number;
  bottom: number;
}

export interface MenuLayout {
  /** How far the entry and all around it move, so that everything has room. */
  shift: number;
  /** The rest is where it stands after that. */
  menu: Box;
  /** The edge that the menu grows from. */
  origin: `${'top' | 'bottom'} ${'left' | 'center' | 'right'}`;
  reactions: Omit<Box, 'height'>;
}

const SPACE = 8;
const SEPARATOR = 8;
const BORDER = 1;
/** Of the screen's width: what a menu takes at least. */
const MENU_SHARE = 0.6;
const CENTRE_TOLERANCE = 10;
export const REACTIONS_WIDTH = 275;
export const REACTIONS_HEIGHT = 48;
/** From the top of the reactions to that of the entry. */
const REACTIONS_SPACE = REACTIONS_HEIGHT + 12;
/** An entry that begins further to the right has its reactions end where it ends. */
const REACTIONS_TURN = 70;

/** One line of text with its margins; grows with the phone's letters. */
export const getRowHeight = (fontScale: number) => 20 * fontScale + 20;

export const getMenuHeight = (rows: number, separators: number, fontScale: number) =>
  getRowHeight(fontScale) * rows + (rows - 1) * BORDER + separators * SEPARATOR;

const between = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

function getSide(item: Box, screen: Screen) {
  const toLeft = Math.round(item.x + item.width / 2);
  const toRight = Math.round(screen.width - (item.x + item.width / 2));
  if (Math.abs(toLeft - toRight) < CENTRE_TOLERANCE) return 'center';
  return toLeft < toRight ? 'left' : 'right';
}

interface Layout {
  item: Box;
  screen: Screen;
  /** As wide as its longest row. */
  menu: {width: number; height: number};
  hasReactions: boolean;
  /** The menu stands above the entry. */
  isAbove?: boolean;
  /** The entry stays where it is, whatever room there is. */
  isFixed?: boolean;
}

/** Where an open menu stands around the entry that it belongs to. */
export function layOutMenu({
  item,
  screen,
  menu: {width: rowWidth, height: menuHeight},
  hasReactions,
  isAbove = false,
  isFixed = false,
}: Layout): MenuLayout {
  const reserve = screen.top + (isAbove ? menuHeight : 0) + (hasReactions ? REACTIONS_SPACE : 0);
  const lowest = item.y + item.height + menuHeight + 2 * SPACE + Math.max(2 * SPACE, screen.bottom);
  const getShift = () => {
    if (isFixed) return 0;
    if (lowest > screen.height || item.height + 2 * SPACE + reserve > screen.height) return screen.height - lowest;
    return item.y < reserve ? reserve - item.y + 2 * SPACE : 0;
  };
  const shift = getShift();
  const top = item.y + shift;

  const side = getSide(item, screen);
  const width = between(rowWidth, screen.width * MENU_SHARE, screen.width - 2 * SPACE);
  const lefts = {left: item.x, center: item.x + (item.width - width) / 2, right: item.x + item.width - width};
  const inside = (x: number, own: number) => between(x, SPACE, screen.width - own - SPACE);
  const above = top - SPACE - menuHeight - (hasReactions ? REACTIONS_SPACE : 0);

  return {
    shift,
    menu: {
      x: inside(lefts[side], width),
      y: isAbove ? above : top + item.height + 2 * SPACE,
      width,
      height: menuHeight,
    },
    origin: `${isAbove ? 'bottom' : 'top'} ${side}`,
    reactions: {
      x: inside(item.x > REACTIONS_TURN ? item.x + item.width - REACTIONS_WIDTH : item.x, REACTIONS_WIDTH),
      // A long text goes up beyond the screen; its reactions stay.
      y: Math.max(top - REACTIONS_SPACE, screen.top + 4),
      width: REACTIONS_WIDTH,
    },
  };
}
