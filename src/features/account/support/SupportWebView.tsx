/*
 * Loads the user's data, then opens the messenger page with a script that logs the user in.
 * Messages from the page come back as plain strings and either close the screen or replace the
 * messenger with the email page.
 */
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {SupportWebView_UserInfoDocument} from '@/api/operations/account/Support.generated';
import {InlinePage} from '@/platform/inlinePage';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';

import {createBootScript} from './bootScript';
import {SupportByEmail} from './SupportByEmail';
import {isHalvikApp, PageMessage, supportMessengerPage} from './supportMessengerPage';

interface SupportWebViewProps {
  onExit: () => void;
}

/** The web version of the support messenger. */
export function SupportWebView({onExit}: SupportWebViewProps) {
  const {data, error, refetch} = useQuery(SupportWebView_UserInfoDocument, {variables: {isHalvikApp}});
  const [isUnreachable, setIsUnreachable] = useState(false);
  const me = data?.me;

  // Comes before the query states, so the email page stays once the messenger has failed. Nothing
  // resets the flag while the component is mounted.
  if (isUnreachable) return <SupportByEmail />;
  if (!me?.profile) {
    // An error counts only while there is no profile.
    if (error) return <ErrorScreen error={error} module="SupportWebView" onPressRetry={() => void refetch()} />;
    return <CenteredActivityIndicator />;
  }
  const handleMessage = (message: string) => {
    if (message === PageMessage.Exit) onExit();
    if (message === PageMessage.Unreachable) setIsUnreachable(true);
  };
  return (
    <InlinePage html={supportMessengerPage} script={createBootScript(me, isHalvikApp)} onMessage={handleMessage} />
  );
}
