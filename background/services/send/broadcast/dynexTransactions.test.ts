/*
 * Makes payments through the wallet's background, signed by a simulated device, and checks what
 * reaches a scripted chain. The device answers with plain JSON as its raw transaction, so accept
 * can parse it, take the named inputs out of coins and record the payment. The tests share coins,
 * payments and one counter; beforeEach empties payments and refills coins with 1,000,000 and
 * 4,000,000 units, 0.005 in all.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { ServerUtxo } from '@shared/types/serverAccount'
import { createScriptedChain } from '../../../../tests/support/createScriptedChain'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { createDeviceTestSet } from '../../../testing/createDeviceTestSet'
import { look, pay, readStates } from '../../../testing/pay'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed } = EDecodedTxStatus
const own = 'XwnOwn'
const friend = 'XwnFriend'
const paymentId = 'ab'.repeat(32)

type Payment = {
  txid: string
  to_address: string
  amount: string
  fee: string
  inputs: { global_index: number }[]
}
const payments: Payment[] = []
const coins: ServerUtxo[] = []
const fee = 1_000_000n
/**
 * Numbers both coins and signatures and is not reset between tests, so an index or txid from an
 * earlier test cannot match a new one.
 */
let signatures = 0

const sum = (items: { value: string }[]) => items.reduce((total, { value }) => total + BigInt(value), 0n)
const mint = (value: bigint) =>
  coins.push({
    txid: '',
    vout: 0,
    value: value.toString(),
    globalIndex: (signatures += 1),
    txPubkey: 'aa',
    prevOutPubkey: 'bb',
  })

const dynex = createScriptedChain({
  networkId: presetNetworksMap.dnx.id,
  readAddress: (text) => (text.startsWith('Xwn') ? text : undefined),
  readBalance: () => writeAmount({ units: sum(coins), decimals: 9 }),
  describeAccount: () => ({ utxoList: coins }),
  // The 7 is not what a payment costs: the first test sees a fee of 0.001, which is 1,000,000
  // units at 9 decimals.
  estimateFee: () => ({ baseFee: '7' }),
  accept: (rawTx) => {
    const payment: Payment = JSON.parse(rawTx)
    // A spent coin leaves the list at once, so an index named twice, or a payment repeated with
    // the same inputs, finds no coin and throws.
    const spent = payment.inputs.map(({ global_index: globalIndex }) => {
      const coin = coins.find((candidate) => candidate.globalIndex === globalIndex)
      if (!coin) throw new Error('Key image already spent')
      coins.splice(coins.indexOf(coin), 1)
      return coin
    })
    // Spending the 4,000,000 coin on 1,000,000 plus the fee of 1,000,000 mints a new coin of
    // 2,000,000. An exact spend mints nothing.
    const change = sum(spent) - BigInt(payment.amount) - BigInt(payment.fee)
    if (change > 0n) mint(change)
    payments.push(payment)
    return payment.txid
  },
})
const { networkId } = dynex

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(dynex)
})
afterAll(() => server.stop())
beforeEach(() => {
  // Emptied in place, because the chain's callbacks hold these same arrays.
  payments.length = 0
  coins.length = 0
  for (const share of [1n, 4n]) mint(share * fee)
  dynex.control.hold = false
  server.loseSending({ times: 0 })
})

const createAccount = () =>
  createDeviceTestSet({
    networkId,
    answers: createDeviceSdk({
      handlers: {
        DnxGetAddress: async () => ({ type: 'DnxAddress', message: { address: own } }),
        DnxSignTx: async (question) => {
          const txid = `${(signatures += 1)}`
          return { type: 'DnxSignedTx', message: { txid, raw_tx: JSON.stringify({ ...question, txid }) } }
        },
      },
    }),
  })

it('pays for its fixed fee and, where that is too little, what is left', async () => {
  const app = await createAccount()
  const { shown, decodedTx } = await pay(app, { to: friend, amount: '0.001', paymentId })
  expect([shown.fee, decodedTx.extraInfo]).toEqual(['0.001', { paymentId }])
  await look(app)
  // Coins of 1,000,000 and 2,000,000 units are left. The 2,500,000 asked for plus the fee exceeds
  // them, so the amount drops to 2,000,000 and both are spent without change.
  await pay(app, { to: friend, amount: '0.0025' })
  expect(payments).toMatchObject([
    { to_address: friend, amount: '1000000', fee: '1000000', payment_id: paymentId, inputs: [{}] },
    { amount: '2000000', inputs: [{}, {}] },
  ])
  await look(app)
  await expect(pay(app, { to: friend, amount: '0.001' })).rejects.toThrow()
  await expect(pay(app, { to: friend, amount: '0.001', paymentId: 'ab' })).rejects.toThrow('payment ID')
})

it('holds the whole balance back while a payment is on its way', async () => {
  const app = await createAccount()
  const { serviceAccountProfile, serviceToken } = app.backgroundApi
  const readBalances = async () => {
    const [token] = await serviceToken.fetchTokensDetails({ ...app.account, contractList: [''] })
    return [await serviceAccountProfile.fetchAccountDetails(app.account), token]
  }
  dynex.control.hold = true
  await pay(app, { to: friend, amount: '0.001' })
  // 0.005 less 0.001 paid and 0.001 in fees is 0.003, and even the untouched coin counts as
  // frozen.
  const frozen = { balanceParsed: '0', frozenBalanceParsed: '0.003', totalBalanceParsed: '0.003' }
  expect(await readBalances()).toMatchObject([frozen, frozen])
  dynex.control.hold = false
  await look(app)
  const free = { balanceParsed: '0.003', frozenBalanceParsed: '0', totalBalanceParsed: '0.003' }
  expect(await readBalances()).toMatchObject([free, free])
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const app = await createAccount()
  server.loseSending({ times: 1, isArriving })
  const lost = await pay(app, { to: friend, amount: '0.001' })
  // Sends the same request again; whether or not the first try arrived, the chain must end with
  // one payment.
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
  for (const _look of [1, 2]) await look(app)
  expect(payments).toHaveLength(1)
  expect(await readStates(app)).toEqual([Confirmed])
})
