/*
 * Plays a TON site against the wallet's background, mostly through the TON Connect library, and
 * checks connecting, paying, signing data and refusals. The tests share one chain, started once.
 * Before each test its `carry` is set up again, so that names in `files` get the answers listed
 * there and other calls get the chain's own. `start` gives a test its own account, site and
 * storage; the test then sets `app.user.onPage` to decide how the user treats the pages that open.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { Address, beginCell, Cell, contractAddress, loadMessage, loadStateInit } from '@ton/core'
import type * as TonConnectLibrary from '@tonconnect/sdk'
import type { TonConnect, Wallet } from '@tonconnect/sdk'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import type { TonEvent } from '@bridge/tonMessages'
import { buildMessageBytes } from '@chains/ton/messages/buildMessageBytes'
import { platform } from '@platform/index'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createTonConnect } from '../../../packages/inpage/ton/createTonConnect'
import { startTon } from '../../../tests/support/ton/startTon'
import { changeSiteAccount } from '../../testing/changeSiteAccount'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { playSites } from '../../testing/playSites'
import { startTestChain } from '../../testing/startTestChain'

const { hexToBytes, toBuffer, utf8ToBytes } = bytesHelpers
const origin = 'https://shop.example'
/**
 * In seconds, and counted once when the file loads, so a payment asked for more than two minutes
 * later would be too late.
 */
const inTwoMinutes = Math.floor(Date.now() / 1000) + 120
const friend = new Address(0, Buffer.alloc(32, 7)).toString({ bounceable: false })
/**
 * Amounts are in nanotons, a billion to the coin, so this is 1 TON.
 */
const payment = { address: friend, amount: '1000000000' }

const startChain = () => startTestChain(startTon())
let chain: Awaited<ReturnType<typeof startChain>>
let library: typeof TonConnectLibrary
/** By the last part of their addresses. */
const files: Record<string, { status?: number; location?: string; body?: unknown }> = {
  'manifest.json': { body: { name: 'Shop', url: `${origin}/start` } },
  'nameless.json': { body: { url: origin } },
  'foreign.json': { body: { name: 'Shop', url: 'https://shop.example:8443' } },
  'page.html': { body: 'Hello' },
  'missing.json': { status: 404 },
  'moved.json': { status: 302, location: 'https://router.example/restart' },
  'downgraded.json': { status: 302, location: 'http://cdn.example/restart' },
}

beforeAll(async () => {
  chain = await startChain()
  // The library writes down all that it does, and looks for news of the network.
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.stubGlobal('fetch', async () => new Response('[]'))
  // It keeps the first window that it sees.
  vi.stubGlobal('window', new EventTarget())
  // Imported here and not at the top, where it would run before the stubs above are in place. The
  // import at the top is for types only and loads nothing.
  library = await import('@tonconnect/sdk')
  // Only `cdn.example` has a public address, so plain http is what sets its redirect apart. Other
  // names, such as `router.example`, lead into a private network.
  vi.spyOn(platform.requests, 'lookup').mockImplementation(async ({ hostname }) => ({
    addresses: [hostname === 'cdn.example' ? '93.184.215.14' : '192.168.0.1'],
  }))
})
beforeEach(() => {
  // The reset also forgets the calls of the test before, which would otherwise be counted again.
  chain.carry.mockReset().mockImplementation(async ({ call, answer }) => {
    const file = files[call]
    if (!file) return answer()
    const { status = 200, location, body } = file
    // Without a body, `stringify` gives undefined, which becomes empty text. 'Hello' becomes a
    // quoted JSON string: it parses, but it is no object with fields.
    const text = JSON.stringify(body) ?? ''
    return { url: '', status, headers: { ...(location && { location }) }, body: utf8ToBytes(text) }
  })
})
afterAll(() => {
  vi.unstubAllGlobals()
  return chain.stop()
})

/** A site with TON's own library, which looks for wallets in its window. */
async function start() {
  const { app } = await createSignerAccount({ networkId: chain.networkId })
  const sites = await playSites(app)
  const bridge = sites.openSite(origin).openScope<TonEvent>('ton')
  // Outlives a single page: pages opened after one `start` share it, so a later one can restore
  // the connection that an earlier one stored.
  const store = new Map<string, string>()
  const storage = {
    getItem: async (key: string) => store.get(key) ?? null,
    setItem: async (key: string, value: string) => void store.set(key, value),
    removeItem: async (key: string) => void store.delete(key),
  }
  // Works like loading the site anew: a fresh wallet object in the window and a fresh library,
  // over the same bridge and storage.
  const openPage = (manifest = 'manifest.json') => {
    Object.assign(window, { kelvra: { tonconnect: createTonConnect(bridge) } })
    const manifestUrl = `${origin}/${manifest}`
    return new library.TonConnect({ manifestUrl, storage, analytics: { mode: 'off' } })
  }
  return { ...app, ...sites, bridge, openPage }
}

const connect = (page: TonConnect, tonProof?: string) =>
  new Promise<Wallet>((resolve, reject) => {
    // Listens before it asks, so that no answer is missed. A null status means that no wallet is
    // connected, and leaves the promise waiting.
    page.onStatusChange((wallet) => wallet && resolve(wallet), reject)
    page.connect({ jsBridgeKey: 'kelvra' }, { request: { tonProof } })
  })

it('connects a site with a proof, pays for it, and stays connected on its next page', async () => {
  const app = await start()
  app.user.onPage = app.approve
  const page = app.openPage()
  const { account, device, connectItems } = await connect(page, 'nonce-1')
  const { address, publicKey = '', walletStateInit = '' } = account
  const stateInit = loadStateInit(Cell.fromBase64(walletStateInit).beginParse())
  // The address of a contract follows from its state init. Deriving it again shows that the state
  // init given to the site belongs to the address given with it.
  expect(contractAddress(0, stateInit).toRawString()).toBe(address)
  expect(device).toMatchObject({ appName: 'Kelvra', features: [{ name: 'SendTransaction', maxMessages: 4 }] })

  const proved = connectItems?.tonProof
  if (!proved || !('proof' in proved)) throw new Error('There is no proof')
  const { proof } = proved
  // The length is that of the domain in bytes: 4 for "shop", 1 for the dot and 7 for "example"
  // make 12.
  expect(proof).toMatchObject({ payload: 'nonce-1', domain: { value: 'shop.example', lengthBytes: 12 } })
  const payload = { timestamp: proof.timestamp, appDomain: 'shop.example' }
  const unsignedMsg = { type: EMessageTypesTon.SIGN_PROOF, message: 'nonce-1', payload }
  // The signed bytes depend on the time in the proof, so they are built again from the answer's
  // own timestamp and can't be fixed beforehand.
  const bytes = buildMessageBytes({ unsignedMsg, signerAddress: address })
  expect(ed25519.verify(toBuffer(proof.signature, 'base64'), bytes, hexToBytes(publicKey))).toBe(true)

  // Thirty-two zero bits in front mark the rest of the cell as a text comment.
  const comment = beginCell().storeUint(0, 32).storeStringTail('Order 5').endCell()
  // Two payments of 1 TON to the same friend, one of them with a comment in the URL-safe form of
  // base64. Together they make the balance of 2 expected below.
  const messages = [{ ...payment, payload: comment.toBoc().toString('base64url') }, payment]
  // What is out has its answer, whatever the wallet still hears of it.
  chain.loseSending({ times: 1, isArriving: true })
  const { boc } = await page.sendTransaction({ validUntil: inTwoMinutes, messages })
  // What comes back is the message to the sender's own wallet contract, which then pays the
  // friend. So its destination is the account and not the friend.
  expect(loadMessage(Cell.fromBase64(boc).beginParse()).info.dest?.toString()).toBe(
    Address.parse(address).toString(),
  )
  const balance = await chain.readAccount({ account: { address: friend }, withCoins: false })
  expect(balance.balanceParsed).toBe('2')

  const next = app.openPage()
  await next.restoreConnection()
  expect(next.account?.address).toBe(address)
  const other = await changeSiteAccount({ app, origin, connection: app.connection })
  // The library holds addresses in raw form, so the new one is converted before they are compared.
  // The news comes as an event, hence the waiting.
  await vi.waitFor(() => expect(next.account?.address).toBe(Address.parse(other).toRawString()))
  const left = vi.fn()
  next.onStatusChange(left)
  await app.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  await vi.waitFor(() => expect(left).toHaveBeenCalledWith(null))
})

it('tells a site that the user refuses, by TON Connect’s own numbers', async () => {
  const app = await start()
  app.user.onPage = app.close
  const page = app.openPage()
  await expect(connect(page)).rejects.toBeInstanceOf(library.UserRejectsError)
  // Agrees to connect but closes the page that comes after, the one for the proof. The site must
  // then hear of a refusal and not of a connection without the proof.
  app.user.onPage = (page) => (page.name === 'ConnectionModal' ? app.approve(page) : app.close(page))
  await expect(connect(page, 'nonce-1')).rejects.toBeInstanceOf(library.UserRejectsError)
  // The same user connects when no proof is asked for, since only the connection page opens.
  await connect(page)
  const asked = app.opened.length
  const paying = page.sendTransaction({ validUntil: inTwoMinutes, messages: [payment] })
  await expect(paying).rejects.toBeInstanceOf(library.UserRejectsError)
  // One page more than before: the refused payment was shown once and not tried again.
  expect(app.opened).toHaveLength(asked + 1)
})

it('asks nobody in the user’s own network how a site describes itself', async () => {
  const app = await start()
  // The library writes down each refusal.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Forgets what `start` itself asked for, so that the list compared below holds the manifests
  // alone.
  chain.carry.mockClear()
  const refused: Record<string, string> = {
    'missing.json': 'not found',
    'moved.json': 'not found',
    'downgraded.json': 'not found',
    'nameless.json': 'content error',
    'foreign.json': 'content error',
    'page.html': 'content error',
  }
  for (const [manifest, words] of Object.entries(refused)) {
    await expect(connect(app.openPage(manifest))).rejects.toThrow(`App manifest ${words}`)
  }
  // One call for each manifest, in order. Had a redirect been followed, its last part, `restart`,
  // would be in the list as well.
  expect(chain.carry.mock.calls.map(([{ call }]) => call)).toEqual(Object.keys(refused))
  expect(app.opened).toEqual([])
})

it('signs a cell of data, and refuses what it can’t pay as it is asked to', async () => {
  const app = await start()
  app.user.onPage = app.approve
  await app.connect(origin)
  // Asks over the bridge directly, past the library, so that malformed requests reach the
  // background as they are written here.
  const ask = (method: string, parameter: object) => app.bridge.ask({ method, params: [parameter] })
  const cell = beginCell().storeUint(5, 8).endCell()
  // The highest number that fits in 32 unsigned bits. Read as a signed one it would become -1 and
  // no longer match.
  const asked = { schema_crc: 0xffffffff, cell: cell.toBoc().toString('base64') }
  const { signature, timestamp } = Object(await ask('signData', asked))
  const { publicKey } = Object(await ask('restoreConnection', {}))
  const start32 = beginCell()
    .storeUint(asked.schema_crc, 32)
    .storeUint(timestamp, 64)
    .storeBuffer(cell.hash())
  // The signature covers 352 bits: 32 of the schema's number, 64 of the time and 256 of the cell's
  // hash. Should the bits not come out as whole bytes, the empty buffer makes the check below
  // fail.
  const bytes = start32.endCell().bits.subbuffer(0, 352) ?? Buffer.alloc(0)
  expect(ed25519.verify(hexToBytes(signature), bytes, hexToBytes(publicKey))).toBe(true)

  // Counted before the refusals and compared after them: none of these requests may get as far as
  // a page.
  const pages = app.opened.length
  // Each case changes one thing in a payment that is fine otherwise. Five messages are one more
  // than the four that the wallet announces, and a raw address lacks the flags that the friendly
  // form carries.
  const refused: [changes: object, words: string][] = [
    [{ network: '-3' }, 'another network'],
    [{ from: friend }, 'another account'],
    [{ messages: [{ ...payment, extra_currency: { 100: '5' } }] }, 'this kind of transaction'],
    [{ messages: Array(5).fill(payment) }, 'this kind of transaction'],
    [{ messages: [{ ...payment, address: Address.parse(friend).toRawString() }] }, 'Wrong address format'],
    [
      { messages: [{ ...payment, address: Address.parse(friend).toString({ testOnly: true }) }] },
      'test networks',
    ],
    [{ messages: [{ ...payment, amount: 5 }] }, 'Invalid amount'],
    [{ items: [{ type: 'ton', ...payment }], messages: undefined }, 'Empty messages'],
    [{ valid_until: 1_700_000_000 }, 'expired'],
  ]
  for (const [changes, words] of refused) {
    // The changes come last and so win over the default. `messages: undefined` thereby takes the
    // messages away, which leaves only `items`.
    await expect(ask('sendTransaction', { messages: [payment], ...changes })).rejects.toThrow(words)
  }
  expect(app.opened).toHaveLength(pages)
})
