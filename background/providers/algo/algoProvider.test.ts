/*
 * Plays a whole WalletConnect exchange between a site and the wallet, over a relay and a scripted
 * chain that are started once for the file. The site proposes a session, the wallet joins by its
 * link, and each signing request then ends in a window that the test approves or closes, or in a
 * refusal. Signatures are checked against the site's own transactions.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import {
  assignGroupID,
  decodeSignedTransaction,
  encodeUnsignedTransaction,
  generateAccount,
  makePaymentTxnWithSuggestedParamsFromObject,
} from 'algosdk'
import type { Transaction } from 'algosdk'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { createAlgorandChain } from '../../../tests/support/createAlgorandChain'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { playSites } from '../../testing/playSites'
import { proposeSession, stopWalletSide } from '../../testing/proposeSession'
import { startRelay } from '../../testing/startRelay'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const algorand = createAlgorandChain()
/**
 * A CAIP-2 reference has at most 32 characters, so this is the start of the genesis hash below,
 * not all of it.
 */
const caipChain = 'algorand:wGHE2Pwdvd7S12BL5FaOP20EGYesN73k'
const genesisHash = Buffer.from('wGHE2Pwdvd7S12BL5FaOP20EGYesN73ktiC1qzkkit8=', 'base64')

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
let relay: Awaited<ReturnType<typeof startRelay>>
beforeAll(async () => {
  vi.stubEnv('DISABLE_GLOBAL_CORE', 'true')
  chain = await startScriptedTestChain(algorand)
  relay = await startRelay()
})
afterAll(async () => {
  await relay.stop()
  await chain.stop()
  vi.unstubAllEnvs()
})

/**
 * Without flatFee the library would take the fee as a price per byte and raise it to the minimum,
 * so a fee of 0 could not stand.
 */
const createPayment = (sender: string, fee: number) =>
  makePaymentTxnWithSuggestedParamsFromObject({
    sender,
    receiver: generateAccount().addr,
    amount: 1_000_000,
    suggestedParams: { fee, flatFee: true, minFee: 1000, firstValid: 1, lastValid: 9, genesisHash },
  })
const write = (tx: Transaction) => Buffer.from(encodeUnsignedTransaction(tx)).toString('base64')

it('signs its part of a group for a site elsewhere, with the fees that the site has set', async () => {
  const { app, address } = await createSignerAccount({ networkId: algorand.networkId })
  const { serviceGas, serviceWalletConnect } = app.backgroundApi
  const { user, opened, approve, close } = await playSites(app)
  user.onPage = approve
  serviceWalletConnect.relayUrl = relay.url
  const { site, link, session } = await proposeSession({
    relayUrl: relay.url,
    url: 'https://swap.example',
    optionalNamespaces: { algorand: { chains: [caipChain], methods: ['algo_signTxn'], events: [] } },
  })
  await serviceWalletConnect.connectToDapp(link)
  expect((await session)?.namespaces.algorand.accounts).toEqual([`${caipChain}:${address}`])

  const sign = (transactions: object[]) =>
    site.client.request<(string | null)[]>({
      topic: site.session?.topic ?? '',
      chainId: caipChain,
      request: { method: 'algo_signTxn', params: [transactions] },
    })
  const stranger = generateAccount().addr.toString()
  // Fees count for a group as a whole: 0 + 3000 + 5000 microalgos cover three times the minimum of
  // 1000, though the first payment brings nothing.
  const txs = assignGroupID([
    createPayment(address, 0),
    createPayment(stranger, 3000),
    createPayment(address, 5000),
  ])
  const [first, other, last] = txs.map((tx) => ({ txn: write(tx) }))
  const signed = await sign([first, { ...other, signers: [] }, last])
  expect(signed[1]).toBeNull()
  for (const index of [0, 2]) {
    const { txn, sig } = decodeSignedTransaction(Buffer.from(signed[index] ?? '', 'base64'))
    // The ID is a hash over the transaction's fields, so equal IDs show that fee and group are
    // still the site's.
    expect(txn.txID()).toBe(txs[index].txID())
    expect(sig && ed25519.verify(sig, txs[index].bytesToSign(), txn.sender.publicKey)).toBe(true)
  }
  const { encodedTx } = opened.at(-1)?.params ?? {}
  const shown = await serviceGas.estimateFee({ ...app.account, encodedTx, accountAddress: address })
  // Only the account's own fees are shown: 0 + 5000 microalgos are 0.005, without the stranger's
  // 3000.
  expect(shown).toMatchObject({ feeAlgo: [{ baseFee: '0.005' }] })

  // Without the empty list of signers, the same transaction asks this account to sign for the
  // stranger.
  await expect(sign([other])).rejects.toMatchObject({ code: 4100 })
  await expect(sign([{ txn: 'AAAA' }])).rejects.toMatchObject({ code: 4300 })
  user.onPage = close
  await expect(sign([first])).rejects.toMatchObject({ code: 4001 })
  expect(algorand.sent.size).toBe(0)
  await stopWalletSide(app.backgroundApi)
})
