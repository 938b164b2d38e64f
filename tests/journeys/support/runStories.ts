import { openPhone, tellWhenFailed, type Phone } from './openPhone'
import { runApp } from './runApp'

const phoneSize = { width: 390, height: 844 }

/**
 * Opens stories of the app's gallery, all on one phone: a page loaded anew is there four times sooner than on a new
 * phone.
 */
export const runStories = async () => {
  const app = await runApp()
  let phone: Phone | undefined
  return async (story: string, viewport = phoneSize) => {
    if (!phone || phone.page.isClosed()) phone = await openPhone({ url: new URL('/gallery', app.url).href })
    else tellWhenFailed(phone)
    const { page, errors } = phone
    errors.length = 0
    await page.setViewportSize(viewport)
    await page.goto(new URL(`/gallery/${story}`, app.url).href)
    await page.getByRole('heading', { level: 1, name: story }).waitFor()
    return { page, errors }
  }
}
