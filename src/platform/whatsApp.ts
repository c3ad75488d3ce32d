/** `digits` is the phone number with its country code, without "+" or spaces. */
export const getWhatsAppLink = (digits: string) => `whatsapp://send?phone=${digits}`;
