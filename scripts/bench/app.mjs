// How long the built wallet takes to start, to switch accounts with 500 tokens and to open the send form. Beside each
// stands a page that draws the same elements by the bare library, in the same browser and from the same kind of host.
// And how long it takes to show what a swap brings, without the exchange's answer, beside such a page.
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { buildIfOld } from '../lib/build.mjs'
import { buildPage } from './buildPage.mjs'
import { openJourneySupport } from './openJourneySupport.mjs'

const project = fileURLToPath(new URL('../..', import.meta.url))
/** An odd number: switching accounts ends where it began. */
const rounds = 5
/** Token lists are stored when none has come for three seconds. */
const storedAfterMs = 3500
/** The swap form asks once the amount has stood still for so long. */
const typingPauseMs = 300
const offersRounds = 21
/** It is about 1, on slow and busy machines, too, and with twice the work up to 2. */
const allowedOffersRatio = 1.5

const { load, close: closeCode } = await openJourneySupport()
const { createFirstAddress, startApp } = await load('startApp')
const { createWalletByHand } = await load('createWallet')
const { openPhone, closeBrowsers } = await load('openPhone')

/** In the page: notes when a press began and when the text stood there. */
const watch = (text) => {
  window.watched = { from: 0 }
  addEventListener('click', ({ timeStamp }) => (window.watched.from = timeStamp), {
    capture: true,
    once: true,
  })
  const look = () => {
    const { singleNodeValue } = document.evaluate(`//*[text()="${text}"]`, document, null, 9)
    if (singleNodeValue) window.watched.to = performance.now()
    else requestAnimationFrame(look)
  }
  look()
}
const readTime = async (page) => {
  await page.waitForFunction(() => window.watched?.to)
  return page.evaluate(() => window.watched.to - window.watched.from)
}

const timeStart = async ({ url, text, drawn }) => {
  const { page, close } = await openPhone({ url: 'about:blank' })
  await page.addInitScript(watch, text)
  await page.addInitScript((elements) => (window.drawn = elements), drawn)
  await page.goto(createFirstAddress(url))
  return { ms: await readTime(page), page, close }
}
const timePress = async ({ page, button, text }) => {
  await page.evaluate(watch, text)
  await button.click()
  return readTime(page)
}

/** In the page: what stands there already. */
const remember = () => {
  const nodes = document.createTreeWalker(document.body)
  window.known = new Set()
  while (nodes.nextNode()) window.known.add(nodes.currentNode)
}
/** In the page: what was drawn since, for the bare page to draw. */
const readDrawn = () => {
  const read = (element) => {
    const children = [...element.children].filter((child) => !child.matches('script, style')).flatMap(read)
    if (window.known?.has(element)) return children
    if (element.matches('svg')) return [{ isField: false, children: [] }]
    if (element.childElementCount === 0 && element.textContent) return [element.textContent]
    return [{ isField: element.matches('input, textarea'), children }]
  }
  return read(document.body)
}

const owners = []
/** 500 tokens for everybody, the most valuable ones named "Best 1" for the first who asks, "Best 2" for the second. */
const addTokens = async (route) => {
  const { accountAddress: owner, networkId } = route.request().postDataJSON()
  const response = await route.fetch()
  const answer = await response.json()
  if (networkId !== 'evm--31337' || !answer.data) return route.fulfill({ response, json: answer })
  if (!owners.includes(owner)) owners.push(owner)
  const { data, map } = answer.data.tokens
  for (let worth = 500; data.length < 500; worth--) {
    const address = `0x${worth.toString(16).padStart(40, '0')}`
    const $key = `${networkId}_${owner}_${address}`
    const symbol = worth === 500 ? `Best ${owners.indexOf(owner) + 1}` : `T${worth}`
    data.push({ ...data[0], $key, address, symbol, name: symbol, isNative: false })
    const amount = String(worth)
    map[$key] = {
      price: 1,
      price24h: 0,
      balance: amount + '0'.repeat(18),
      balanceParsed: amount,
      fiatValue: amount,
    }
  }
  answer.data.tokens.keys = owner
  await route.fulfill({ response, json: answer })
}

const median = (numbers) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)]

/** One after the other, so that a busy machine slows both alike. The bare page draws what the wallet drew. */
const compare = async ({ timeWallet, timeBare, count = rounds }) => {
  const times = []
  for (let round = 0; round < count; round++) {
    const { ms, drawn } = await timeWallet(round)
    times.push({ ms, bareMs: await timeBare({ drawn, round }) })
  }
  return {
    ms: Math.round(median(times.map(({ ms }) => ms))),
    bareMs: Math.round(median(times.map(({ bareMs }) => bareMs))),
    ratio: Number(median(times.map(({ ms, bareMs }) => ms / bareMs)).toFixed(1)),
  }
}

const compareStarts = (urls) =>
  compare({
    timeWallet: async () => {
      const { ms, page, close } = await timeStart({ url: urls.wallet, text: 'Get started' })
      const drawn = await page.evaluate(readDrawn)
      await close()
      return { ms, drawn }
    },
    timeBare: async ({ drawn }) => {
      const { ms, close } = await timeStart({ url: urls.bare, text: 'Get started', drawn })
      await close()
      return ms
    },
  })

/** Gives what times one drawing in the bare page. */
const openBare = async (url) => {
  const { page } = await timeStart({ url, text: 'Draw', drawn: [] })
  const button = page.getByRole('button', { name: 'Draw' })
  return async ({ drawn, text }) => {
    await page.evaluate((elements) => (window.drawn = elements), drawn)
    const ms = await timePress({ page, text, button })
    await page.evaluate(() => (window.drawn = []))
    await button.click()
    return ms
  }
}

const findButton = (page, name) => page.getByRole('button', { name }).last()

const openAccounts = async (page) => {
  await page
    .getByRole('button', { name: /^Account \d/ })
    .first()
    .click()
  await page.getByRole('heading', { name: 'Accounts' }).waitFor()
}

/** A wallet with two accounts, which are shown at once with what they had last. */
const openWallet = async (url) => {
  const { page } = await openPhone({ url: createFirstAddress(url) })
  await page.route('**/account/token/list*', addTokens)
  await createWalletByHand(page)
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.getByText('Best 1').waitFor()
  await openAccounts(page)
  await findButton(page, /^Add account$/).click()
  await findButton(page, /^Account 2.*0x/).click()
  await page.getByText('Best 2').waitFor()
  await page.waitForTimeout(storedAfterMs)
  return page
}

const compareSwitches = ({ page, timeBare }) => {
  const getNumber = (round) => (round % 2) + 1
  return compare({
    timeWallet: async (round) => {
      const number = getNumber(round)
      await openAccounts(page)
      await page.evaluate(remember)
      const button = findButton(page, new RegExp(`^Account ${number}.*0x`))
      const ms = await timePress({ page, text: `Best ${number}`, button })
      const drawn = await page.evaluate(readDrawn)
      await page.getByRole('heading', { name: 'Accounts' }).waitFor({ state: 'detached' })
      return { ms, drawn }
    },
    timeBare: ({ drawn, round }) => timeBare({ drawn, text: `Best ${getNumber(round)}` }),
  })
}

const compareSendForms = async ({ page, timeBare }) => {
  await findButton(page, /^Send$/).click()
  await page.getByRole('heading', { name: 'Select token' }).waitFor()
  return compare({
    timeWallet: async () => {
      await page.evaluate(remember)
      const ms = await timePress({ page, text: 'Recipient', button: findButton(page, /^Best 1/) })
      const drawn = await page.evaluate(readDrawn)
      await findButton(page, /^Back$/).click()
      await page.getByText('Recipient').waitFor({ state: 'detached' })
      return { ms, drawn }
    },
    timeBare: ({ drawn }) => timeBare({ drawn, text: 'Recipient' }),
  })
}

/** In the page: notes when an amount was typed and when what it brings stood there. */
const watchOffer = () => {
  window.watched = { from: 0 }
  addEventListener('input', () => (window.watched.from = performance.now()), { capture: true, once: true })
  const look = () => {
    const received = document.querySelector('input[aria-label="You receive"]')?.value
    if (window.watched.from && received) window.watched.to = performance.now()
    else requestAnimationFrame(look)
  }
  look()
}

/** From the end of the typing pause until an offer can be read, without the time in which the exchange answers. */
const compareOffers = async ({ url, timeBare }) => {
  const { page } = await openPhone({ url: createFirstAddress(url) })
  await createWalletByHand(page)
  await page.evaluate(() => performance.setResourceTimingBufferSize(10_000))
  await page.getByText('Swap', { exact: true }).last().click()
  const amount = page.getByRole('textbox', { name: 'You pay' })
  await page.getByText('100', { exact: true }).last().waitFor()
  return compare({
    count: offersRounds,
    timeWallet: async (round) => {
      await amount.fill('')
      await page.waitForFunction(() => !document.querySelector('input[aria-label="You receive"]')?.value)
      await page.evaluate(watchOffer)
      await amount.fill(`${round + 1}`)
      const ms = (await readTime(page)) - typingPauseMs
      const answerMs = await page.evaluate(
        () =>
          performance.getEntriesByType('resource').findLast(({ name }) => name.includes('/swap/v1/quote'))
            .duration,
      )
      return { ms: ms - answerMs, drawn: await page.evaluate(readDrawn) }
    },
    timeBare: ({ drawn }) => timeBare({ drawn, text: 'You receive' }),
  })
}

buildIfOld()
const bareDir = await mkdtemp(join(tmpdir(), 'bare-'))
await buildPage({ folder: 'app', outDir: bareDir })
const wallet = await startApp({ pageDir: join(project, 'dist/page') })
const bare = await startApp({ pageDir: bareDir })
const exchange = await startApp({ pageDir: join(project, 'dist/page'), hasExchange: true })
try {
  const start = await compareStarts({ wallet: wallet.url, bare: bare.url })
  const timeBare = await openBare(bare.url)
  const page = await openWallet(wallet.url)
  const switchAccount = await compareSwitches({ page, timeBare })
  const openSend = await compareSendForms({ page, timeBare })
  const offers = await compareOffers({ url: exchange.url, timeBare })
  console.log({ start, switchAccount, openSend, offers: { ...offers, allowedRatio: allowedOffersRatio } })
  if (offers.ratio > allowedOffersRatio) process.exitCode = 1
} finally {
  await closeBrowsers()
  await Promise.all([wallet.stop(), bare.stop(), exchange.stop()])
  await closeCode()
  await rm(bareDir, { recursive: true })
}
