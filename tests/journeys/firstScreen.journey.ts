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

test('the first screen stands within a second of opening', async () => {
  // The browser's own start isn't the app's.
  await (await openPhone({ url: 'about:blank' })).close()
  const phone = await openPhone({ url: 'about:blank' })
  const opened = Date.now()
  await phone.page.goto(app.url, { waitUntil: 'commit' })
  await phone.page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(Date.now() - opened).toBeLessThan(1000)
  expect(phone.errors).toEqual([])
})
