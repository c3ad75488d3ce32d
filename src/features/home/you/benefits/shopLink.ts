/** The shop's address, which tells the shop who has sent the client. */
export function getShopLink(purchaseLink: string, title: string) {
  const [, address = '', place = ''] = /^([^#]*)(.*)$/s.exec(purchaseLink) ?? [];
  const joint = !address.includes('?') ? '?' : /[?&]$/.test(address) ? '' : '&';
  // No `URLSearchParams`: it writes a blank as "+", which some shops show.
  return `${address}${joint}utm_source=vexia&utm_medium=referral&utm_campaign=${encodeURIComponent(title)}${place}`;
}
