/*
 * Drives SCDO payments, signed by a simulated device, against a chain that is scripted right here.
 * The chain takes a transaction only if its nonce equals the number of payments it already holds,
 * so repeats and gaps show up as errors. Emptying the payments before each test thus also sets the
 * account's nonce back to zero.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createScriptedChain } from '../../../../tests/support/createScriptedChain'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { createDeviceTestSet } from '../../../testing/createDeviceTestSet'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed } = EDecodedTxStatus
const own = '1S01own'
const friend = '1S01friend'
type Signed = { Hash: string; Data: Record<string, unknown>; Signature: { Sig: string } }
const payments: Signed[] = []
/**
 * Runs on across tests, so no two signatures share a hash.
 */
let signatures = 0

const scdo = createScriptedChain({
  networkId: presetNetworksMap.scdo.id,
  readAddress: (text) => (text.startsWith('1S01') ? text : undefined),
  tokens: [{ address: '1S01token', symbol: 'TKN', decimals: 2 }],
  // Three levels of 10, 20 and 30 units at eight decimals. The tests get the middle one by default
  // and the last with feeLevel 2.
  estimateFee: () => ({
    gas: ['0.0000001', '0.0000002', '0.0000003'].map((gasPrice) => ({ gasPrice, gasLimit: '21000' })),
  }),
  describeAccount: () => ({ nonce: payments.length }),
  // Payments have one sender here, so their count is the next nonce. With one payment stored, 0 is
  // too low, 2 too high and 1 is taken.
  accept: (rawTx) => {
    const signed: Signed = JSON.parse(Buffer.from(rawTx, 'base64').toString())
    const nonce = Number(signed.Data.AccountNonce)
    if (nonce < payments.length) throw new Error('Nonce is too low')
    if (nonce > payments.length) throw new Error('Nonce is too high')
    payments.push(signed)
    return signed.Hash
  },
})
const { networkId } = scdo

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(scdo)
})
afterAll(() => server.stop())
beforeEach(() => {
  payments.length = 0
  server.loseSending({ times: 0 })
})

const createAccount = () =>
  createDeviceTestSet({
    networkId,
    answers: createDeviceSdk({
      handlers: {
        ScdoGetAddress: async () => ({ type: 'ScdoAddress', message: { address: own } }),
        // Signing the same payment again gives another hash, so a repeat can't be recognised by
        // its hash. The nonce has to prevent paying twice.
        ScdoSignTx: async () => ({
          type: 'ScdoSignedTx',
          message: { hash: `0x${(signatures += 1)}`, signature: 'ab' },
        }),
      },
    }),
  })

it('pays by the account’s numbers, and the whole balance', async () => {
  const app = await createAccount()
  await pay(app, { to: friend, amount: '1.23456789' })
  const { shown } = await pay(app, { to: friend, amount: '100', isMaxSend: true, feeLevel: 2 })
  // 30 units × 21,000 gas are 630,000 units, or 0.0063, and 100 less that is 99.9937.
  expect(shown).toEqual({ amount: '99.9937', fee: '0.0063' })
  expect(payments.map(({ Data }) => Data)).toMatchObject([
    {
      From: own,
      To: friend,
      Amount: 123_456_789,
      AccountNonce: 0,
      GasPrice: 20,
      GasLimit: 21_000,
      Payload: '',
    },
    { Amount: 9_999_370_000, AccountNonce: 1, GasPrice: 30 },
  ])
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const app = await createAccount()
  server.loseSending({ times: 1, isArriving })
  const lost = await pay(app, { to: friend, amount: '1' })
  await pay(app, { to: friend, amount: '1', feeLevel: 2, uuid: lost.send.unsignedTxs[0]?.uuid })
  await pay(app, { to: friend, amount: '1' })
  for (const _look of [1, 2, 3]) await look(app)
  // The lost payment and its repeat share nonce 0, and the later payment without a uuid gets 1.
  expect(payments.map(({ Data }) => Data.AccountNonce)).toEqual([0, 1])
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

it('refuses what it couldn’t pay as it was asked', async () => {
  const app = await createAccount()
  const { serviceSend } = app.backgroundApi
  // In units this is 9007199254740993, or 2^53 + 1, which a JavaScript number can't hold. Since
  // the signed amount is a number, it would be off by one unit.
  await expect(preparePayment({ ...app, to: friend, amount: '90071992.54740993' })).rejects.toThrow()
  // The chain does list this token, so the refusal is about token transfers and not about an
  // unknown address.
  await expect(
    preparePayment({ ...app, to: friend, amount: '1', tokenAddress: '1S01token' }),
  ).rejects.toMatchObject({ className: 'KelvraErrorNotImplemented' })
  const transfer = { from: own, to: friend, amount: '1' }
  // Two transfers in one request are refused as a whole, before anything is signed.
  const transfersInfo = [transfer, transfer]
  await expect(serviceSend.prepareSendConfirmUnsignedTx({ ...app.account, transfersInfo })).rejects.toThrow(
    'Batch transfer',
  )
})
