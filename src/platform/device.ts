/** `isDevice` is false in a simulator. */
export {brand, isDevice, modelName, osVersion} from 'expo-device';
