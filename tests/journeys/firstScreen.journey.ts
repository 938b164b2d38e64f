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

// How soon is for `npm run bench` to say: other journeys run beside this one.
test('an empty app opens on the way in, without an error', async () => {
  const phone = await openPhone({ url: app.url })
  await phone.page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(phone.errors).toEqual([])
})
