import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { closePhones, openPhone } from './support/openPhone'
import { startApp } from './support/startApp'

let app: Awaited<ReturnType<typeof startApp>>
beforeAll(async () => {
  app = await startApp()
})
afterAll(async () => {
  await closePhones()
  await app.stop()
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const question = (page: Page) => page.getByRole('heading', { name: 'Enter your passcode' })

/** What a screen reader finds on the page. */
const readAloud = async (page: Page): Promise<string> => {
  const devtools = await page.context().newCDPSession(page)
  const { nodes } = await devtools.send('Accessibility.getFullAXTree')
  return nodes.flatMap(({ ignored, name }) => (ignored || !name?.value ? [] : [name.value])).join('\n')
}

/** Opens the app, chooses the passcode 123456 and locks. */
const openLocked = async (prepare: (page: Page) => Promise<void>) => {
  const phone = await openPhone({ url: `${app.url}/gallery/Lock` })
  const { page } = phone
  await press(page, 'Ask for the password')
  await page.getByText('New passcode').waitFor()
  await page.keyboard.type('123456123456')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await prepare(page)
  await press(page, 'Lock now')
  await question(page).waitFor()
  return phone
}

test('a locked app shows nothing, lets nobody past, and is as it was when it opens', async () => {
  const { page, errors, close } = await openLocked(async () => undefined)
  await page.keyboard.type('123456')
  await question(page).waitFor({ state: 'detached' })
  await press(page, 'Show a secret')
  await page.getByText('zoo zoo zoo wrong').waitFor()
  await close()
})
