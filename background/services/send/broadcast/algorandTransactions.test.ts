/*
 * Sends payments, asset transfers and whole groups of transactions through the app to a scripted
 * Algorand chain, and checks amounts, fees, notes, warnings and the states in the history. The
 * chain lives through all the tests and only the losing of answers is set back between them. So
 * each account gets a friend of its own, whose balance can be compared exactly, and a test that
 * changes the fee, the round or the clock sets it back itself. Accounts start with 10 ALGO, and
 * amounts on the chain are in millionths.
 */
import {
  assignGroupID,
  generateAccount,
  makeAssetTransferTxnWithSuggestedParamsFromObject,
  makePaymentTxnWithSuggestedParamsFromObject,
} from 'algosdk'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { writeEncodedTx } from '@chains/algo/transactions/encodedTx'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createAlgorandChain, usdc } from '../../../../tests/support/createAlgorandChain'
import { countFeesInCoins } from '../../../testing/countFeesInCoins'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import type { TestAccount } from '../../../testing/createWalletTestSet'
import { findSame } from '../../../testing/findSame'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const genesisHash = new Uint8Array(32).fill(1)
const algorand = createAlgorandChain()
const { networkId, find, payments } = algorand

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(algorand)
})
afterAll(() => chain.stop())
beforeEach(() => chain.loseSending({ times: 0 }))

/**
 * A new random address each time: what one test pays can't show up in the balance that another one
 * reads.
 */
const createFriend = () => generateAccount().addr.toString()
const createAccount = async (signer?: Signer) => ({
  ...(await createSignerAccount({ networkId, signer })),
  friend: createFriend(),
})

/**
 * Sorted, so that a comparison doesn't depend on the order in which the history lists its entries.
 */
const readSorted = async (app: TestAccount) => (await readStates(app)).toSorted()

it.each([
  ['a phrase', /^EP2D7TV7/],
  ['a device', /^XTNEJTKV/],
] as const)(
  'pays what is shown with %s, with a note, and all that the account needn’t keep',
  async (signer, ownAddress) => {
    const { app, address, friend } = await createAccount(signer)
    expect(address).toMatch(ownAddress)
    await pay(app, { to: friend, amount: '1.5', note: 'Grüezi' })
    expect(payments.at(-1)).toMatchObject({
      amt: 1_500_000n,
      fee: 2000n,
      note: new TextEncoder().encode('Grüezi'),
    })
    // The limit for a note is 1024 bytes, and this character takes three in UTF-8. So 341 of them
    // fit with 1023 bytes, while 342 would need 1026. The error tells the limit in characters of
    // this text.
    const tooLong = { to: friend, amount: '1', note: '好'.repeat(512) }
    await expect(pay(app, tooLong)).rejects.toMatchObject({ info: { max: 341 } })
    // After 1.5 and a fee of 0.002 the account has 8.498 ALGO. It must keep 0.1 and pays 0.001 at
    // the lowest fee level, so 8.397 go out instead of the 9 asked for. The friend then has 1.5 +
    // 8.397 = 9.897.
    const rest = await pay(app, { to: friend, amount: '9', isMaxSend: true, feeLevel: 0 })
    expect(rest.shown).toEqual({ amount: '8.397', fee: '0.001' })
    expect([find(address).coins, find(friend).coins]).toEqual([100_000n, 9_897_000n])
    await look(app)
    expect(await readSorted(app)).toEqual([Confirmed, Confirmed])
  },
)

it('agrees to hold an asset once, for what it costs, and sends it to whoever has done so, too', async () => {
  const { app, address, friend } = await createAccount()
  const { serviceCustomToken, serviceSwap, serviceToken } = app.backgroundApi
  const token = await serviceToken.getToken({ ...app.account, tokenIdOnNetwork: usdc.address })
  if (!token) throw new Error('The asset is unknown')
  const bought = createSwapToken({ networkId, contractAddress: usdc.address })
  const checkPayout = () => serviceSwap.checkPayout({ token: bought, address, amount: '5' })
  expect(await checkPayout()).toBe('lacksToken')
  const cost = await serviceCustomToken.getTokenActivationCost({ ...app.account, token })
  expect(cost).toEqual({ fee: '0.001', deposit: '0.1', symbol: 'ALGO' })
  const activate = () => serviceCustomToken.activateToken({ ...app.account, token, fee: cost?.fee })
  // The calls run one after the other. The second one succeeds too but costs nothing, as the
  // balance below shows: 10 less a single fee of 0.001. The deposit isn't paid to anyone, it only
  // has to stay in the account.
  expect([await activate(), await activate()]).toEqual([true, true])
  expect(find(address).coins).toBe(9_999_000n)
  expect(await serviceCustomToken.getTokenActivationCost({ ...app.account, token })).toBeUndefined()
  expect(await checkPayout()).toBe('possible')

  // Puts 5 USDC, which has six decimals, straight onto the chain. The friend doesn't hold the
  // asset yet, so the first try to pay is refused.
  find(address).assets.set(usdc.address, 5_000_000n)
  const payment = { to: friend, amount: '1.25', tokenAddress: usdc.address }
  await expect(pay(app, payment)).rejects.toThrow('add it in their wallet')
  // An account has to keep 0.1 ALGO, and 0.1 more for each asset that it holds. With 0.2 and an
  // entry of zero units the friend can receive it.
  Object.assign(find(friend), { coins: 200_000n, assets: new Map([[usdc.address, 0n]]) })
  await pay(app, payment)
  expect(find(friend).assets.get(usdc.address)).toBe(1_250_000n)

  // With one asset the account has to keep 0.2 ALGO, and with a second one 0.3. So 0.25 covers
  // neither the deposit nor the fee, and the error names the coin that is short.
  find(address).coins = 250_000n
  await expect(
    serviceCustomToken.activateToken({ ...app.account, token: { ...token, address: '7' } }),
  ).rejects.toMatchObject({ info: { token: 'ALGO' } })
})

it('shows the least fee when the server asks for less', async () => {
  const { app, address, friend } = await createAccount()
  // The fee belongs to the chain that all the tests share, so it is put back right after the
  // payment.
  algorand.algorand.fee = '0'
  const rest = await pay(app, { to: friend, amount: '9', isMaxSend: true, feeLevel: 0 })
  algorand.algorand.fee = '0.001'
  // The fee counts as 0.001 although the server said 0: 10 - 0.1 - 0.001 = 9.899, and exactly the
  // 0.1 that has to stay is left.
  expect([rest.shown, find(address).coins]).toEqual([{ amount: '9.899', fee: '0.001' }, 100_000n])
})

it('pays the fee that is shown, whatever unit a server counts it in', async () => {
  const { app, friend } = await createAccount()
  countFeesInCoins(app)
  const { shown } = await pay(app, { to: friend, amount: '1' })
  // What is shown and what is signed are checked separately: 0.002 ALGO has to come out as 2000
  // millionths on the chain.
  expect(shown.fee).toBe('0.002')
  expect(payments.at(-1)).toMatchObject({ fee: 2000n })
})

it('pays the fee that is shown, whatever else a server tells beside it', async () => {
  const { app, friend } = await createAccount()
  const otherFees = { gas: [{ gasPrice: '0.001', gasLimit: '1' }] }
  // These stand beside the fee that the wallet is to use. It comes out at 0.002, just as without
  // them, and both are emptied again after the payment.
  Object.assign(algorand.algorand, { otherFees, suggestedFee: 5_000_000 })
  const { shown } = await pay(app, { to: friend, amount: '1' })
  Object.assign(algorand.algorand, { otherFees: {}, suggestedFee: 0 })
  expect(shown.fee).toBe('0.002')
  expect(payments.at(-1)).toMatchObject({ fee: 2000n })
})

it('tells what an account has to keep', async () => {
  const { app, friend } = await createAccount()
  const { serviceValidator } = app.backgroundApi
  const check = (amount: string) =>
    serviceValidator.validateSendAmount({
      ...app.account,
      to: friend,
      amount,
      tokenBalance: '9',
      isNative: true,
    })
  // This is about the recipient: a new account has to hold at least 0.1 ALGO, so a first payment
  // of 0.09 is refused and one of 0.1 passes.
  await expect(check('0.09')).rejects.toMatchObject({ info: { amount: '0.1', unit: 'ALGO' } })
  await check('0.1')
  // Here it is the sender who would keep too little: 10 - 9.95 leaves 0.05 even before the fee.
  await expect(pay(app, { to: friend, amount: '9.95' })).rejects.toThrow('0.1 ALGO has to stay')
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, friend } = await createAccount()
  chain.loseSending({ times: 1, isArriving })
  // The shared uuid marks both calls as one payment, though the second is signed with another fee.
  // If both went through, the friend would have 2 ALGO instead of 1.
  const again = { to: friend, amount: '1', uuid: 'one' }
  await pay(app, again)
  await pay(app, { ...again, feeLevel: 0 })
  await look(app)
  await look(app)
  expect([find(friend).coins, await readSorted(app)]).toEqual([1_000_000n, [Confirmed]])
})

it('pays once when a server keeps what it refused', async () => {
  const { app, friend } = await createAccount()
  const kept: (() => Promise<unknown>)[] = []
  // Lets all calls through but the sending. That one is put aside without being run, and the app
  // is told that it was refused.
  chain.carry.mockImplementation(async ({ call, answer }) => {
    if (call !== 'send-transaction') return answer()
    kept.push(answer)
    const body = new TextEncoder().encode(JSON.stringify({ code: 1, message: 'overspend' }))
    return { url: '', status: 200, headers: { 'content-type': 'application/json' }, body }
  })
  const payment = { to: friend, amount: '1' }
  await expect(pay(app, payment)).rejects.toThrow()
  expect(await findSame(app, payment)).toBeUndefined()
  // Whoever calls it over may keep it for later.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 50 }))
  // Moves the chain on by 1100 rounds, along with the clock that is 50 minutes ahead by now. The
  // same search that found nothing right after the refusal now finds the earlier payment.
  algorand.algorand.round += 1100
  expect(await findSame(app, payment)).toMatchObject({ decodedTx: { to: friend } })
  // Round and clock go back before the payment is made once more, so that neither has moved on
  // when the kept one is let go.
  algorand.algorand.round -= 1100
  clock.mockRestore()
  chain.loseSending({ times: 0 })
  await pay(app, { ...payment, feeLevel: 0 })
  // Lets the kept transactions go after the new payment. One that the chain refuses throws, which
  // is expected and must not end the test. What counts is that the friend has got 1 ALGO and not
  // 2.
  for (const release of kept) await release().catch(() => undefined)
  expect(find(friend).coins).toBe(1_000_000n)
})

it('pays twice what is wanted twice', async () => {
  const { app, friend } = await createAccount()
  // Neither call has a uuid, so nothing links them, and two equal payments both go out.
  for (const _time of [1, 2]) await pay(app, { to: friend, amount: '1' })
  expect(find(friend).coins).toBe(2_000_000n)
})

it('signs a payment anew only once the first has run out', async () => {
  const { app, friend } = await createAccount()
  chain.loseSending({ times: Infinity })
  await pay(app, { to: friend, amount: '1', uuid: 'one' })
  // The clock jumps an hour, but that alone isn't enough: after 900 rounds the payment is still
  // pending, and only at 1041 is it given up.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ hour: 1 }))
  algorand.algorand.round += 900
  await look(app)
  expect(await readSorted(app)).toEqual([Pending])
  algorand.algorand.round += 141
  await look(app)
  expect(await readSorted(app)).toEqual([Dropped])
  // Its rounds may have been told too late ones, and nothing else keeps it out.
  expect(await findSame(app, { to: friend, amount: '1' })).toMatchObject({ hasRunOut: true })
  chain.loseSending({ times: 0 })
  // The same uuid as before, now that the first one can't go out any more. One payment arrives,
  // and the dropped one stays in the history beside it.
  await pay(app, { to: friend, amount: '1', uuid: 'one' })
  await look(app)
  expect([find(friend).coins, await readSorted(app)]).toEqual([1_000_000n, [Confirmed, Dropped]])
  clock.mockRestore()
})

it('shows what a site’s transactions do beside the payment that they speak of', async () => {
  const { app, address, friend } = await createAccount()
  find(address).assets.set(usdc.address, 5_000_000n)
  const thief = createFriend()
  const suggestedParams = { fee: 1000, flatFee: true, minFee: 1000, firstValid: 1, lastValid: 9, genesisHash }
  // The same number stands for 1 ALGO in the payment and for 1 USDC in the asset transfers, as
  // both have six decimals.
  const common = { sender: address, receiver: friend, amount: 1_000_000, suggestedParams }
  const txs = [
    makePaymentTxnWithSuggestedParamsFromObject({
      ...common,
      closeRemainderTo: thief,
      rekeyTo: thief,
      note: new TextEncoder().encode('Yours'),
    }),
    makeAssetTransferTxnWithSuggestedParamsFromObject({
      ...common,
      assetIndex: Number(usdc.address),
      closeRemainderTo: thief,
      note: new TextEncoder().encode('Hi'),
    }),
    // The account may take back what it has issued.
    makeAssetTransferTxnWithSuggestedParamsFromObject({
      ...common,
      assetIndex: Number(usdc.address),
      assetSender: thief,
    }),
  ]
  // Binds the three into one group, and only then are they encoded, since the group id is a part
  // of each transaction.
  const encodedTx = assignGroupID(txs).map(writeEncodedTx)
  const { txDisplay, actions, extraInfo } = await app.backgroundApi.serviceSignatureConfirm.buildDecodedTx({
    ...app.account,
    accountAddress: address,
    unsignedTx: { encodedTx },
  })
  const sends = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  // Closing sends on all that is left: 10 - 1 - 0.001 = 8.999 ALGO, and 5 - 1 = 4 USDC. The third
  // transaction moves units out of another account, so it is neither among the sends nor among the
  // receives.
  expect(sends.map(({ to, amount, symbol }) => [to, amount, symbol])).toEqual([
    [friend, '1', 'ALGO'],
    [thief, '8.999', 'ALGO'],
    [friend, '1', 'USDC'],
    [thief, '4', 'USDC'],
  ])
  expect(actions.flatMap(({ assetTransfer }) => assetTransfer?.receives ?? [])).toEqual([])
  // One warning for each thing that a plain list of amounts wouldn't make clear: handing over the
  // right to sign, closing the account, and giving away the whole of an asset. Each names the
  // address that gains by it.
  expect(txDisplay?.alerts).toEqual([
    expect.stringMatching(`gives the account away.*${thief}`),
    expect.stringMatching(`empties the account.*${thief}`),
    expect.stringMatching(`all that the account has of an asset.*${thief}`),
  ])
  const label = expect.stringContaining(friend.slice(-4))
  expect(txDisplay?.components.slice(-2)).toMatchObject([
    { label, value: 'Yours' },
    { label, value: 'Hi' },
  ])
  // A group id has 32 bytes, which are 44 characters in Base64.
  expect(extraInfo).toEqual({ groupId: expect.stringMatching(/^.{44}$/) })
})

it('takes the 25 words that it exports back as the same account', async () => {
  const { app, friend } = await createAccount()
  const words = await exportKey(app)
  expect(words.split(' ')).toHaveLength(25)
  const { detectedNetworks } = await app.backgroundApi.serviceNetwork.detectNetworksByPrivateKey({
    privateKey: await encodeSensitiveTextAsync({ text: words }),
  })
  // The words must point to this network alone, so that the user isn't asked to choose among
  // several.
  expect(detectedNetworks.map(({ impl }) => impl)).toEqual(['algo'])
  await pay(await importOwnKey(app, { key: words }), { to: friend, amount: '1' })
})
