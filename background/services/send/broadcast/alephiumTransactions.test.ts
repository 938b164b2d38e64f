/*
 * Pays out of an account of the app over a scripted Alephium chain, and compares what the wallet
 * showed with what that chain took. One chain and one server serve all the tests, and the list of
 * payments is read whole, so each test starts with a reset and with no sending that gets lost. A
 * test may then lose answers, change what the node builds or take coins away before it looks at
 * the payments or at the history.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { alphToken, createAlephiumChain } from '../../../../tests/support/createAlephiumChain'
import { createAlephiumAccount } from '../../../testing/createAlephiumAccount'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'
import { vaultFactory } from '@chains/vaultFactory'

const { Confirmed } = EDecodedTxStatus
const alephium = createAlephiumChain()
const { payments, own, server: node } = alephium
const friend = '1DrDyTr9RpRsQnDnXo2YRiPzPW4ooHX5LLoqXrqfMrpQH'
const thief = '15EM5rGtt7dPRZScE4Z9oL2EDfj84JnoSgq3NNgdcGFyu'

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(alephium)
})
afterAll(() => server.stop())
beforeEach(() => {
  alephium.reset()
  server.loseSending({ times: 0 })
})

const createAccount = () => createAlephiumAccount(alephium)
/**
 * Gives one entry for each payment, in their order: its first output to the friend, or undefined
 * if it has none. So the length of the list counts payments, not outputs.
 */
const listPaid = () => payments.map(({ tx }) => tx.fixedOutputs.find(({ address }) => address === friend))

it('pays coins, a token with the coins that go along, and all coins but those that tokens need', async () => {
  const app = await createAccount()
  await pay(app, { to: friend, amount: '12.5' })
  const withToken = await pay(app, { to: friend, amount: '2', tokenAddress: alphToken.address, feeLevel: 0 })
  expect(withToken.amounts).toEqual(['2 AYIN', '0.001 ALPH'])
  expect(payments.map(({ tx }) => tx.gasPrice)).toEqual(['200000000000', '100000000000'])
  // The two payments before took 12.5 + 0.004 and 0.001 + 0.002 ALPH. Of the 87.493 that are asked
  // for here, 0.004 goes for the fee and 0.001 has to stay with the tokens that are left, which
  // makes 87.488.
  const { shown } = await pay(app, { to: friend, amount: '87.493', isMaxSend: true })
  expect(shown).toEqual({ amount: '87.488', fee: '0.004' })
  expect(listPaid()).toMatchObject([
    { attoAlphAmount: '12500000000000000000', tokens: [] },
    { attoAlphAmount: '1000000000000000', tokens: [{ id: alphToken.id, amount: '200' }] },
    { attoAlphAmount: '87488000000000000000' },
  ])
  // One coin is left to the account: the 300 token units that weren't sent, and the 0.001 ALPH
  // that they need.
  expect(alephium.coins.filter(({ owner }) => owner === own.address)).toMatchObject([
    { amount: '1000000000000000', tokens: [{ id: alphToken.id, amount: '300' }] },
  ])
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const app = await createAccount()
  server.loseSending({ times: 1, isArriving })
  const lost = await pay(app, { to: friend, amount: '1' })
  // It carries the uuid of the lost payment but another fee level, so it is the same payment
  // signed differently. The one further down has no uuid of an earlier one and counts as a new
  // wish: that makes two payments, whether the first arrived or not.
  await pay(app, { to: friend, amount: '1', feeLevel: 0, uuid: lost.send.unsignedTxs[0]?.uuid })
  for (const _look of [1, 2]) await look(app)
  await pay(app, { to: friend, amount: '1' })
  await look(app)
  expect(listPaid()).toHaveLength(2)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

it('sees when another device has spent the coins of a payment', async () => {
  const app = await createAccount()
  server.loseSending({ times: 1 })
  await pay(app, { to: friend, amount: '1' })
  const [tx] = await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(app.account)
  const vault = await vaultFactory.getVault(app.account)
  // Without a history entry this gives undefined, as it does when nothing stands in the way. The
  // second expectation, after the coins are gone, would then fail.
  const find = () => tx && vault.findObstacle(tx)
  expect(await find()).toBeUndefined()
  alephium.coins.length = 0
  // An empty object is an obstacle without details, and differs from undefined, which means that
  // there is none.
  expect(await find()).toEqual({})
})

// Each trick changes one thing in the transaction that the node builds. The change still goes to
// the own address but is locked until a far time, so comparing addresses alone wouldn't notice it.
it.each<[string, typeof node.trick]>([
  [
    'recipient',
    (tx) => ({
      ...tx,
      fixedOutputs: tx.fixedOutputs.map((output) =>
        output.address === friend ? { ...output, address: thief } : output,
      ),
    }),
  ],
  [
    'change',
    (tx) => ({
      ...tx,
      fixedOutputs: tx.fixedOutputs.map((output) =>
        output.address === own.address ? { ...output, lockTime: 9_999_999_999_999 } : output,
      ),
    }),
  ],
  ['fee', (tx) => ({ ...tx, gasPrice: '900000000000000' })],
  ['network', (tx) => ({ ...tx, networkId: 1 })],
])('signs nothing that a server has given another %s', async (_what, trick) => {
  const app = await createAccount()
  node.trick = trick
  await expect(pay(app, { to: friend, amount: '1' })).rejects.toThrow('than asked for')
  // The error alone doesn't tell when it was thrown. The empty list shows that nothing had reached
  // the chain by then.
  expect(payments).toEqual([])
})

it('shows that a site’s transaction runs a script, which may take more than it seems to pay', async () => {
  const app = await createAccount()
  const [unsignedTx] = (await preparePayment({ ...app, to: friend, amount: '1' })).send.unsignedTxs
  if (!unsignedTx) throw new Error('Nothing was prepared')
  const vault = await vaultFactory.getVault(app.account)
  const listActions = async (scriptOpt?: string) => {
    // The trick has to be in place before the transaction is renewed, as the node's answer is what
    // gets decoded. Without an argument the script is undefined, and the same steps show the plain
    // payment to compare with.
    node.trick = (tx) => ({ ...tx, scriptOpt })
    const { rawTxUnsigned } = await vault.renewUnsignedTx(unsignedTx)
    const params = { signerAddress: own.address, unsignedTx: rawTxUnsigned }
    const { actions } = await vault.buildDecodedTx({
      unsignedTx: { encodedTx: { type: 'UnsignedTx', params } },
    })
    return actions.map(({ type }) => type)
  }
  expect(await listActions()).toEqual(['ASSET_TRANSFER'])
  // The transfer stays listed, and the script adds an action of its own that is shown as unknown.
  expect(await listActions('01010100000000')).toEqual(['ASSET_TRANSFER', 'UNKNOWN'])
})

it('tells the least amount of coins and tokens', async () => {
  const app = await createAccount()
  await expect(preparePayment({ ...app, to: friend, amount: '0.0009' })).rejects.toMatchObject({
    info: { 0: '0.001' },
  })
  // The token has two decimals, as 2 AYIN are 200 units above. So 0.01 is a single unit, and 0.009
  // would be less than one.
  const tokenAddress = alphToken.address
  await expect(preparePayment({ ...app, to: friend, amount: '0.009', tokenAddress })).rejects.toMatchObject({
    info: { 0: '0.01' },
  })
})
