const isCancelled = (error: unknown) => error instanceof DOMException && error.name === 'AbortError';

/** Offers the browser's ways to send a link to somebody, where it has any. */
export async function shareLink(link: string) {
  try {
    await navigator.share?.({url: link});
  } catch (error) {
    if (!isCancelled(error)) throw error;
  }
}
