/*
 * Checks that the simulated device warns when a transaction does more than its rows can tell, and
 * doesn't for plain payments. For Polkadot, Filecoin and TON, a payment stands beside variants of
 * it, and the warning of the first question is compared. Kaspa's case expects a refusal instead of
 * a warning.
 */
import { expect, it } from 'vitest'
import { writeMessage } from '@chains/fil/core/message'
import { readEncodedTx } from '@chains/fil/transactions/encodedTx'
import { writeBagOfCells } from '@chains/ton/cells/bagOfCells'
import { CellBuilder } from '@chains/ton/cells/CellBuilder'
import { createWalletTransferV4 } from '@chains/ton/transactions/walletTransfer'
import { FilecoinSignTransaction } from '@hardware-sdk/core/methods/accountChains/filecoin'
import { KaspaSignTransaction } from '@hardware-sdk/core/methods/accountChains/kaspa'
import { PolkadotSignTransaction } from '@hardware-sdk/core/methods/accountChains/polkadot'
import { TonSignTransaction } from '@hardware-sdk/core/methods/accountChains/ton'
import { moreChainsCases } from '@hardware-sdk/testing/methodCases/moreChainsCases'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createMethodRunner } from '../testing/createMethodRunner'

const { bytesToHex } = bytesHelpers

/**
 * Makes a new runner for each request, so the first question shown belongs to that request. A
 * request that fails rejects here, before any warning is compared.
 */
const readWarning = async (sign: (run: ReturnType<typeof createMethodRunner>['run']) => Promise<unknown>) => {
  const { run, shown } = createMethodRunner()
  await sign(run)
  return shown[0]?.warning
}
/**
 * Has to match the text in showTransaction to the letter, curly apostrophe included, since toBe
 * compares the whole string.
 */
const unreadable = 'This device can’t read all that the transaction is to do.'

const { params: polkadot } = moreChainsCases.polkadotSignTransaction
// The variants are made by changing the hex of the shared case. As replace leaves a string alone
// when it finds nothing, that case has to contain 91b171bb and begin with 0503; otherwise these
// rows would test the plain payment again and fail.
it.each([
  ['a payment', polkadot.rawTx, undefined],
  ['a payment on another network', polkadot.rawTx.replace('91b171bb', '00000000'), unreadable],
  ['another call', polkadot.rawTx.replace(/^0503/, '0504'), unreadable],
])('shows %s of Polkadot as what it is', async (_, rawTx, warning) => {
  expect(await readWarning((run) => run(PolkadotSignTransaction, { ...polkadot, rawTx }))).toBe(warning)
})

// The changes are laid over a payment from an address to itself. Another method or the presence of
// parameters is each enough for the warning.
it.each([
  [{}, undefined],
  [{ Method: 2 }, unreadable],
  [{ Params: 'AA==' }, unreadable],
])('tells payments of Filecoin from calls: %j', async (changes, warning) => {
  const address = 'f1qode47ievxlxzk6z2viuovedabmn3tq6t57uqhq'
  const message = readEncodedTx({ From: address, To: address, Value: '5', ...changes })
  const params = { path: "m/44'/461'/0'/0/0", rawTx: bytesToHex(writeMessage(message)) }
  expect(await readWarning((run) => run(FilecoinSignTransaction, params))).toBe(warning)
})

/**
 * One cell of 32 bits serves three cases: as the body of a message, as initial state, and as a
 * whole transaction that is no transfer of the wallet.
 */
const order = new CellBuilder().storeUint(7, 32).build()
const message = { address: `0:${'ab'.repeat(32)}`, amount: 5n }
/**
 * Everything but the given changes stays the same, so a warning can only come from them.
 */
const pay = (changes: object) =>
  createWalletTransferV4({ sequenceNo: 1, validUntil: 2, messages: [{ ...message, ...changes }] })
it.each([
  ['a payment', pay({}), undefined],
  ['an order to a contract', pay({ body: order }), unreadable],
  ['a new contract', pay({ stateInit: order }), unreadable],
  ['something else', order, unreadable],
])('shows %s of TON as what it is', async (_, cell, warning) => {
  const params = { path: "m/44'/607'/0'", rawTx: bytesToHex(writeBagOfCells(cell)) }
  expect(await readWarning((run) => run(TonSignTransaction, params))).toBe(warning)
})

// Only sigHashType differs from the shared case. The text of the error is checked too, so that
// another failure can't pass for this refusal.
it('signs no payment of Kaspa that others could change', async () => {
  const { params } = moreChainsCases.kaspaSignTransaction
  const { run } = createMethodRunner()
  await expect(run(KaspaSignTransaction, { ...params, sigHashType: 2 })).rejects.toThrow(
    'Not a plain payment',
  )
})
