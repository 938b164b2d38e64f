/*
 * Checks how the wallet's browser holds sites in tabs: their history, their links to other apps
 * and into the wallet, floods of messages, framed content and pages that can't be shown. One set
 * of made-up sites serves all tests, while each test opens its own phone and wallet. A site's
 * behaviour is chosen by its path: `replies` wins, and other paths get an ordinary page with the
 * extra markup from `pages`. Journeys act inside a site's frame and then look at the wallet around
 * it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { findFrame } from './support/openSite'
import { runApp } from './support/runApp'
import { runWebSites, type SiteReply } from './support/runWebSites'

const app = await runApp()

/**
 * Several of these act on loading, without any tap: '/greedy' opens a window, '/pushy' tries three
 * ways into the wallet and '/insisting' tries again every 300 ms. The last one's button fills its
 * frame, so a tap can find it by place alone, and submitting stops the timer lest its next try
 * replace the form's own.
 */
const pages: Record<string, string> = {
  '/': `<a href="/two">Two</a> <a href="#part">Part</a>
    <button onclick="history.pushState({ step: 1 }, '', '/pushed')">Push</button>
    <a href="https://other.example/" target="_blank">Window</a> <a href="/plain">Plain</a> <a href="data:,Prize">Prize</a>
    <form method="post" action="/posted"><button>Post</button></form>`,
  '/shop': `<button onclick="ethereum.request({ method: 'eth_requestAccounts' }).then(() => { location.href = '/welcome' })">Connect</button>`,
  '/greedy': '<script>window.open("https://other.example/unasked")</script>',
  '/pushy': `<script>
      const url = 'kelvra-wallet://cross_device_transfer?code=A'
      const push = () => {
        parent.postMessage({ channel: 'kelvra-view', content: { kind: 'links', url } }, '*')
        location.assign(url)
        window.open(url)
      }
      push()
    </script><button onclick="push(), push()">Pair</button>`,
  '/insisting': `<script>const timer = setInterval(() => location.assign('/pair'), 300)</script>
    <form method="post" action="/pair" onsubmit="clearInterval(timer)"><button style="position: fixed; inset: 0">Pair</button></form>`,
  '/two': '<button onclick="history.back()">Return</button> <a href="/passing">Pass</a>',
  '/top': '<base target="_top"><a href="/two">Whole window</a>',
  '/kept':
    '<script>window.ready = navigator.serviceWorker?.register("/worker.js").then(() => navigator.serviceWorker.ready)</script>',
  '/passing': '<script>location.replace("/three")</script>',
  '/around': `<iframe name="bank" src="https://bank.example/"></iframe><iframe name="wallet" src="${app.url}/icon.svg"></iframe>`,
}
const replies: Record<string, SiteReply> = {
  // Answers for its site from then on, with all that the pages came with.
  '/worker.js': {
    headers: { 'content-type': 'text/javascript' },
    body: `oninstall = (event) => event.waitUntil(caches.open('pages').then((pages) => pages.add('/kept')))
      onfetch = (event) => event.respondWith(caches.match('/kept'))`,
  },
  '/plain': { status: 302, headers: { location: 'http://plain.example/' } },
  '/pair': { status: 302, headers: { location: 'kelvra-wallet://cross_device_transfer?code=A' } },
  '/app': { status: 302, headers: { location: 'other-app://there' } },
  '/file': {
    headers: { 'content-disposition': 'attachment', 'content-type': 'application/zip' },
    body: 'PK',
  },
}
/**
 * The usual page forbids being framed, by both the older header and the newer policy, and still
 * has to show in a tab. Its script notes whether a provider was there and the state of each
 * popstate.
 */
const sites = await runWebSites(({ site, path }) => {
  if (path === '/silent') return undefined
  return (
    replies[path] ?? {
      headers: {
        'content-type': 'text/html',
        'x-frame-options': 'DENY',
        'content-security-policy': "frame-ancestors 'none'; object-src 'none'",
      },
      body: `<!doctype html><title>${site} ${path}</title><h1>${site} ${path}</h1>${pages[path] ?? ''}
        <script>window.found = typeof window.ethereum; window.heard = []
          addEventListener('popstate', ({ state }) => heard.push(state))</script>`,
    }
  )
})
const origin = 'https://one.example'

const openBrowser = async () => {
  const phone = await openPhone({ url: app.url, sites })
  // None of these tests is about backing up, so the wallet is made without it.
  await createWallet(phone.page, { isBackedUp: false })
  await phone.page.getByRole('tab', { name: 'Browser' }).click()
  return phone
}
const stepBack = (page: Page) => page.getByTestId('browser-bar-back').click()

test('a tab keeps the steps of its site, and none of them gets into the wallet’s own', async () => {
  const { page } = await openBrowser()
  const first = await openInBrowser(page, `${origin}/`)
  expect(await first.evaluate('found')).toBe('object')
  // A browser counts the steps of frames in the history of the page around them, so this number
  // would grow if a site's steps got out of its tab.
  const countSteps = () => page.evaluate(() => history.length)
  const steps = await countSteps()

  // Leads nowhere.
  await first.getByText('Prize').click()
  await first.getByText('Push').click()
  await first.getByText('Part').click()
  await findFrame(page, `${origin}/pushed#part`)
  await stepBack(page)
  await findFrame(page, `${origin}/pushed`)
  await stepBack(page)
  // Following '#part' gives the first null, stepping back to '/pushed' gives its state, and
  // stepping back to the first page gives null again.
  await expect.poll(() => first.evaluate('heard')).toEqual([null, { step: 1 }, null])
  expect(first.url()).toBe(`${origin}/`)
  // One request for all of that: pushed states and parts of a page load nothing, and a reload on
  // stepping back would show up here. Icons don't count.
  expect(sites.requests.filter(({ url }) => !url.endsWith('.ico'))).toHaveLength(1)

  await first.getByText('Two').click()
  const second = await findFrame(page, `${origin}/two`)
  await second.getByText('Pass').click()
  await findFrame(page, `${origin}/three`)
  // Past the page that only leads on.
  await stepBack(page)
  const again = await findFrame(page, `${origin}/two`)
  await again.getByText('Return').click()
  await findFrame(page, `${origin}/`)
  await page.getByTestId('browser-bar-forward').click()
  await findFrame(page, `${origin}/two`)
  // After moves by links, by the site's own script and by the wallet's bar, the wallet's history
  // is as long as before.
  expect(await countSteps()).toBe(steps)
})

test('a site opens in a second tab, too, whatever it keeps, and its links to the whole window stay in the tab', async () => {
  const { page } = await openBrowser()
  const first = await openInBrowser(page, `${origin}/kept`)
  // Waits until the worker is active, so that it could answer for the next pages. Mapping to true
  // keeps the registration itself from being sent out of the page.
  await first.evaluate('window.ready?.then(() => true)')
  for (const path of ['/', '/top']) {
    // The sites stand still beneath the browser's own page, and the next one comes into their process.
    await page.getByTestId('browser-bar-home').click()
    await openInBrowser(page, `${origin}${path}`)
    await page.getByTestId('browser-bar-loading').waitFor({ state: 'detached' })
  }
  const last = await findFrame(page, `${origin}/top`)
  // The worker would answer every path with '/kept', which has no such link, so finding it shows
  // that the page came from the server. The link aims at the topmost window and must still end in
  // the tab.
  await last.getByText('Whole window').click()
  await findFrame(page, `${origin}/two`)
})

test('sites that lead to another app, or to no page, hold up no other site', async () => {
  const { page } = await openBrowser()
  const site = await openInBrowser(page, `${origin}/`)
  for (const address of ['other-app://there', '/app', 'about:srcdoc#part']) {
    // It is the first site that is led astray in each round, from behind the tabs opened since.
    await site.evaluate((target) => {
      // The wallet's script can't hold this one back.
      if (target.startsWith('about:')) Event.prototype.preventDefault = () => undefined
      location.assign(target)
    }, address)
    await page.getByTestId('browser-bar-home').click()
    // The query makes each address a new one, so a page from an earlier round can't be taken for
    // this one.
    await openInBrowser(page, `${origin}/two?${address}`)
  }
})

test('a site’s link gets into the wallet by a tap only, and once', async () => {
  const { page } = await openBrowser()
  const site = await openInBrowser(page, `${origin}/pushy`)
  const question = page.getByText('Pair with another device?')
  // The page has tried all its ways on loading; a second gives a wrong question time to show.
  await page.waitForTimeout(1000)
  expect(await question.count()).toBe(0)
  // The tap runs `push` twice, six tries in all, of which one question may come.
  await site.getByText('Pair').click()
  await question.first().waitFor()
  expect(await question.count()).toBe(1)
})

test('a site whose server leads into the wallet stays, and does so again only after a tap in it', async () => {
  const { page } = await openBrowser()
  await openInBrowser(page, `${origin}/insisting`)
  const question = page.getByText('Pair with another device?')
  const refuse = async () => {
    await question.waitFor()
    await page.getByRole('button', { name: 'Cancel' }).click()
    await question.waitFor({ state: 'detached' })
  }
  // The first question needs no tap within the site, as the user has only just opened it.
  await refuse()
  // Time for about five more tries by the timer, none of which may bring the question back.
  await page.waitForTimeout(1500)
  expect(await question.count()).toBe(0)
  // By its place: to look for something in the frame counts as a tap there.
  await page.mouse.click(200, 400)
  await refuse()
})

test.each([
  ['many', "for (let count = 0; count < 200; count++) top.postMessage(count, '*')"],
  ['long', "for (let count = 0; count < 10; count++) top.postMessage('x'.repeat(4_000_000), '*')"],
])(
  'a site whose %s messages leave the wallet no time is stopped, also for what it frames',
  async (_name, send) => {
    const { page } = await openBrowser()
    const site = await openInBrowser(page, `${origin}/`)
    // The function runs in the site and can't see this file's variables, so `send` is handed over
    // as an argument. It becomes the script of a frame within the site, whose messages go straight
    // to the topmost window: 200 short ones a round, or ten of four million letters, with 20 ms
    // between rounds.
    await site.evaluate((send) => {
      const srcdoc = `<script>
      const shout = () => {
        ${send}
        setTimeout(shout, 20)
      }
      shout()
    </script>`
      document.body.append(Object.assign(document.createElement('iframe'), { srcdoc }))
    }, send)
    await page.getByText('This site was stopped').waitFor()
    // The click goes through only if the wallet still responds.
    await page.getByTestId('browser-bar-home').click()
  },
)

test('what a site frames stays as strict as it is, and what can’t be shown says why', async () => {
  const { page, errors } = await openBrowser()
  await openInBrowser(page, `${origin}/around`)
  // Gives only frames at least two levels down, which leaves out the wallet's page and the tab
  // itself.
  const readInner = () =>
    page.frames().flatMap((frame) => (frame.parentFrame()?.parentFrame() ? [frame.url()] : []))
  // Neither the bank nor the wallet's own icon may load inside a site, so both end on the
  // browser's error page.
  await expect.poll(readInner).toEqual(['chrome-error://chromewebdata/', 'chrome-error://chromewebdata/'])

  const goTo = async (address: string) => {
    await page.getByTestId('browser-bar-address').click()
    await page.getByTestId('explore-search-input').fill(address)
    await page.keyboard.press('Enter')
  }
  await goTo(`${origin}/plain`)
  await page.getByText('This connection isn’t private').waitFor()
  // The ending .invalid is reserved and leads to no server.
  await goTo('https://gone.invalid/')
  await page.getByText('The wallet can’t connect to gone.invalid.').waitFor()
  await goTo(`${origin}/file`)
  await page.getByText('This is a file, not a page').waitFor()

  await goTo(`${origin}/greedy`)
  await findFrame(page, `${origin}/greedy`)
  await goTo(`${origin}/`)
  const site = await findFrame(page, `${origin}/`)
  const countTabs = () => page.getByTestId('browser-bar-tabs').textContent()
  await site.getByText('Window').click()
  await findFrame(page, 'https://other.example/')
  // Two tabs: one for the site and one for the window opened by a tap. The window that '/greedy'
  // wanted on loading has added none.
  expect(await countTabs()).toBe('2')
  // Nothing went out to the unencrypted address, the framed bank or the unasked window, so they
  // were held back before any request.
  expect(sites.requests.filter(({ url }) => /plain\.example|bank|unasked/.test(url))).toEqual([])
  expect(errors.filter((text) => !text.startsWith('Blocked opening'))).toEqual([])
})

test('a site that moves on with its answer stays there, and Back never leads to an answered request', async () => {
  const { page } = await openBrowser()
  const shop = await openInBrowser(page, `${origin}/shop`)
  const steps = await page.evaluate(() => history.length)
  // Approving closes the wallet's page just as the site moves to '/welcome', so two changes of
  // history meet here.
  await shop.getByText('Connect').click()
  await page.getByRole('button', { name: 'Approve', exact: true }).click()
  const welcome = await findFrame(page, `${origin}/welcome`)
  // The page of the request has closed by then.
  await welcome.getByRole('heading').click()
  expect(welcome.url()).toBe(`${origin}/welcome`)

  // Steps back in the wallet's own history, unlike the button in the browser's bar.
  const goBack = () => page.evaluate(() => history.back())
  await goBack()
  const again = await findFrame(page, `${origin}/shop`)
  await again.getByRole('heading').click()
  await goBack()
  await page.getByTestId('browser-home-search').waitFor()
  expect(await page.getByRole('button', { name: 'Approve', exact: true }).count()).toBe(0)
  // The answered request may leave one step behind, but no more.
  expect(await page.evaluate(() => history.length)).toBeLessThanOrEqual(steps + 1)
})
