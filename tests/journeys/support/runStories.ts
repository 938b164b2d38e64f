import { openPhone } from './openPhone'
import { runApp } from './runApp'

/**
 * Opens stories of the app's gallery, all on one phone: a page loaded anew is there four times sooner than on a new
 * phone.
 */
export const runStories = async () => {
  const app = await runApp()
  const { page, errors } = await openPhone({ url: new URL('/gallery', app.url).href })
  const phone = page.viewportSize()
  return async (story: string, viewport = phone) => {
    errors.length = 0
    if (viewport) await page.setViewportSize(viewport)
    await page.goto(new URL(`/gallery/${story}`, app.url).href)
    await page.getByRole('heading', { level: 1, name: story }).waitFor()
    return { page, errors }
  }
}
