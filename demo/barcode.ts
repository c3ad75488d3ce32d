// EAN-13 encodes a digit as seven dark or light modules.
const DIGITS = '0001101 0011001 0010011 0111101 0100011 0110001 0101111 0111011 0110111 0001011'.split(' ');
/** The first digit isn't drawn. It determines the parity of the next six. */
const PARITIES = '000000 001011 001101 001110 010011 011001 011100 010101 010110 011010'.split(' ');

const invert = (modules: string) => modules.replace(/./g, module => (module === '1' ? '0' : '1'));
const mirror = (modules: string) => modules.split('').reverse().join('');

/** Draws an EAN-13 barcode that a phone can scan from the screen. */
export function drawBarcode(code: string) {
  const [first = 0, ...digits] = code.split('').map(Number);
  const stripes = digits.map(digit => DIGITS[digit]!);
  const left = stripes
    .slice(0, 6)
    .map((modules, index) => (PARITIES[first]![index] === '1' ? mirror(invert(modules)) : modules));
  const right = stripes.slice(6).map(invert);
  const modules = ['101', ...left, '01010', ...right, '101'].join('');
  const bars = modules
    .split('')
    .map((module, x) => (module === '1' ? `<path d="M${x + 9}.5 4v40"/>` : ''))
    .join('');
  return `<svg viewBox="0 0 113 48" width="226" height="96" stroke="#000" role="img" aria-label="${code}"><path d="M0 24h113" stroke="#fff" stroke-width="48"/>${bars}</svg>`;
}
