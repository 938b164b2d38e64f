import { expect, it } from 'vitest'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ hasExchange: true, hasPast: true })

it('shows real trades in a frame that reaches nothing of the wallet', async () => {
  const { page } = await openPhone({ url: `${app.url}/gallery/MarketCharts` })
  const chart = page.frameLocator('iframe[title="ETH"]')
  // Until the candles have come, the chart lies under its cover and can't be tapped.
  await chart.getByRole('radio', { name: '4h' }).tap({ timeout: 60_000 })
  await expect.poll(() => chart.getByRole('radio', { checked: true }).textContent()).toBe('4h')

  // The tap gave the keyboard back, or the way back by a key would end in the frame.
  await expect.poll(() => page.evaluate(() => document.activeElement?.tagName)).toBe('BODY')

  // A chart without room, as in a page that nobody sees yet, is drawn as soon as it has some.
  const frame = page.locator('iframe[title="ETH"]')
  const readHeight = () => chart.locator('canvas').first().getAttribute('height')
  await frame.evaluate((element) => (element.style.height = '0'))
  await expect.poll(readHeight).toBe('0')
  await frame.evaluate((element) => (element.style.height = '100%'))
  await expect.poll(readHeight).not.toBe('0')

  const reached = await chart.locator('body').evaluate(async () => {
    const ways = {
      storage: () => localStorage.length,
      wallet: () => window.parent.document.title,
      host: () => fetch('/'),
    }
    const found: string[] = []
    for (const [name, go] of Object.entries(ways)) {
      try {
        await go()
        found.push(name)
      } catch {
        // As it should be.
      }
    }
    return found
  })
  expect(reached).toEqual([])

  // A site in the place of the chart is covered, also one that never ends loading.
  await page.route('https://elsewhere.test/**', (route) =>
    route.request().resourceType() === 'image'
      ? undefined
      : route.fulfill({ contentType: 'text/html', body: '<input><img src="picture">' }),
  )
  await chart.locator('body').evaluate(() => void (location.href = 'https://elsewhere.test/'))
  await page.getByText('Chart not available').waitFor()
})
