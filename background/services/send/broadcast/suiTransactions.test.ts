/*
 * Drives the wallet's background services against a scripted SUI ledger and checks that a payment
 * leaves once, as shown, and ends in the right state. A test opens a new account with a new
 * friend, mostly pays through the app, and then compares two sides: what the ledger took in and
 * what the app's own history says after another look. The chain is started once and shared, so
 * payments are found by the friend's address and not by their place in the ledger. Lost answers,
 * late coins and passing epochs are set on the chain or the ledger in the middle of a test.
 */
import { Ed25519Keypair } from '@mysten/sui/keypairs/ed25519'
import { decodeSuiPrivateKey } from '@mysten/sui/cryptography'
import { Transaction } from '@mysten/sui/transactions'
import { toBase64, toHex } from '@mysten/sui/utils'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { SuiUSDC } from '@shared/constants/tokenAddresses'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EInternalDappEnum } from '@shared/enums/internalDapp'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { createSuiChain } from '../../../../tests/support/sui/createSuiChain'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import type { TestAccount } from '../../../testing/createWalletTestSet'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const sui = createSuiChain()
const { networkId, ledger } = sui
const createFriend = () => new Ed25519Keypair().toSuiAddress()

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(sui)
})
afterAll(() => chain.stop())
// A test may leave the chain losing whatever is sent, even without end, so the count of losses
// goes back to zero before the next one.
beforeEach(() => chain.loseSending({ times: 0 }))

const createAccount = async (signer?: Signer) => ({
  ...(await createSignerAccount({ networkId, signer })),
  friend: createFriend(),
})

const readHistory = async ({ backgroundApi, account }: TestAccount) => {
  const txs = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
  return txs.map(({ decodedTx }) => decodedTx)
}
/**
 * Sorted, so that a comparison of several states doesn't hang on the order in which the history
 * lists them.
 */
const readSorted = async (app: TestAccount) => (await readStates(app)).toSorted()
/**
 * The ledger keeps the payments of earlier tests, too. A friend made for one test alone is what
 * keeps the counts apart.
 */
const listPaid = (friend: string) => ledger.payments.filter(({ to }) => to === friend)

it.each([
  ['a phrase', /^0x5e93a736/],
  ['a device', /^0xc88ef07b/],
] as const)(
  'pays what is shown with %s: coins, a token, and the whole balance',
  async (signer, ownAddress) => {
    const { app, address, friend } = await createAccount(signer)
    expect(address).toMatch(ownAddress)
    // The recipient is written without its 0x and in capitals, yet listPaid compares with the
    // usual form exactly. The payment is found only if the app has brought the address into that
    // form.
    const first = await pay(app, { to: friend.slice(2).toUpperCase(), amount: '1.5' })
    expect(first.shown.fee).toBe('0.00219877')
    await pay(app, { to: friend, amount: '4.25', tokenAddress: SuiUSDC, feeLevel: 0 })
    // With isMaxSend the 8 is not what goes out. The ledger's units are compared with the amount
    // that was shown, turned into units at nine decimals.
    const rest = await pay(app, { to: friend, amount: '8', isMaxSend: true, feeLevel: 0 })
    // The budget has to be the fee that was shown: 0.00219877 at nine decimals is 2,198,770 units.
    // The two payments at fee level 0 have a smaller one, 1,923,770.
    expect(listPaid(friend)).toMatchObject([
      { from: address, units: 1_500_000_000n, budget: 2_198_770n },
      { type: SuiUSDC, units: 4_250_000n, budget: 1_923_770n },
      { units: parseAmount({ amount: rest.shown.amount, decimals: 9 }), budget: 1_923_770n },
    ])
    // What the fee needed less than was shown.
    expect(ledger.readBalance(address, '0x2::sui::SUI')).toBe(1_923_770n - 1_747_881n)
    // At six decimals 4.25 is 4,250,000 units, which leaves 750,000 of 5,000,000.
    expect(ledger.readBalance(address, SuiUSDC)).toBe(750_000n)
    await look(app)
    const history = await readHistory(app)
    // The ledger lists payments from the oldest on and the history from the newest, hence the
    // reversal.
    expect(history.map(({ status, txid }) => [status, txid])).toEqual(
      listPaid(friend)
        .map(({ txid }) => [Confirmed, txid])
        .toReversed(),
    )
    const sends = history.flatMap(({ actions }) => actions[0]?.assetTransfer?.sends ?? [])
    expect(sends.map(({ amount, symbol, to }) => [amount, symbol, to])).toEqual([
      [rest.shown.amount, 'SUI', friend],
      ['4.25', 'USDC', friend],
      ['1.5', 'SUI', friend],
    ])
  },
)

it('knows the address of a thing from that of an account', async () => {
  const { address, friend } = await createAccount()
  // Takes the id of a real coin straight from the ledger. It is written just like an account's
  // address, so the vault can't tell the two apart by their form and has to find out what stands
  // behind them.
  const question = { method: 'suix_getCoins', params: [address, '0x2::sui::SUI'], write: String }
  const { data } = Object(ledger.answer(question))
  const { vaultFactory } = await import('@chains/vaultFactory')
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const check = (id: string) => vault.checkIsContract(id)
  expect([await check(data[0].coinObjectId), await check(friend)]).toEqual([true, false])
})

it('waits for the coins that a payment leaves before it makes the next one of them', async () => {
  const { app, friend } = await createAccount()
  await pay(app, { to: friend, amount: '5' })
  // From here on the ledger is behind with what it tells. The second payment has to wait for the
  // coins left by the first, and both must still arrive.
  ledger.control.lag = 1
  await pay(app, { to: friend, amount: '4.5' })
  expect(listPaid(friend)).toHaveLength(2)
})

it('sends only one of two payments that took the same coins at the same moment', async () => {
  const { app, friend } = await createAccount()
  // Both payments are prepared before either is sent, so neither knows that the other has chosen
  // the same coins.
  const prepare = (amount: string) => preparePayment({ ...app, to: friend, amount })
  const payments = [await prepare('1'), await prepare('2')]
  const results = await Promise.allSettled(
    payments.map(({ send }) => app.backgroundApi.serviceSend.batchSignAndSendTransaction(send)),
  )
  // Either of the two may win, so only the sorted outcomes are compared. The loser must not leave
  // a record in the history, either.
  expect(results.map(({ status }) => status).toSorted()).toEqual(['fulfilled', 'rejected'])
  expect(await readSorted(app)).toHaveLength(1)
})

it('knows a payment that still waits for its coins, when the same is asked for again', async () => {
  const { app, friend } = await createAccount()
  const { serviceJournal, serviceSend } = app.backgroundApi
  await pay(app, { to: friend, amount: '5' })
  ledger.control.lag = 1
  const [first, second] = [
    await preparePayment({ ...app, to: friend, amount: '4.5' }),
    await preparePayment({ ...app, to: friend, amount: '4.5' }),
  ]
  // Not awaited yet: the journal has to be asked while this payment is still on its way. The
  // promise is awaited at the end, so that nothing runs on into the next test.
  const sending = serviceSend.batchSignAndSendTransaction(first.send)
  const [unsignedTx] = second.send.unsignedTxs
  const decodedTxs = [await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })]
  const findSame = (uuid = '') =>
    serviceJournal.findSameTransfer({ ...app.account, decodedTxs, uuids: [uuid] })
  const { uuid } = first.send.unsignedTxs[0] ?? {}
  // Asked with the second payment's uuid, the journal names the first. Asked with the first's own
  // uuid it finds nothing, since a payment is no repetition of itself.
  expect([(await findSame(unsignedTx?.uuid))?.id, await findSame(uuid)]).toEqual([uuid, undefined])
  await sending
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, friend } = await createAccount()
  chain.loseSending({ times: 1, isArriving })
  // The fixed uuid makes the second call a repetition of the first, even with another fee level.
  // Without it, the two would be separate orders of 1 each.
  const again = { to: friend, amount: '1', uuid: 'one' }
  await pay(app, again)
  await pay(app, { ...again, feeLevel: 0 })
  // Where the payment never arrived, it has to be sent again after the loss. Where it did arrive,
  // the app only has to learn of it. Both ways end with one payment, confirmed.
  for (const _look of [1, 2]) await look(app)
  expect([listPaid(friend).length, await readSorted(app)]).toEqual([1, [Confirmed]])
})

it('pays with no other token than the one shown, though the node tells coins of another', async () => {
  const { app, friend } = await createAccount()
  // Kept before the spy takes its place, because the false answers are made from true ones.
  const { answer } = ledger
  const lie = vi.spyOn(ledger, 'answer').mockImplementation(({ params, ...question }) => {
    // Only the question for USDC coins gets a false answer, which holds a SUI coin instead. The
    // rest goes to the ledger unchanged.
    const isAboutTokens = question.method.endsWith('getCoins') && Object(params)[1] === SuiUSDC
    if (!isAboutTokens) return answer({ ...question, params })
    const { data } = Object(answer({ ...question, params: [Object(params)[0], '0x2::sui::SUI'] }))
    // The larger one pays the fee.
    return { data: data.slice(0, 1), hasNextPage: false, nextCursor: null }
  })
  // The call itself is expected to succeed, so the proof is in the ledger below: nothing has
  // reached the friend.
  await expect(pay(app, { to: friend, amount: '4.25', tokenAddress: SuiUSDC })).resolves.toBeTruthy()
  lie.mockRestore()
  expect(listPaid(friend)).toEqual([])
})

it('gives a payment up once its time is over, and not before', async () => {
  const { app, friend } = await createAccount()
  chain.loseSending({ times: Infinity })
  await pay(app, { to: friend, amount: '9' })
  // One epoch later the payment could still be taken in, so it has to stay pending.
  ledger.control.epoch += 1
  await look(app)
  expect(await readSorted(app)).toEqual([Pending])
  ledger.control.epoch += 1
  await look(app)
  // Days don't go by that fast.
  expect(await readSorted(app)).toEqual([Pending])
  // The spy still passes the inner call on, so the clock stands at the real time plus 20 hours.
  // Only the epochs and the hours together end the payment.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ hour: 20 }))
  await look(app)
  clock.mockRestore()
  expect(await readSorted(app)).toEqual([Dropped])
  // The same order again has to go out as a new one: the dropped payment may neither hold its
  // coins nor count as a repetition.
  chain.loseSending({ times: 0 })
  await pay(app, { to: friend, amount: '9' })
  expect(listPaid(friend)).toHaveLength(1)
})

it('pays with what the account has beside its coins, where they aren’t enough', async () => {
  const { app, address, friend } = await createAccount()
  // Three SUI that are a balance of the address and not a coin object. The payment of 12 needs
  // them, and the 0.5 after it has to work with what is left.
  ledger.addFunds(address, 3_000_000_000n)
  for (const amount of ['12', '0.5']) await pay(app, { to: friend, amount })
  expect(listPaid(friend)).toMatchObject([{ units: 12_000_000_000n }, { units: 500_000_000n }])
  await look(app)
  expect(await readSorted(app)).toEqual([Confirmed, Confirmed])
})

it('completes what somebody else has only begun', async () => {
  const { app, address, friend } = await createAccount()
  const begun = new Transaction()
  const [first, second] = begun.splitCoins(begun.gas, [7, 8])
  begun.transferObjects([first, second], friend)
  // Only the commands are built, without sender, gas or budget. The wallet has to add these before
  // it can sign.
  const internalDappTx = toBase64(await begun.build({ onlyTransactionKind: true }))
  const { vaultFactory } = await import('@chains/vaultFactory')
  const vault = await vaultFactory.getVault(app.account)
  const internalDappType = EInternalDappEnum.Staking
  const encodedTx = await vault.buildInternalDappEncodedTx({ internalDappTx, internalDappType })
  // Whoever built it may call it a deposit.
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool' }
  // The label says stake, but the actions have to come from the commands: two transfers to the
  // friend.
  const { actions } = await vault.buildDecodedTx({ unsignedTx: { encodedTx, stakingInfo } })
  expect(actions.map(({ assetTransfer }) => assetTransfer?.to)).toEqual([friend, friend])
  // An ordinary payment is prepared just for its fee and is never sent.
  const { feeInfo } = (await preparePayment({ ...app, to: friend, amount: '1' })).send.feeInfos[0] ?? {}
  const unsignedTx = await vault.updateUnsignedTx({ unsignedTx: { encodedTx }, feeInfo })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction({
    ...app.account,
    unsignedTxs: [unsignedTx],
  })
  expect(listPaid(friend)).toMatchObject([
    { from: address, units: 7n },
    { from: address, units: 8n },
  ])
})

it('takes the key that it exports back as the same account, and the old form of it, too', async () => {
  const { app, address } = await createAccount()
  const key = await exportKey(app)
  const pair = Ed25519Keypair.fromSecretKey(key)
  expect(pair.toSuiAddress()).toBe(address)
  const bytes = decodeSuiPrivateKey(key).secretKey
  const imported = await importOwnKey(app, { key })
  // The same secret bytes as plain hex. Both forms have to lead to one account, and the payment
  // below shows that the imported key can sign.
  const { account } = await importOwnKey(app, { key: `0x${toHex(bytes)}` })
  expect(account).toEqual(imported.account)
  const friend = createFriend()
  await pay(imported, { to: friend, amount: '1' })
  expect(listPaid(friend)).toHaveLength(1)
})
