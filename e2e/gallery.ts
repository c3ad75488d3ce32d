import type {Page} from '@playwright/test';

/** Opens a page of the kit's gallery, which only development builds have. */
export async function openGallery(page: Page, name: string) {
  // A development build reloads until it finds a development server; this one never says anything.
  await page.routeWebSocket(/.*/, () => undefined);
  await page.goto(`/gallery?page=${name}`);
}
