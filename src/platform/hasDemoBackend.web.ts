export async function hasDemoBackend() {
  try {
    // Other servers respond with the app's HTML page, which isn't JSON.
    const {hasSamples} = (await (await fetch('/demo/health')).json()) as {hasSamples?: boolean};
    return hasSamples === true;
  } catch {
    return false;
  }
}
