import { expect, test } from 'vitest'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp()

// How soon is for `npm run bench` to say: other journeys run beside this one.
test('an empty app opens on the way in, without an error', async () => {
  const phone = await openPhone({ url: app.url })
  await phone.page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(phone.errors).toEqual([])
})
