import {AppEnv} from '@/core/env';

/** Two brands have support people, each with a messenger of their own. */
export const isHalvikApp = AppEnv.slug === 'halvik';

const appIds = {
  halvik: process.env.EXPO_PUBLIC_HALVIK_INTERCOM_APP_ID,
  vexia: process.env.EXPO_PUBLIC_INTERCOM_APP_ID,
};

/** Empty in a build that was given none: then there is no messenger to show. */
export const intercomAppId = (isHalvikApp ? appIds.halvik : appIds.vexia) ?? '';

const WIDGET_URL = process.env.EXPO_PUBLIC_INTERCOM_WIDGET_URL ?? 'https://widget.intercom.io/widget';

/** What the page tells the app. */
export const PageMessage = {Exit: 'exit', Unreachable: 'unreachable'} as const;

/**
 * Loads the web messenger. Calls that come before its script wait in `q`, where the messenger looks for them.
 */
export const supportMessengerPage = `
<meta name="viewport" content="width=device-width, initial-scale=1">
<script>
  (function () {
    function tell(message) {
      window.ReactNativeWebView.postMessage(message);
    }
    function load() {
      var widget = document.createElement('script');
      widget.async = true;
      widget.src = ${JSON.stringify(`${WIDGET_URL}/${intercomAppId}`)};
      widget.onerror = function () { tell('${PageMessage.Unreachable}'); };
      var first = document.getElementsByTagName('script')[0];
      first.parentNode.insertBefore(widget, first);
    }
    if (typeof window.Intercom === 'function') {
      window.Intercom('reattach_activator');
      window.Intercom('update', window.intercomSettings);
    } else {
      var waiting = function () { waiting.c(arguments); };
      waiting.q = [];
      waiting.c = function (call) { waiting.q.push(call); };
      window.Intercom = waiting;
      window.addEventListener('load', load);
    }
    window.Intercom('onHide', function () { tell('${PageMessage.Exit}'); });
  })();
</script>`;
