export const isLocalFile = (address: unknown) => typeof address === 'string' && address.startsWith('file://');
