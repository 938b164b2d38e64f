/*
 * Drives the wallet's Conflux provider the way a site would, partly with raw requests and partly
 * through js-conflux-sdk, against a Conflux node started for the tests. Both tests share that node
 * and the scripted chain on top of it, while start() makes a new app, site and library each time.
 * The first test follows a site from unconnected through signing and paying to a changed account.
 * The second covers refusals, by the user and before the user is asked.
 */
import { hexlify, randomBytes } from 'ethers'
import {
  address as addresses,
  Conflux,
  format,
  PersonalMessage,
  PrivateKeyAccount,
  sign,
} from 'js-conflux-sdk'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { ConfluxEvent } from '@bridge/confluxMessages'
import { createConfluxProvider } from '../../../packages/inpage/conflux/createConfluxProvider'
import { startConflux } from '../../../tests/support/cfx/startConflux'
import { changeSiteAccount } from '../../testing/changeSiteAccount'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { playSites } from '../../testing/playSites'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const origin = 'https://shop.example'
const networkId = 1029
const coin = 10n ** 18n
/**
 * A random key means nobody has paid this address before, so its balance can be compared with
 * exactly one coin after the payment.
 */
const friend = new PrivateKeyAccount(hexlify(randomBytes(32)), networkId).address
/**
 * Keeps the account's hex address and changes only the network it is written for, so a refusal can
 * only be about the network.
 */
const encode = (address: string, network: number) =>
  addresses.encodeCfxAddress(addresses.decodeCfxAddress(address).hexAddress, network)

let conflux: Awaited<ReturnType<typeof startConflux>>
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  conflux = await startConflux()
  chain = await startScriptedTestChain(conflux)
}, 120_000)
// The scripted chain was started on the node, so it stops first.
afterAll(async () => {
  await chain.stop()
  await conflux.stopNode()
})

/** A site with Conflux's own library, which has the wallet for its node. */
async function start() {
  const { app, address } = await createSignerAccount({ networkId: conflux.networkId })
  const sites = await playSites(app)
  const provider = createConfluxProvider(sites.openSite(origin).openScope<ConfluxEvent>('conflux'))
  const library = new Conflux({ networkId })
  // From here the library's calls go through the wallet's provider instead of to a node of its
  // own.
  Object.assign(library, { provider })
  return { ...app, ...sites, address, provider, library }
}

it('connects a site, signs and pays for it, and tells it of another account', async () => {
  const app = await start()
  const { address, provider, library } = app
  const ask = (method: string, ...params: unknown[]) => provider.request({ method, params })
  // An unconnected site may ask these, and gets an empty account list; 1029 is 0x405 in hex.
  const questions = ['cfx_accounts', 'cfx_chainId', 'cfx_netVersion'].map((method) => ask(method))
  expect(await Promise.all(questions)).toEqual([[], '0x405', '1029'])
  await expect(ask('cfx_epochNumber')).rejects.toMatchObject({ code: 4100 })
  app.user.onPage = app.approve
  expect(await ask('cfx_requestAccounts')).toEqual([address])
  await conflux.giveCoins(address, 10n * coin)

  const text = 'Welcome — bienvenue'
  const publicKey = PersonalMessage.recover(String(await ask('personal_sign', text, address)), text)
  expect(format.address(sign.publicKeyToAddress(format.hexBuffer(publicKey)), networkId)).toBe(address)

  // The library puts a price there when it knows none, and names addresses in capitals.
  const payment = { from: address, to: friend.toUpperCase(), value: coin, gasPrice: 1 }
  // A price of 1 is below the floor of 10n ** 9n in readSiteTransaction, so it is dropped and the
  // page's transaction has no gasPrice.
  const txid = await library.cfx.sendTransaction(payment)
  expect(await library.cfx.getTransactionByHash(txid)).toMatchObject({ value: coin })
  expect(await conflux.readBalance(friend)).toBe(coin)
  await expect(ask('cfx_nothing')).rejects.toThrow(/^Method not found/)
  // Connecting opened the first page and personal_sign the second, so the payment's is the third.
  const [, , page] = app.opened
  expect(page?.params.encodedTx).toEqual({ from: address, to: friend, value: '0xde0b6b3a7640000' })

  const changed = vi.fn()
  provider.on('accountsChanged', changed)
  const other = await changeSiteAccount({ app, origin, connection: app.connection })
  await vi.waitFor(() => expect(changed).toHaveBeenLastCalledWith([other]))
  // The payment still names the earlier account as its sender.
  await expect(library.cfx.sendTransaction(payment)).rejects.toThrow('another account')
})

it('tells a site that the user refuses, and asks the user nothing that the wallet can’t do', async () => {
  const app = await start()
  const { address, library } = app
  await app.connect(origin)
  app.user.onPage = app.close
  await expect(library.cfx.sendTransaction({ from: address, to: friend })).rejects.toMatchObject({
    code: 4001,
  })
  // Counted after the refused payment, whose page did open; the requests below must add none.
  const pages = app.opened.length
  const refused: [changes: object, words: string][] = [
    [{ to: encode(friend, 1) }, 'no address of this network'],
    [{ chainId: '0x1' }, 'another chain'],
    [{ value: '1.5' }, 'not a whole number'],
  ]
  for (const [changes, words] of refused) {
    const params = [{ from: address, to: friend, ...changes }]
    const asked = app.provider.request({ method: 'cfx_sendTransaction', params })
    await expect(asked).rejects.toMatchObject({ code: -32602, message: expect.stringContaining(words) })
  }
  expect(app.opened).toHaveLength(pages)
})
