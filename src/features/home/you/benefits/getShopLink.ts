/** Adds the referral parameters to the shop's URL. */
export function getShopLink(purchaseLink: string, title: string) {
  const [, url = '', hash = ''] = /^([^#]*)(.*)$/s.exec(purchaseLink) ?? [];
  const separator = !url.includes('?') ? '?' : /[?&]$/.test(url) ? '' : '&';
  // Not `URLSearchParams`: it encodes spaces as "+", which some shops display literally.
  return `${url}${separator}utm_source=vexia&utm_medium=referral&utm_campaign=${encodeURIComponent(title)}${hash}`;
}
