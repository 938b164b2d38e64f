/*
 * Tests Bitcoin's vault, and forks of it, from building a payment to signing it. `createBtcVault`
 * gives a `world` whose coins and raw transactions stand for the network, and they have to be set
 * before a payment is built. The first group also asks a real node whether it would take the
 * signed bytes. The others check the choice of coins, the order of outputs, how staking is shown,
 * and which orders are refused.
 */
import { SigHash, Transaction } from '@scure/btc-signer'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EInternalDappEnum } from '@shared/enums/internalDapp'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { calculateFeeForSend, getSpendableAmount } from '../display'
import { addressToScriptPk } from './sdk/addresses'
import { getBtcForkNetwork } from './sdk/btcForkNetworks'
import { createBtcVault, password } from './testing/createBtcVault'
import { startTestNode } from './testing/startTestNode'
import { readEncodedTx } from './transactions/readEncodedTx'

const createFee = ({ symbol, decimals }: ServerNetwork, feeRate: string) => ({
  common: { feeDecimals: decimals, feeSymbol: symbol, nativeDecimals: decimals, nativeSymbol: symbol },
  feeUTXO: { feeRate },
})

describe('a node takes', () => {
  let node: Awaited<ReturnType<typeof startTestNode>>
  beforeAll(async () => {
    node = await startTestNode()
  })
  afterAll(() => node.stop())

  // The last column is the smallest change that is still paid out, in the smallest unit. For the
  // first row 5400 comes back as an output, while 5399 is left to the fee.
  it.each([
    ['ltc', 'default', '1.5', 5400],
    ['ltc', 'BIP84', '2', 2940],
    ['ltc', 'BIP44', '1', 5460],
    ['doge', 'default', '1000', 1_000_000],
  ])('what %s pays as %s, with as little change as may be', async (impl, deriveType, feeRate, least) => {
    const { network, world, prepare } = await createBtcVault({ impl, deriveType })
    const { vault, account } = await prepare()
    const script = addressToScriptPk({ address: account.address, network: getBtcForkNetwork(impl) })
    const [{ rawTx, ...coin } = { rawTx: '', txid: '', vout: 0, value: '0' }] = await node.payScripts([
      script,
    ])
    world.utxos = [{ ...coin, address: account.address, path: `${account.path}/0/0`, confirmations: 100 }]
    // Signing may need the whole transaction that a coin comes from, so it is served under the
    // coin's id.
    world.rawTxs = { [coin.txid]: rawTx }

    const feeInfo = createFee(network, feeRate)
    const pay = async (amount: string, isMaxSend = false) => {
      const transfersInfo = [{ from: account.address, to: account.address, amount, isMaxSend }]
      const unsignedTx = await vault.buildUnsignedTx({ transfersInfo })
      const coinTx = readEncodedTx(unsignedTx.encodedTx)
      // Worked out as it is for display, before the rate is applied to the transaction, so that
      // the check below compares two separate results.
      const { totalNative: fee } = calculateFeeForSend({ feeInfo, coinTx, nativeTokenPrice: 0 })
      await vault.updateUnsignedTx({ unsignedTx, feeInfo })
      const signed = await vault.signTransaction({ unsignedTx, password })
      const encodedTx = readEncodedTx(signed.encodedTx)
      expect(toDecimal(encodedTx.fee).shiftedBy(-8).toFixed()).toBe(fee)
      // This call only asks and sends nothing, so the same coin can be spent by each payment in
      // turn. The 0 lifts the node's limit on fee rates.
      const [verdict] = await node.call<[{ allowed: boolean }]>('testmempoolaccept', [signed.rawTx], 0)
      expect(verdict).toMatchObject({ allowed: true })
      return { fee, values: encodedTx.outputs.map(({ value }) => value), coinTx }
    }
    const total = toDecimal(coin.value).shiftedBy(-8)
    const { fee } = await pay('0.1')
    // The amount that leaves just `units` as change. It reuses the fee of the first payment, which
    // has one input and two outputs as well.
    const leave = (units: number) => total.minus(fee).minus(toDecimal(units).shiftedBy(-8)).toFixed()
    expect((await pay(leave(least))).values).toContain(String(least))
    // One unit less, and the change output is gone: only the payment itself remains.
    expect((await pay(leave(least - 1))).values).toHaveLength(1)

    const whole = await pay('0', true)
    const spendable = checkIsDefined(getSpendableAmount({ feeInfo, coinTx: whole.coinTx }))
    // A payment of everything has a single output, worth what was shown as spendable less the fee.
    expect(whole.values).toEqual([toDecimal(spendable).minus(whole.fee).shiftedBy(8).toFixed()])
  })
})

describe('a payment', () => {
  // Gives an account these coins and returns a function that builds payments from them. The coins
  // share one transaction id and differ by `vout`, their place in the list.
  const createAccount = async (coins: { value: number; change?: boolean; confirmations?: number }[]) => {
    const { world, prepare } = await createBtcVault({ impl: 'btc', deriveType: 'BIP44' })
    const { vault, account } = await prepare()
    const { address } = account
    world.utxos = coins.map(({ value, change, confirmations = 1 }, vout) => {
      const path = `${account.path}/${change ? 1 : 0}/0`
      return { txid: '01'.repeat(32), vout, value: String(value), address, path, confirmations }
    })
    return async (transfer: { amount: string; isMaxSend?: boolean; opReturn?: string }) => {
      const transfersInfo = [{ from: address, to: address, ...transfer }]
      return readEncodedTx((await vault.buildUnsignedTx({ transfersInfo })).encodedTx)
    }
  }

  it('has its deposit first and its text last', async () => {
    const build = await createAccount([{ value: 90_000 }])
    // If the outputs were shuffled, one round could come out right by chance, but hardly twenty.
    for (let round = 0; round < 20; round += 1) {
      const { outputs } = await build({ amount: '0.0005', opReturn: 'an order' })
      expect(outputs).toMatchObject([
        { value: '50000' },
        { payload: { isChange: true } },
        { payload: { opReturn: 'an order' } },
      ])
    }
  })

  it('takes nothing that somebody else may still take back', async () => {
    // The second coin lies on a change path but is in no block. Anybody can pay to such an
    // address, so the path doesn't prove that the account sent it.
    const build = await createAccount([{ value: 90_000 }, { value: 80_000, change: true, confirmations: 0 }])
    expect((await build({ amount: '0', isMaxSend: true })).inputs).toMatchObject([{ value: '90000' }])
  })

  it('is never too large for the nodes', async () => {
    // An input of this kind takes about 148 bytes, so 2000 of them would need some 296,000, and
    // only about 675 fit.
    const build = await createAccount(Array.from({ length: 2000 }, () => ({ value: 10_000 })))
    const { txSize } = await build({ amount: '0', isMaxSend: true })
    // The lower bound checks that the room is used: fewer than seven more coins would fit.
    expect(txSize).toBeGreaterThan(99_000)
    expect(txSize).toBeLessThanOrEqual(100_000)
    // 0.1 is 10,000,000 units, so at least 1000 coins. The balance would do, but the size
    // wouldn't, and a fixed amount can't be cut down as a payment of everything can.
    await expect(build({ amount: '0.1' })).rejects.toThrow('too many small amounts')
  })
})

// What the account loses is `mine` less `rest`, and the fee is 1000. A stake of 50,000 may cost
// 51,000, as in the first row; the second costs 52,000. A withdrawal may cost no more than the
// fee: the third row gains 49,000, the last loses 2000.
it.each([
  ['a stake', { mine: 100_000, rest: 49_000, amount: '0.0005' }, true],
  ['a stake that takes more', { mine: 100_000, rest: 48_000, amount: '0.0005' }, false],
  ['a withdrawal', { mine: 0, rest: 49_000, amount: undefined }, true],
  ['a withdrawal that takes something', { mine: 100_000, rest: 98_000, amount: undefined }, false],
])('shows %s as what it is', async (_, { mine, rest, amount }, isOrder) => {
  const { vault, account } = await (await createBtcVault({ impl: 'btc', deriveType: 'BIP86' })).prepare()
  const { address } = account
  const coin = { txid: '01'.repeat(32), vout: 0, path: '' }
  const encodedTx = {
    inputs: [
      { ...coin, address, value: String(mine) },
      { ...coin, address: 'pool', value: '1000000' },
    ],
    outputs: [
      { address: 'pool', value: '50000' },
      { address, value: String(rest), payload: { isChange: true } },
    ],
    inputsForCoinSelect: [],
    outputsForCoinSelect: [],
    fee: '1000',
  }
  const token = { address: '', symbol: 'BTC', name: 'Bitcoin', decimals: 8, isNative: true }
  // The label is the same in all rows, so only the amounts can make the difference.
  const stakingInfo = {
    label: EEarnLabels.Stake,
    protocol: 'Pool',
    ...(amount && { send: { token, amount } }),
  }
  const { actions } = await vault.buildDecodedTx({ unsignedTx: { encodedTx, stakingInfo } })
  expect(Boolean(actions[0]?.assetTransfer?.isInternalStaking)).toBe(isOrder)
})

it('signs an earn order only as a whole, and for coins that are worth what its provider says', async () => {
  const { world, prepare } = await createBtcVault({ impl: 'btc', deriveType: 'BIP84' })
  const { vault, account } = await prepare()
  const script = addressToScriptPk({ address: account.address, network: getBtcForkNetwork('btc') })
  // Both source transactions have the same input and script, and the amounts alone give them
  // different ids.
  const coins = [60_000n, 70_000n].map((amount) => {
    const source = new Transaction({ allowUnknownInputs: true, disableScriptCheck: true })
    source.addInput({ txid: '01'.repeat(32), index: 0, finalScriptSig: new Uint8Array() })
    source.addOutput({ script, amount })
    world.rawTxs[source.id] = bytesHelpers.bytesToHex(source.unsignedTx)
    return { txid: source.id, index: 0, amount }
  })
  // The first coin is always told truly, the second as `told`. With 2000 in place of 70,000 the
  // order seems to cost 62,000 less 59,000, so 3000, while it really costs 71,000.
  const order = async ({ told = 70_000n, sighashType }: { told?: bigint; sighashType?: number }) => {
    const psbt = new Transaction()
    for (const [at, { txid, index, amount }] of coins.entries()) {
      const witnessUtxo = { script, amount: at === 0 ? amount : told }
      psbt.addInput({ txid, index, witnessUtxo, sighashType })
    }
    psbt.addOutput({ script, amount: 59_000n })
    const encodedTx = await vault.buildInternalDappEncodedTx({
      internalDappTx: { psbtHex: bytesHelpers.bytesToHex(psbt.toPSBT()) },
      internalDappType: EInternalDappEnum.Staking,
    })
    return vault.signTransaction({ unsignedTx: { encodedTx }, password })
  }
  expect((await order({})).rawTx).not.toBe('')
  // A signature covers one coin's worth: of two tries with another lie each, the true ones could be joined.
  await expect(order({ told: 2000n })).rejects.toThrow("isn't worth 2000")
  const { NONE, NONE_ANYONECANPAY, ALL_ANYONECANPAY, SINGLE } = SigHash
  // Such a signature covers no outputs, so whoever holds it could send the coin elsewhere.
  for (const sighashType of [NONE, NONE_ANYONECANPAY]) {
    await expect(order({ sighashType })).rejects.toThrow('would give its coin away')
  }
  // The first of these leaves the other inputs open, the second all outputs but the one at the
  // input's own place. Neither binds the order as a whole.
  for (const sighashType of [ALL_ANYONECANPAY, SINGLE]) {
    await expect(order({ sighashType })).rejects.toThrow()
  }
})
