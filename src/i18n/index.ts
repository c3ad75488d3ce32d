export {i18n, useLocale, useMessengerTranslation, useMobileTranslation} from './runtime';
