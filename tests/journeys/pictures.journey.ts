/*
 * Gives the account tokens with foreign logos and checks which of them the wallet shows. A small
 * local server hands out one plain drawing and one that is far too costly to draw, and notes each
 * address it was asked for. The token list is rewritten on its way to the page, and after a reload
 * the good picture has to appear, while the costly one gives way to a letter.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp()

/**
 * The path fills the 9 by 9 box and has an id, so that `inner` can draw it again with `use`.
 */
const draw = (inner: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path id="a0" d="M0 0h9v9H0z"/>${inner}</svg>`
/** A page would never be done with it. */
const endless = draw(
  `<filter id="f" x="-9" y="-9" width="19" height="19">${'<feTurbulence baseFrequency=".01" numOctaves="99"/><feGaussianBlur stdDeviation="9"/>'.repeat(999)}</filter><use href="#a0" filter="url(#f)"/>`,
)

const asked: string[] = []
/**
 * A request without an `accept` header counts as one that isn't for a picture.
 */
const server = createServer(({ url = '', headers: { accept = '' } }, response) => {
  asked.push(url)
  // Some have a page for who isn't asking for a picture.
  if (!accept.startsWith('image/')) return response.writeHead(200, { 'content-type': 'text/html' }).end()
  // The plain drawing repeats the square at x 9, just past the edge of the box.
  const drawing = url === '/endless' ? endless : draw('<use href="#a0" x="9"/>')
  response.writeHead(200, { 'content-type': 'image/svg+xml' }).end(drawing)
}).listen(0, '127.0.0.1')
// `address()` gives null before the server listens, and the port is needed below.
await new Promise((resolve) => server.once('listening', resolve))
afterAll(() => {
  // `close` alone waits for connections that are still in use, so these are cut first.
  server.closeAllConnections()
  server.close()
})
const { port } = server.address() as AddressInfo

/** Has the account own a token for each logo, besides what it has. */
const addTokens = (page: Page, logos: Record<string, string>) =>
  page.route('**/account/token/list*', async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    const { data, map } = json.data.tokens
    // The first token serves as a pattern. With an empty list there is none, and nothing is added.
    const [coin] = data
    for (const [symbol, logoURI] of Object.entries(coin ? logos : {})) {
      // Each new token gets a key of its own, such as the old one with `_GOOD` behind it, and the
      // pattern's entry in `map`. The fields after the spread replace the copied ones.
      const $key = `${coin.$key}_${symbol}`
      data.push({ ...coin, $key, address: `0x${symbol}`, symbol, isNative: false, logoURI })
      map[$key] = map[coin.$key]
    }
    await route.fulfill({ response, json })
  })

test('a stranger’s picture is shown, unless it would hold up the wallet', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await addTokens(page, {
    GOOD: `http://127.0.0.1:${port}/good`,
    FAR: `http://127.0.0.1:${port}/endless`,
    INSIDE: `data:image/svg+xml,${encodeURIComponent(endless)}`,
  })
  // Emptied in place, so that just the requests from the reload on are counted.
  asked.length = 0
  await page.reload()
  await unlock(page)
  const row = (symbol: string) => page.getByRole('button', { name: new RegExp(`^${symbol}`) })
  // `naturalWidth` is 0 until a picture has loaded, hence the poll below.
  const picture = row('GOOD').locator('img').first()
  // As sharp as its place.
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(80)
  // The same costly drawing comes in two ways: from the server, and within the address itself,
  // where no request is made that could be given up.
  for (const symbol of ['FAR', 'INSIDE']) {
    // In its place stands the first letter.
    await row(symbol).getByText(symbol[0], { exact: true }).waitFor()
  }
  // Once for the whole list: the picture isn't fetched a second time to be shown.
  expect(asked.filter((url) => url === '/good')).toHaveLength(1)
  expect(errors).toEqual([])
  await close()
})
