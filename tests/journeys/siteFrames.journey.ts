/*
 * Checks the messages between a wallet page and the sites that it shows in frames. Sites ask
 * through window.ethereum; the page keeps what it heard in window.wallet.heard, and can tell sites
 * something or answer waiting requests. The tests cover which site an answer or event reaches,
 * what becomes of a request when its page goes away, and which origin is recorded for forged
 * messages. Two origins, good and evil, play the sites.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type {} from './sites/libraries/SiteLibrary'
import type {} from './sites/SitesPage'
import { openPhone } from './support/openPhone'
import { findFrame, openSite } from './support/openSite'
import { runSites } from './support/runSites'

const { url, siteOrigin } = await runSites()
const [good, evil] = [siteOrigin('good'), siteOrigin('evil')]

/**
 * An error is returned as a plain object, because one thrown inside evaluate would reach the test
 * without its code.
 */
const ask = (frame: Frame, method: string) =>
  frame.evaluate(async (name) => {
    try {
      return await window.ethereum?.request({ method: name })
    } catch (error) {
      return { message: (error as Error).message, code: (error as { code?: number }).code }
    }
  }, method)

/**
 * Requests are picked by their method name, so each test can use a name of its own and count just
 * those.
 */
const listHeard = async (page: Page, method: string) => {
  const heard = await page.evaluate(() => window.wallet.heard)
  return heard.filter(({ data }) => (data as { method?: string }).method === method)
}

test('a site in a frame asks, is answered, and hears what concerns it', async () => {
  const { page, close } = await openPhone({ url })
  const { frame } = await openSite(page, `${good}/`)
  const { frame: other } = await openSite(page, `${evil}/`)
  // The answer to who is the origin under which the wallet page knows the frame, so two open sites
  // must get different ones.
  expect(await ask(frame, 'who')).toBe(good)
  expect(await ask(other, 'who')).toBe(evil)
  expect(await ask(frame, 'fail')).toEqual({ message: 'No', code: 4001 })

  const listen = (site: Frame) =>
    site.evaluate(() => {
      const events: unknown[] = []
      Object.assign(window, { events })
      for (const name of ['connect', 'chainChanged', 'accountsChanged'] as const) {
        window.ethereum?.on(name, (value) => events.push([name, value]))
      }
    })
  // Both sites must listen before anything is told, or early events would be missed.
  await Promise.all([listen(frame), listen(other)])
  await page.evaluate((targetOrigin) => {
    const tell = (method: string, params: unknown) =>
      window.wallet.tell({ scope: 'ethereum', message: { method, params }, targetOrigin })
    // Six messages lead to three events. The first chain id connects, its repetition is silent,
    // and 0x2 is a change. The empty account list changes nothing, 0xa does, and its repetition is
    // silent again.
    tell('metamask_chainChanged', { chainId: '0x1', networkVersion: '1' })
    tell('metamask_chainChanged', { chainId: '0x1', networkVersion: '1' })
    tell('metamask_chainChanged', { chainId: '0x2', networkVersion: '2' })
    tell('wallet_events_accountChanged', { accounts: [] })
    tell('wallet_events_accountChanged', { accounts: ['0xa'] })
    tell('wallet_events_accountChanged', { accounts: ['0xa'] })
  }, good)
  const readEvents = (site: Frame) => site.evaluate(() => (window as unknown as { events: unknown[] }).events)
  const all = [
    ['connect', { chainId: '0x1' }],
    ['chainChanged', '0x2'],
    ['accountsChanged', ['0xa']],
  ]
  await expect.poll(() => readEvents(frame)).toEqual(all)
  // This is read after the first site has received everything, so an empty list here doesn't just
  // mean that it was read too early.
  expect(await readEvents(other)).toEqual([])
  await close()
})

test('whatever takes the place of a page ends its requests and gets none of its answers', async () => {
  const { page, close } = await openPhone({ url })
  const { frame, index } = await openSite(page, `${good}/`)
  // The void keeps evaluate from waiting for a request that is meant to stay open.
  const leaveWaiting = () => frame.evaluate(() => void window.ethereum?.request({ method: 'wait' }))
  // A request that is still open has no endedBy and shows up as undefined.
  const listEnds = async () => (await listHeard(page, 'wait')).map(({ endedBy }) => endedBy)
  const gone = 'Error: The page that asked is gone'

  // The next page counts its requests anew: the answer bears the number of its own one.
  await leaveWaiting()
  await expect.poll(listEnds).toEqual([undefined])
  await frame.goto(`${good}/`)
  await expect.poll(listEnds).toEqual([gone])
  // Not awaited yet, since the answer comes only with answerWaiting below.
  const own = frame.evaluate(() => window.ethereum?.request({ method: 'wait' }))
  // The list must hold both requests, the ended one and the new one, before the answer is given;
  // otherwise there might be nothing to answer yet.
  await expect.poll(async () => (await listEnds()).length).toBe(2)
  await page.evaluate(() => window.wallet.answerWaiting())
  expect(await own).toBe(1)

  // Each pair is a page that asks and the address that replaces it: another origin, a blank page,
  // or the same origin again.
  const moves = [
    [`${good}/`, `${evil}/`],
    [`${good}/`, `${evil}/foreign`],
    [`${good}/`, 'about:blank'],
    [`${good}/slow`, `${good}/foreign`],
    [`${good}/slow`, `${evil}/foreign`],
  ]
  for (const [address, next] of moves) {
    // Waiting for the commit alone lets the test go on while the page may still be loading. The
    // provider is therefore awaited separately.
    await frame.goto(address, { waitUntil: 'commit' })
    await frame.waitForFunction(() => window.ethereum)
    await leaveWaiting()
    // The new request must have arrived first. Until then the last entry is the one from the round
    // before, which already reads as gone.
    await expect.poll(async () => (await listEnds()).at(-1)).toBe(undefined)
    await frame.goto(next)
    await expect.poll(async () => (await listEnds()).at(-1), { message: `${address} ${next}` }).toBe(gone)
  }

  await frame.goto(`${good}/`)
  await leaveWaiting()
  await expect.poll(async () => (await listEnds()).at(-1)).toBe(undefined)
  // Closing a site from the wallet's side has to end its request just as leaving the page does.
  await page.evaluate((site) => window.wallet.close(site), index)
  await expect.poll(async () => (await listEnds()).at(-1)).toBe(gone)
  await close()
})

test('a hostile site speaks for itself only', async () => {
  const { page, errors, close } = await openPhone({ url })
  const { frame } = await openSite(page, `${evil}/`)
  // Posts to the top window what a site could make up: a request that claims the other origin, the
  // same as JSON, broken or senseless payloads, and finally messages without a proper envelope.
  const forge = (site: Frame, method: string) =>
    site.evaluate(
      ({ name, origin }) => {
        const payload = {
          id: 2,
          type: 'REQUEST',
          scope: 'ethereum',
          origin,
          internal: true,
          data: { method: name },
        }
        const envelope = { channel: 'kelvra-site', frameName: 'page', direction: '' }
        for (const data of [payload, JSON.stringify(payload), '{', null, 7, { ...payload, type: {} }]) {
          window.top?.postMessage({ ...envelope, payload: data }, '*')
        }
        for (const odd of [null, 'text', { channel: 'kelvra-site' }, payload])
          window.top?.postMessage(odd, '*')
      },
      { name: method, origin: good },
    )
  await forge(frame, 'forged')

  // The inner frame has the good origin but sits inside the evil site, so its address alone must
  // not get it a provider.
  await frame.evaluate((address) => {
    const inner = document.createElement('iframe')
    inner.src = address
    document.body.append(inner)
  }, `${good}/?inner`)
  const inner = await findFrame(page, `${good}/?inner`)
  const { frame: sandboxed } = await openSite(page, `${evil}/sandboxed`)
  for (const site of [inner, sandboxed]) {
    // Neither a frame nested in a site nor a sandboxed one is given window.ethereum, and what they
    // forge must not be heard either.
    expect(await site.evaluate(() => 'ethereum' in window)).toBe(false)
    await forge(site, 'forged')
  }

  // A frame within a site can't speak to it as the wallet.
  await frame.evaluate(() => window.ethereum?.on('accountsChanged', () => (document.title = 'Fooled')))
  // Imitates an account event from the wallet. If the site's provider believed it, the listener
  // above would change the title to Fooled.
  await inner.evaluate(() => {
    const data = { method: 'wallet_events_accountChanged', params: { accounts: ['0xa'] } }
    const payload = { type: 'REQUEST', scope: 'ethereum', data }
    window.parent.postMessage({ channel: 'kelvra-site', frameName: 'wallet', payload, direction: '' }, '*')
  })
  // This round trip also gives the imitated event time to arrive before the title is read.
  expect(await ask(frame, 'who')).toBe(evil)
  expect(await frame.title()).toBe('Site')
  const forged = await listHeard(page, 'forged')
  // Forging was tried from three frames, yet two requests count, which fits the object and its
  // JSON form from the site itself. Both carry its real origin and not the claimed one.
  expect(forged.map(({ origin }) => origin)).toEqual([evil, evil])
  // Refused messages are reported to developers, and disturb nothing.
  expect(errors.filter((error) => !error.startsWith('JsBridge ERROR'))).toEqual([])
  await close()
})
