/*
 * Checks which links are opened outside, which are handed to the app and which are refused. The
 * memory links record what was opened, so a refusal is also seen by that list staying as it was.
 */
import { expect, it } from 'vitest'
import { createMemoryLinks } from '../memory/links'

it('opens web, mail and phone links outside and refuses what could run inside the wallet', async () => {
  const links = createMemoryLinks()
  const good = ['https://example.com/a?b=c', 'http://example.com/', 'mailto:a@example.com', 'tel:+123']
  for (const url of good) await links.open(` ${url}\n`)
  expect(links.opened).toEqual(good)

  const bad = [
    'javascript:alert(1)',
    ' java\nscript:alert(1)',
    'data:text/html,x',
    'file:///etc/passwd',
    'blob:x',
    'no link',
  ]
  for (const url of bad) {
    expect(await links.canOpen(url)).toBe(false)
    await expect(links.open(url)).rejects.toMatchObject({ name: 'NotAvailable' })
  }
  expect(links.opened).toEqual(good)
})

it("hands the app's own links to the app", async () => {
  const links = createMemoryLinks()
  const received: string[] = []
  // The app's own links need a subscriber: without one, opening is refused, and canOpen says no
  // again once the only one has stopped.
  await expect(links.open('kelvra-wallet://market_detail')).rejects.toMatchObject({ name: 'NotAvailable' })
  const stop = links.subscribe((url) => received.push(url))
  await links.open('wc:topic@2?relay-protocol=irn')
  stop()
  expect(received).toEqual(['wc:topic@2?relay-protocol=irn'])
  expect(await links.canOpen('wc:topic@2')).toBe(false)
})
