import type { Page } from 'playwright-core'

/** Opens the address, and gives what stands there when the launch screen goes. */
export const readFirstScreen = async (page: Page, url: string): Promise<string> => {
  await page.addInitScript(() => {
    const mark = performance.mark.bind(performance)
    performance.mark = (name, options) => {
      if (name === 'app-visible') Object.assign(window, { seenFirst: document.body.innerText })
      return mark(name, options)
    }
  })
  await page.goto(url)
  const text = await page.waitForFunction(() => Reflect.get(window, 'seenFirst'))
  return String(await text.jsonValue())
}
