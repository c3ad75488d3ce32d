/** Leads to the conversation with a number, which is written with its country and digits alone. */
export const getWhatsAppLink = (digits: string) => `whatsapp://send?phone=${digits}`;
