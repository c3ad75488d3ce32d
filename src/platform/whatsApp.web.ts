/** A browser doesn't say whether there is an app. This page opens it, or the one for browsers. */
export const getWhatsAppLink = (digits: string) => `https://wa.me/${digits}`;
