/*
 * Plays a Tron site against the wallet's background through the objects that the wallet offers to
 * pages, and checks both ways of asking: `tronLink` and the provider in Ethereum's manner. One
 * scripted chain serves all tests. `start` gives a test its account, site and window, with `load`
 * and `reload` recorded, and `build` makes the transactions that the site wants signed.
 */
import { Trx, type TronWeb } from 'tronweb'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { TronEvent } from '@bridge/tronMessages'
import * as library from '../../../packages/inpage/tron/createSiteTronWeb'
import { createTronLink } from '../../../packages/inpage/tron/createTronLink'
import { createTronChain } from '../../../tests/support/createTronChain'
import { changeSiteAccount } from '../../testing/changeSiteAccount'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { playSites } from '../../testing/playSites'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const origin = 'https://shop.example'
const friend = 'TJRabPrwbZy45sbavfcjinPJC18kjpRTv8'

const tron = createTronChain()
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(tron)
})
afterAll(() => {
  vi.unstubAllGlobals()
  return chain.stop()
})

async function start() {
  const { app, address } = await createSignerAccount({ networkId: chain.networkId })
  const sites = await playSites(app)
  // Takes events like a window, and records what is posted to it for the test to read.
  const page = Object.assign(new EventTarget(), { postMessage: vi.fn() })
  vi.stubGlobal('window', page)
  // Hands over the library already imported above, but counts its calls, so a test can tell
  // whether it was wanted yet.
  const load = vi.fn(async () => library)
  const scope = sites.openSite(origin).openScope<TronEvent>('tron')
  const reload = vi.fn()
  const offered = createTronLink({ ...scope, load, reload })
  // `expect.fail` throws, which makes `waitFor` try again until the library is there.
  const findTronWeb = () => vi.waitFor(() => offered.findTronWeb() ?? expect.fail('Still loading'))
  return { ...app, ...sites, address, load, ...offered, page, reload, findTronWeb }
}

/** The library asks the network's node by itself. The scripted one is behind another copy of it. */
const build = (from: string, amount = 5) => tron.tronWeb.transactionBuilder.sendTrx(friend, amount, from)

it('connects a site, whose library then signs with the wallet', async () => {
  const app = await start()
  const { address, load, tronLink, page } = app
  // Opening a site is not enough to load the library; it comes once the site makes use of the
  // wallet.
  expect(load).not.toHaveBeenCalled()
  app.user.onPage = app.approve
  expect(await tronLink.request({ method: 'tron_requestAccounts' })).toMatchObject({ code: 200 })
  const tronWeb = tronLink.tronWeb as TronWeb
  expect([tronLink.ready, tronWeb.defaultAddress.base58]).toEqual([true, address])
  expect(tronWeb.fullNode.host).toBe('https://api.trongrid.io')

  // The dash takes more than one byte, so a length counted in characters instead of bytes would
  // spoil the signature.
  const text = 'Welcome — bienvenue'
  expect(await tronWeb.trx.verifyMessageV2(text, await tronWeb.trx.signMessageV2(text))).toBe(address)

  const transaction = await build(address, 500)
  const signed = await tronWeb.trx.sign(transaction)
  // The id is unchanged, so the wallet signed just what was built, and the signature leads back to
  // the connected address.
  expect([signed.txID, Trx.ecRecover(signed)]).toEqual([transaction.txID, address])
  // The site sends it, and nobody else.
  expect(chain.sent.size).toBe(0)

  expect(app.reload).not.toHaveBeenCalled()
  const other = await changeSiteAccount({ app, origin, connection: app.connection })
  await vi.waitFor(() => expect(tronWeb.defaultAddress.base58).toBe(other))
  // Once, for the change of account. The check before it shows that connecting alone doesn't
  // reload the page.
  expect(app.reload).toHaveBeenCalledTimes(1)
  expect(page.postMessage).toHaveBeenLastCalledWith({
    message: { action: 'accountsChanged', data: { address: other } },
  })
  // The transaction is still that of the first account, which is no longer the connected one, so
  // it is refused as a wrong parameter.
  await expect(tronWeb.trx.sign(transaction)).rejects.toMatchObject({ code: -32602 })
})

it('serves sites that ask in the way of Ethereum, and tells them of another account', async () => {
  const app = await start()
  const { address, tron: provider } = app
  // A library that is there would count as an account.
  await app.findTronWeb()
  // Before connecting, the library is loaded but held back: both objects show false in its place.
  expect([provider.tronWeb, app.tronLink.tronWeb]).toEqual([false, false])
  const heard = vi.fn<(accounts: string[]) => void>()
  provider.on('accountsChanged', heard)
  app.user.onPage = app.approve
  // This way of asking gives the bare list of accounts, where `tronLink` gives an object with a
  // code.
  expect(await provider.request({ method: 'eth_requestAccounts' })).toEqual([address])
  const readAccount = () => provider.tronWeb && provider.tronWeb.defaultAddress.base58
  expect(readAccount()).toBe(address)
  // By then, sites read the account from the library.
  heard.mockImplementation(([account]) => expect(readAccount()).toBe(account))
  const other = await changeSiteAccount({ app, origin, connection: app.connection })
  await vi.waitFor(() => expect(heard).toHaveBeenLastCalledWith([other]))
  await expect(provider.request({ method: 'wallet_switchEthereumChain' })).rejects.toHaveProperty('code')
})

it('tells a site that the user refuses, and signs nothing but what can be shown', async () => {
  const app = await start()
  const { address, tronLink } = app
  app.user.onPage = app.close
  // Here a refusal is an answer with a code and the promise resolves, whereas a refused signature
  // below rejects.
  expect(await tronLink.request({ method: 'tron_requestAccounts' })).toMatchObject({ code: 4001 })
  await app.connect(origin)
  const { trx } = await app.findTronWeb()
  const transaction = await build(address)
  await expect(trx.sign(transaction)).rejects.toMatchObject({ code: 4001 })
  const pages = app.opened.length
  const { txID } = await build(address, 6)
  // The id belongs to a payment of 6 and the contents to one of 5. They don't fit together, so no
  // page opens, as the count below shows.
  await expect(trx.sign({ ...transaction, txID })).rejects.toMatchObject({ code: -32602 })
  expect(app.opened).toHaveLength(pages)
})
