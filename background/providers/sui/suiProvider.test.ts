/*
 * Plays the whole way from the wallet object in a page, through the background, to a scripted
 * chain, and checks signatures with the chain's own library. `openPage` gives each test a fresh
 * account and a site whose dialogs are approved unless the test says otherwise. The chain and its
 * ledger are shared by all tests, so payments add up: the first test compares the whole list and
 * has to run before any other payment, while later ones look at the last entry.
 */
import {
  isWalletStandardError,
  signAndExecuteTransaction,
  signTransaction,
  WALLET_STANDARD_ERROR__USER__REQUEST_REJECTED,
} from '@mysten/wallet-standard'
import { Transaction } from '@mysten/sui/transactions'
import { verifyPersonalMessageSignature, verifyTransactionSignature } from '@mysten/sui/verify'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { SuiEvent } from '@bridge/suiMessages'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { createSuiWallet } from '../../../packages/inpage/sui/createSuiWallet'
import { createSuiChain } from '../../../tests/support/sui/createSuiChain'
import { changeSiteAccount } from '../../testing/changeSiteAccount'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { findRegisteredWallet } from '../../testing/findRegisteredWallet'
import { playSites } from '../../testing/playSites'
import { chooseFee } from '../../testing/preparePayment'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const origin = 'https://site.example'
const chain = 'sui:mainnet'
const sui = createSuiChain()
const friend = `0x${'7'.repeat(64)}`

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(sui)
})
afterAll(() => server.stop())

/**
 * The amount is split off the gas coin, so the payment names no coin of its own and leaves the
 * choice to the wallet. `createPayment(5)` shows up in the ledger as `5n`.
 */
const createPayment = (units: number) => {
  const transaction = new Transaction()
  transaction.transferObjects([transaction.splitCoins(transaction.gas, [units])], friend)
  return transaction
}

async function openPage() {
  const { app, address } = await createSignerAccount({ networkId: sui.networkId })
  const sites = await playSites(app)
  // Answers each dialog as a user who agrees. A test replaces `onPage` to have the user refuse.
  sites.user.onPage = sites.approve
  const scope = sites.openSite(origin).openScope<SuiEvent>('sui')
  const wallet = createSuiWallet(scope)
  findRegisteredWallet(wallet)
  const connect = wallet.features['standard:connect'].connect
  return { ...sites, app, address, wallet, features: wallet.features, connect }
}

it('connects, signs and pays for a site by the wallet standard', async () => {
  const { app, connection, wallet, features, address, connect } = await openPage()
  const hearChange = vi.fn()
  features['standard:events'].on('change', hearChange)
  // A silent connect before the user has agreed finds no account, and isn't an error.
  expect((await connect({ silent: true })).accounts).toEqual([])
  const [account] = (await connect()).accounts
  expect(account).toMatchObject({ address, chains: [chain] })

  const message = new TextEncoder().encode('Good day')
  const { bytes, signature } = await features['sui:signPersonalMessage'].signPersonalMessage({
    message,
    account,
  })
  expect(Buffer.from(bytes, 'base64').toString()).toBe('Good day')
  // Recovering the key from the signature proves that the message was signed as given, by the
  // account the page was told about.
  const key = await verifyPersonalMessageSignature(message, signature, { address })
  expect(key.toRawBytes()).toEqual(account.publicKey)

  const signed = await signTransaction(wallet, { transaction: createPayment(5), account, chain })
  await verifyTransactionSignature(Buffer.from(signed.bytes, 'base64'), signed.signature, { address })
  // Signing alone leaves the ledger empty.
  expect(sui.ledger.payments).toEqual([])
  // Nothing is held back for it: the next payment has the same coins.
  const paid = await signAndExecuteTransaction(wallet, { transaction: createPayment(6), account, chain })
  // The digest that the site gets is the id under which the chain has booked the payment.
  expect(sui.ledger.payments).toMatchObject([{ txid: paid.digest, from: address, to: friend, units: 6n }])
  // The effects come from the lookup after the payment, so they show that it went through. The
  // last test has it fail.
  expect(paid.effects).toBe('AQID')
  // One change so far, though the page has connected twice, signed twice and paid once.
  expect(hearChange).toHaveBeenCalledTimes(1)

  const otherAddress = await changeSiteAccount({ app, origin, connection })
  // The event reaches the page in its own time, so the accounts have to be waited for.
  await vi.waitFor(() => expect(wallet.accounts).toMatchObject([{ address: otherAddress }]))
  // `account` is still the one from before the change. The wallet must refuse it and not sign with
  // the new one instead.
  await expect(signTransaction(wallet, { transaction: createPayment(5), account, chain })).rejects.toThrow(
    'Sender address mismatch',
  )
  await features['standard:disconnect'].disconnect()
  await vi.waitFor(() => expect(wallet.accounts).toEqual([]))
  expect(hearChange).toHaveBeenLastCalledWith({ accounts: [] })
})

it('tells a site that the user refuses, and refuses by itself what is meant for another chain', async () => {
  const { wallet, opened, user, close, connect } = await openPage()
  const [account] = (await connect()).accounts
  user.onPage = close
  const transaction = createPayment(5)
  // The rejection is caught as a value, because the library's check needs the error object itself.
  const refusal = await signTransaction(wallet, { transaction, account, chain }).catch((e: unknown) => e)
  expect(isWalletStandardError(refusal, WALLET_STANDARD_ERROR__USER__REQUEST_REJECTED)).toBe(true)
  // Counted after the refused dialog, so that a dialog for the next request would show.
  const count = opened.length
  const payment = signAndExecuteTransaction(wallet, { transaction, account, chain: 'sui:testnet' })
  // The account is on `sui:mainnet`, so `sui:testnet` ends as invalid parameters, and no dialog is
  // added.
  await expect(payment).rejects.toMatchObject({ code: -32602 })
  expect(opened).toHaveLength(count)
})

it('knows a site by its origin, whatever it writes into its request', async () => {
  const { connect, openSite, opened } = await openPage()
  await connect()
  const count = opened.length
  const other = openSite('https://other.example').openScope('sui')
  // Names the connected site as its origin, while the request is really sent by the other one.
  const request = { origin, scope: 'sui', data: { method: 'signTransaction' } }
  const transaction = await createPayment(5).toJSON()
  for (const method of ['signTransaction', 'signAndExecuteTransaction', 'signTransactionBlock']) {
    // The same text stands under both names, since the older method reads `blockSerialize` and the
    // newer ones `transaction`. Each thus gets a complete request, and the missing connection is
    // what it fails for.
    const params = [{ transaction, blockSerialize: transaction, request }]
    await expect(other.ask({ method, params })).rejects.toMatchObject({ code: 4100 })
  }
  expect(opened).toHaveLength(count)
})

it('leaves what somebody else pays for as it is, and never takes coins that go to them for a small transfer', async () => {
  const { app, address, wallet, opened, connect } = await openPage()
  const [account] = (await connect()).accounts
  const digest = '1'.repeat(32)
  const transaction = new Transaction()
  // Sender, gas and expiry are all set by hand. Nothing is left to look up, so `build` works
  // without a node and its bytes can be compared with the signed ones.
  transaction.setSender(address)
  transaction.setGasOwner(`0x${'6'.repeat(64)}`)
  transaction.setGasPayment([{ objectId: `0x${'9'.repeat(64)}`, version: 3, digest }])
  transaction.setGasBudget(3_000_000)
  transaction.setGasPrice(750)
  transaction.setExpiration({ Epoch: 501 })
  // Puts a whole coin into the gas coin, which belongs to the payer. The transfer of 1 unit below
  // is thus the smaller part of what happens.
  transaction.mergeCoins(transaction.gas, [transaction.objectRef({ objectId: friend, version: 1, digest })])
  transaction.transferObjects([transaction.splitCoins(transaction.gas, [1])], friend)
  const { bytes } = await signTransaction(wallet, { transaction, account, chain })
  // Byte for byte what the site has built: a new budget or another gas coin would make a
  // difference here.
  expect(bytes).toBe(Buffer.from(await transaction.build()).toString('base64'))

  // What the dialog was given, put through the same steps that prepare it for the user.
  const { encodedTx } = opened.at(-1)?.params ?? {}
  const unsignedTx = await app.backgroundApi.serviceSend.prepareSendConfirmUnsignedTx({
    ...app.account,
    encodedTx,
  })
  const { actions } = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  // Shown as unknown, because a plain transfer of 1 unit would hide the coin that goes to the
  // payer.
  expect(actions).toMatchObject([{ type: EDecodedTxActionType.UNKNOWN }])
  // The fee is somebody else's, so the total for this account is zero.
  expect(await chooseFee({ ...app, from: address, unsignedTx })).toMatchObject({ totalNative: '0' })
})

it('gives the site of a payment its id also when the node then tells nothing', async () => {
  const { wallet, features, address, connect } = await openPage()
  const [account] = (await connect()).accounts
  // Switched on once a payment has been answered. From then on calls of the kind `wallet` fail as
  // if the phone were offline, while those needed to prepare and send it still work.
  let isPaid = false
  server.carry.mockImplementation(async ({ call, answer }) => {
    if (isPaid && call === 'wallet') throw new RequestError({ kind: 'network', message: 'Offline' })
    const reply = await answer()
    // Set after the answer is there, so the payment itself is carried out.
    isPaid ||= call === 'send-transaction'
    return reply
  })
  const { digest, bytes, signature, effects } = await signAndExecuteTransaction(wallet, {
    transaction: createPayment(7),
    account,
    chain,
  })
  expect(sui.ledger.payments.at(-1)).toMatchObject({ txid: digest, units: 7n })
  // Nothing could be looked up, yet the call resolves, and its digest is the one in the ledger.
  expect(effects).toBe('')
  await verifyTransactionSignature(Buffer.from(bytes, 'base64'), signature, { address })

  // The older form needs the node again to prepare its payment. The flag comes back on by itself
  // once that is sent.
  isPaid = false
  const block = features['sui:signAndExecuteTransactionBlock'].signAndExecuteTransactionBlock
  const paid = await block({ transactionBlock: createPayment(8), account, chain })
  expect(sui.ledger.payments.at(-1)).toMatchObject({ txid: paid.digest, units: 8n })
})
