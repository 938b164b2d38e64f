/*
 * Swaps the servers' answers in the browser and checks what the app's pages make of them. The
 * order counts: a first load with real answers makes a price known, then requests hang, pass, get
 * empty data and pass again. `letServers` switches between these stages, and `openAddress` loads
 * the app anew within them.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp({ hasExchange: true, hasEarn: true })

/** From now on the servers of the wallet's pages do this. */
const letServers = async (page: Page, answer: (route: Route) => unknown) => {
  // The earlier handler goes first, so that one rule holds at a time. `ignoreErrors` doesn't wait
  // for handlers still running, which matters after `beSilent`, whose handlers never end.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
  await page.route(/\/(wallet|utility|earn|swap)\/v\d\//, async (route) => {
    await answer(route)
  })
}
/**
 * A promise that never settles keeps the request open: the app gets neither an answer nor an
 * error.
 */
const beSilent = () => new Promise(() => undefined)
/**
 * The status is 200 and the JSON is valid, so neither the connection nor the parsing fails. Only
 * the missing fields give it away.
 */
const answerNothing = (route: Route) => route.fulfill({ json: { code: 0, message: '', data: {} } })

const openAddress = async (page: Page, path: string) => {
  // A full load drops what the app had in memory, hence the unlocking each time. Routes set on the
  // page stay in force.
  await page.goto(`${app.url}${path}`)
  await unlock(page)
}

test('servers that are silent or answer nonsense leave what was known, no false figure, and a way on', async () => {
  const { page, close } = await openPhone({ url: app.url })
  await createWallet(page)
  const price = page.getByText('$2,500.00').first()
  await openAddress(page, '/market')
  await price.waitFor()

  await letServers(page, beSilent)
  await openAddress(page, '/market')
  await price.waitFor()
  await page.getByText('These figures may be out of date').waitFor()
  await openAddress(page, '/swap')
  await page.getByText('No answer yet').waitFor()
  // What was asked for meanwhile arrives late.
  await letServers(page, (route) => route.continue())
  await page.getByText('You pay').waitFor()

  await letServers(page, answerNothing)
  await openAddress(page, '/')
  await page.getByRole('tab', { name: 'Approvals' }).click()
  await page.getByText('Network error').waitFor()
  await openAddress(page, '/earn')
  await page.getByText('Couldn’t load your balance').waitFor()
  const total = page.getByTestId('earn-total')
  // An unknown total must not look like an empty one: a dash now, and `$0.00` only once a real
  // answer has come.
  expect(await total.textContent()).toBe('-')
  await letServers(page, (route) => route.continue())
  // They are asked again by themselves.
  await expect.poll(() => total.textContent(), { timeout: 30_000 }).toBe('$0.00')
  await page.unrouteAll({ behavior: 'ignoreErrors' })
  await close()
})
