/** This page opens the WhatsApp app if it is installed, or else the web version. */
export const getWhatsAppLink = (digits: string) => `https://wa.me/${digits}`;
