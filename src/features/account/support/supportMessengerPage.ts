import {AppEnv} from '@/core/env';

/** Two brands have their own support team and messenger. */
export const isHalvikApp = AppEnv.slug === 'halvik';

const appIds = {
  halvik: process.env.EXPO_PUBLIC_HALVIK_INTERCOM_APP_ID,
  vexia: process.env.EXPO_PUBLIC_INTERCOM_APP_ID,
};

/** Empty if the build has no id. The messenger isn't available then. */
export const intercomAppId = (isHalvikApp ? appIds.halvik : appIds.vexia) ?? '';

const WIDGET_URL = process.env.EXPO_PUBLIC_INTERCOM_WIDGET_URL ?? 'https://widget.intercom.io/widget';

/** Messages from the page to the app. */
export const PageMessage = {Exit: 'exit', Unreachable: 'unreachable'} as const;

/** Loads the web messenger. Until its script has loaded, calls are queued in `q`, where Intercom expects them. */
export const supportMessengerPage = `
<meta name="viewport" content="width=device-width, initial-scale=1">
<script>
  (function () {
    function notifyApp(message) {
      window.ReactNativeWebView.postMessage(message);
    }
    function load() {
      var widget = document.createElement('script');
      widget.async = true;
      widget.src = ${JSON.stringify(`${WIDGET_URL}/${intercomAppId}`)};
      widget.onerror = function () { notifyApp('${PageMessage.Unreachable}'); };
      var first = document.getElementsByTagName('script')[0];
      first.parentNode.insertBefore(widget, first);
    }
    if (typeof window.Intercom === 'function') {
      window.Intercom('reattach_activator');
      window.Intercom('update', window.intercomSettings);
    } else {
      var queue = function () { queue.c(arguments); };
      queue.q = [];
      queue.c = function (call) { queue.q.push(call); };
      window.Intercom = queue;
      window.addEventListener('load', load);
    }
    window.Intercom('onHide', function () { notifyApp('${PageMessage.Exit}'); });
  })();
</script>`;
