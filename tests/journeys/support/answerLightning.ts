/*
 * Routes the page's Lightning requests to a simulated service, and its lookups and requests
 * through the host to a simulated shop. The first route speaks plain JSON; the others use the
 * host's packed messages, which `readHead` opens and `answer` wraps. Routes catch only what is
 * sent after they are set, so this has to run before the app asks.
 */
import type { Page, Route } from 'playwright-core'
import { devicePaths, packMessage, unpackMessage } from '@platform/ports/hostProtocol'
import type { SimulatedLightningService } from '../../support/lightning/SimulatedLightningService'
import type { SimulatedLnurlService } from '../../support/lightning/SimulatedLnurlService'

/** A local start offers no Lightning: the made-up services answer in place of the host. */
export const answerLightning = async ({
  page,
  lightning,
  shop,
}: {
  page: Page
  lightning: SimulatedLightningService
  shop: SimulatedLnurlService
}): Promise<void> => {
  await page.route('**/lightning/v1/**', async (route) => {
    const request = route.request()
    const { pathname: path, searchParams } = new URL(request.url())
    // Query and body become one set of fields, and the body wins where both have a name. Without a
    // body `postDataJSON` gives null, which adds nothing.
    const fields = { ...Object.fromEntries(searchParams), ...request.postDataJSON() }
    await route.fulfill({
      json: await lightning.answer({ path, fields, token: request.headers().authorization }),
    })
  })

  const answer = (route: Route, value: unknown, body?: unknown) => {
    const bytes = body === undefined ? undefined : new TextEncoder().encode(JSON.stringify(body))
    const packed = packMessage({ head: { ok: true, value }, body: bytes })
    return route.fulfill({ contentType: 'application/octet-stream', body: Buffer.from(packed) })
  }
  const readHead = (route: Route) => {
    const { head }: { head: unknown } = unpackMessage(route.request().postDataBuffer() ?? new Uint8Array(4))
    // `Object` turns a missing head into an empty object, so that taking `url` and `ip` from it
    // doesn't throw.
    return Object(head)
  }
  // Whatever the name, the same address is given. Nothing connects to it, as requests that carry
  // an `ip` are answered below.
  await page.route(`**${devicePaths.lookup}`, (route) => answer(route, { addresses: ['93.184.215.14'] }))
  await page.route(`**${devicePaths.request}`, async (route) => {
    const { url, ip } = readHead(route)
    // Requests without an `ip` go on to the real host.
    if (!ip) return route.continue()
    return answer(route, { url, status: 200, headers: {} }, await shop.answer(url))
  })
}
