/**
 * Reports a connected Wi-Fi network to every caller.
 */
export const useNetInfo = () => ({type: 'wifi', isConnected: true});
