const isCancelled = (error: unknown) => error instanceof DOMException && error.name === 'AbortError';

/** Does nothing in browsers without a share dialog. */
export async function shareLink(link: string) {
  try {
    await navigator.share?.({url: link});
  } catch (error) {
    if (!isCancelled(error)) throw error;
  }
}
