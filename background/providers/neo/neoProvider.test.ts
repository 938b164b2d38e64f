/*
 * Plays a NEO site against the whole path: the object that createNeoProvider gives a page talks
 * through a simulated site to the background, with a scripted chain as the network and a simulated
 * device holding the key. The start function makes a new app for each test, while the chain runs
 * for all of them and has its sent transactions cleared in between. What the user does with an
 * opened page is set in app.user.onPage, which has to happen before the call that opens it.
 */
import { p256 } from '@noble/curves/nist.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import type { NeoEvent } from '@bridge/neoMessages'
import { getScriptHash, readNeoAddress } from '@chains/neo/addresses/neoAddress'
import { getKeyAddress } from '@chains/neo/addresses/verificationScript'
import { readTransferScript } from '@chains/neo/script/transferScript'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { NEO_GAS_TOKEN_ADDRESS } from '@shared/constants/nativeCoins'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createNeoProvider } from '../../../packages/inpage/neo/createNeoProvider'
import { createScriptedChain } from '../../../tests/support/createScriptedChain'
import { createDeviceTestSet } from '../../testing/createDeviceTestSet'
import { playSites } from '../../testing/playSites'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const { bytesToHex, hexToBytes, toBuffer } = bytesHelpers
const origin = 'https://shop.example'
/**
 * A fixed key gives the same address and signers on every run.
 */
const key = new Uint8Array(32).fill(1)
const publicKey = Uint8Array.from(p256.getPublicKey(key))
const [address, friend] = [getKeyAddress(publicKey), 'NM7Aky765FG8NhhwtxjXRx7jEL1cnw7PBP']
/**
 * NEO names signers by script hash, not by address.
 */
const signers = [{ account: getScriptHash(address), scopes: 'CalledByEntry' }]

/** What the network's node answers, by method. */
const node: Record<string, (params: unknown[]) => unknown> = {
  getblockcount: () => 1000,
  // Gives the arguments back as the stack, so a test can see how they were written for the node.
  // It leaves out gas_consumed, so the provider's default shows.
  invokefunction: ([, , args]) => ({ script: 'AB', state: 'HALT', stack: args }),
  getblock: () => {
    throw new Error('Unknown block')
  },
}
const neo = createScriptedChain({
  networkId: presetNetworksMap.neon3.id,
  readAddress: (text) => (readNeoAddress(text) ? text : undefined),
  coinAddress: NEO_GAS_TOKEN_ADDRESS,
  estimateFee: () => ({ feeNeoN3: [{ systemFee: '100', networkFee: '120', priorityFee: '5' }] }),
  callNode: ({ method, params }) => {
    // A method without a scripted answer fails, so an unexpected question to the node comes to
    // light.
    if (!node[method]) throw new Error(`No answer to ${method}`)
    return node[method](Array.isArray(params) ? params : [])
  },
  accept: (tx) => {
    const bytes = toBuffer(tx, 'base64')
    // One witness: a signature and the key.
    const witness = 1 + 1 + 66 + 1 + 40
    // A NEO transaction's hash leaves out its witnesses and is written in reverse byte order. The
    // witness part cut off here is 1 + 1 + 66 + 1 + 40 = 109 bytes: the count, then each script
    // after its length.
    return `0x${bytesToHex(sha256(bytes.slice(0, -witness)).toReversed())}`
  },
})
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(neo)
})
beforeEach(() => neo.sent.clear())
afterAll(() => {
  vi.unstubAllGlobals()
  return chain.stop()
})

async function start() {
  const public_key = bytesToHex(publicKey)
  // NEO signs the network's magic number, as 4 little-endian bytes, followed by the 32 bytes of
  // the transaction's SHA-256: 36 bytes in all.
  const sign = (raw_tx: string, magic: number) => {
    const network = new Uint8Array(4)
    new DataView(network.buffer).setUint32(0, magic, true)
    return bytesToHex(p256.sign(Uint8Array.from([...network, ...sha256(hexToBytes(raw_tx))]), key))
  }
  const app = await createDeviceTestSet({
    networkId: neo.networkId,
    answers: createDeviceSdk({
      handlers: {
        NeoGetAddress: async () => ({ type: 'NeoAddress', message: { address, public_key } }),
        NeoSignTx: async ({ raw_tx = '', network_magic = 0 }) => ({
          type: 'NeoSignedTx',
          message: { signature: sign(raw_tx, network_magic), public_key },
        }),
      },
    }),
  })
  const sites = await playSites(app)
  const page = new EventTarget()
  // Node has no window, so an EventTarget takes its place before the page's provider is made.
  vi.stubGlobal('window', page)
  const { Init } = createNeoProvider(sites.openSite(origin).openScope<NeoEvent>('neo'))
  return { ...app, ...sites, page, site: new Init() }
}

it('connects a site, signs and pays for it', async () => {
  const app = await start()
  const { site } = app
  app.user.onPage = app.approve
  expect(await site.getAccount()).toMatchObject({ address })
  expect(await site.getBalance()).toEqual({
    [address]: [{ contract: NEO_GAS_TOKEN_ADDRESS, symbol: 'GAS', amount: '100' }],
  })

  const signed = Object(await site.signMessageV2({ message: 'Grüezi' }))
  const { salt, data } = signed
  // The changes replace single fields, so each check differs from the valid one in one thing.
  const verify = (message: string, changes = {}) =>
    site.verifyMessageV2({ message, data, publicKey: signed.publicKey, ...changes })
  // The same key uncompressed, with 65 bytes instead of 33, has to verify as well.
  const longKey = bytesToHex(p256.Point.fromBytes(publicKey).toBytes(false))
  expect(await verify(`${salt}Grüezi`)).toEqual({ result: true })
  expect(await verify(`${salt}Grüezi`, { publicKey: longKey })).toEqual({ result: true })
  // The signature covers the salt too, so the bare message doesn't fit it.
  expect(await verify('Grüezi')).toEqual({ result: false })
  expect(await verify(`${salt}Grüezi`, { data: '00' })).toEqual({ result: false })

  const transfer = { fromAddress: address, toAddress: friend, asset: 'GAS', amount: '150000000' }
  const paid = Object(await site.send(transfer))
  // Broadcast once, under the very id that the site was told.
  expect([...neo.sent]).toEqual([[paid.txid, expect.any(String)]])
  const [[, sent = ''] = []] = neo.sent
  expect(paid.signedTx).toBe(bytesToHex(toBuffer(sent, 'base64')))
  // This one is the site's to send.
  const own = Object(await site.send({ ...transfer, broadcastOverride: true }))
  // A transaction of version 0 starts with the byte 00.
  expect(own).toMatchObject({
    signedTx: expect.stringMatching(/^00/),
    nodeURL: expect.stringMatching(/^https/),
  })
  // Still the first payment alone: the one with broadcastOverride was signed but not sent.
  expect(neo.sent.size).toBe(1)
})

it('signs calls of contracts and transactions that a site has built', async () => {
  const app = await start()
  const { site } = app
  app.user.onPage = app.approve
  await app.connect(origin)
  const args = [
    { type: 'Address', value: address },
    { type: 'Address', value: friend },
    { type: 'Integer', value: '5' },
    { type: 'Any' },
  ]
  const call = { scriptHash: NEO_GAS_TOKEN_ADDRESS, operation: 'transfer', args }
  // Two calls go into one transaction, so one is sent.
  await site.invokeMultiple({ signers, invokeArgs: [call, call] })
  expect(neo.sent.size).toBe(1)

  await site.invoke({ signers, ...call })
  // The last page opened belongs to invoke and holds the transaction that the user was shown.
  const [encodedTx] = app.opened.slice(-1).map(({ params }) => Object(params.encodedTx))
  const script = toBuffer(encodedTx.script, 'base64')
  // Reading the script back proves that the arguments were converted: the Integer '5' comes out as
  // 5n.
  expect(readTransferScript(script)).toMatchObject({ from: address, to: friend, units: 5n })
  // As the chain's library writes it.
  const { validuntilblock: validUntilBlock, nonce } = encodedTx
  const built = {
    version: 0,
    nonce,
    validUntilBlock,
    systemFee: '7',
    networkFee: '8',
    signers,
    witnesses: [],
  }
  // The site gives the script in hex, though the wallet's own transaction and the signed answer
  // have it in base64.
  const transaction = { ...built, attributes: [], script: bytesToHex(script) }
  const signed = Object(await site.signTransaction({ transaction }))
  expect(signed).toMatchObject({ nonce, script: encodedTx.script, sender: address, hash: expect.any(String) })
  const [{ invocation, verification }] = signed.witnesses
  // The invocation is 2 bytes to push a signature of 64, so 66. The verification is 2 to push a
  // key of 33, then a system call of 5, so 40.
  expect([invocation, verification].map((text) => toBuffer(text, 'base64').length)).toEqual([66, 40])
  await expect(site.signTransaction({ transaction: { script: 'ab' } })).rejects.toMatchObject({ code: 40003 })
})

it('asks the network for a site, and tells it what is wrong in the way that it knows', async () => {
  const app = await start()
  const { site } = app
  const read = { scriptHash: NEO_GAS_TOKEN_ADDRESS, operation: 'balanceOf', signers }
  const ask = (value: string) => site.invokeRead({ ...read, args: [{ type: 'Boolean', value }] })
  // The text 'TRUE' reaches the node as the boolean true.
  expect(await ask('TRUE')).toMatchObject({ gas_consumed: '0', stack: [{ value: true }] })
  await expect(ask('yes')).rejects.toMatchObject({
    code: 4003,
    message: 'Error invoking read method: Invalid Boolean value: yes',
  })
  expect(await site.getBlock({ blockHeight: 5 })).toMatchObject({ message: 'Unknown block' })
  expect(await site.getStorage({ scriptHash: read.scriptHash, key: 'a' })).toMatchObject({
    type: 'RPC_ERROR',
  })

  const malformed = { type: 'MALFORMED_INPUT', description: 'Please check your input', data: null }
  // The signer lacks its scopes, which makes the input malformed.
  const nobody = [{ account: getScriptHash(address) }]
  await expect(site.invokeRead({ ...read, signers: nobody })).rejects.toEqual(malformed)
  await expect(site.invokeReadMulti({ signers, invokeReadArgs: [] })).rejects.toEqual(malformed)
  const unnamed = [{ ...read, operation: '' }]
  await expect(site.invokeMultiple({ signers, invokeArgs: unnamed })).rejects.toEqual(malformed)
  // Nothing has connected the site so far, so even an empty transfer fails for that reason first.
  await expect(site.send({})).rejects.toMatchObject({ code: 4100 })
  // None of the calls so far has opened a page for the user.
  expect(app.opened).toEqual([])

  await app.connect(origin)
  app.user.onPage = app.close
  await expect(site.invoke(read)).rejects.toMatchObject({ code: 4001, type: 'CANCELED' })
  const other = [{ account: getScriptHash(friend), scopes: 'CalledByEntry' }]
  // Refused before the modal, so the one page counted below is that of the cancelled call.
  await expect(site.invoke({ ...read, signers: other })).rejects.toMatchObject({ code: -32602 })
  expect(app.opened).toHaveLength(1)
  // Who chooses anew is disconnected first.
  await expect(site.pickAddress()).rejects.toMatchObject({ type: 'CANCELED' })
  // Closing the question of pickAddress doesn't bring the old connection back.
  await expect(site.getBalance()).rejects.toMatchObject({ code: 4100 })
})
