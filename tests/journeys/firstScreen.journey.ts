import { expect, test } from 'vitest'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { createFirstAddress } from './support/startApp'

const app = await runApp()

// How soon is for `npm run bench` to say: other journeys run beside this one.
test('an empty app opens on the way in, without an error', async () => {
  const phone = await openPhone({ url: app.url })
  await phone.page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(phone.errors).toEqual([])
})

test('a browser is let in by a printed address, and then for good', async () => {
  const { page, close } = await openPhone({ url: 'about:blank' })
  const notice = page.getByText('Open the printed address')
  const address = createFirstAddress(app.url)
  await page.goto(app.url)
  await notice.waitFor()
  await page.goto(address)
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(page.url()).not.toContain('#')
  const bookmark = await page.context().newPage()
  await page.close()
  await bookmark.goto(app.url)
  await bookmark.getByRole('button', { name: 'Get started' }).waitFor()
  await close()

  const other = await openPhone({ url: 'about:blank' })
  await other.page.goto(address)
  await other.page.getByText('Open the printed address').waitFor()
  await other.close()
})
