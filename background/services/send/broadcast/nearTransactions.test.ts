/*
 * Drives NEAR payments, token transfers, recipient checks and key import through the background
 * services against a scripted chain. The chain and its list of payments are shared and that list
 * is never emptied here, so tests pick out their own transactions by the signer's address. Lost
 * sending is reset before each test, while block height and registered token accounts carry over.
 */
import { randomBytes } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { createNearChain } from '../../../../tests/support/near/createNearChain'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const near = createNearChain()
const { networkId, payments, token } = near
/**
 * 32 random bytes in hex have the form of an implicit NEAR account, which needs no name and no
 * earlier registration. A new one has no place in the token contract yet.
 */
const createFriend = () => randomBytes(32).toString('hex')

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(near)
})
afterAll(() => server.stop())
beforeEach(() => server.loseSending({ times: 0 }))

const createAccount = async (signer?: Signer) => ({
  ...(await createSignerAccount({ networkId, signer })),
  friend: createFriend(),
})

/**
 * Filtering by signer keeps out what other tests have paid.
 */
const listPaid = (address: string) =>
  payments.flatMap(({ transaction }) => (transaction.signerId === address ? [transaction] : []))

it.each([
  ['a phrase', /^5510e2b4/],
  ['a device', /^82b08c7c/],
] as const)('pays coins and the whole balance with %s', async (signer, ownAddress) => {
  const { app, address, friend } = await createAccount(signer)
  expect(address).toMatch(ownAddress)
  await pay(app, { to: friend, amount: '1.5' })
  // With isMaxSend the 98 passed here isn't what goes out: 98.4998 is shown and sent, and the
  // balance ends at zero.
  const rest = await pay(app, { to: 'friend.near', amount: '98', isMaxSend: true })
  expect(rest.shown.amount).toBe('98.4998')
  // NEAR counts 24 decimals, so 1.5 is 15 × 10^23 and 98.4998 is 984,998 × 10^20.
  expect(listPaid(address)).toMatchObject([
    { receiverId: friend, actions: [{ transfer: { deposit: 15n * 10n ** 23n } }] },
    { receiverId: 'friend.near', actions: [{ transfer: { deposit: 984_998n * 10n ** 20n } }] },
  ])
  expect(near.readBalance(address)).toBe(0n)
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

it('sends tokens, and first pays for a place in their contract where the recipient has none', async () => {
  const { app, address, friend } = await createAccount()
  const shown = await pay(app, { to: friend, amount: '1.5', tokenAddress: token.address })
  const sends = shown.decodedTx.actions.map(({ type, assetTransfer }) => [
    type,
    assetTransfer?.to,
    assetTransfer?.sends[0]?.amount,
  ])
  // The deposit isn't listed as a second transfer. The user finds it in extraInfo instead.
  expect(sends).toEqual([[EDecodedTxActionType.ASSET_TRANSFER, friend, '1.5']])
  expect(shown.decodedTx.extraInfo).toEqual({ storageDeposit: { amount: '0.0125', symbol: 'NEAR' } })
  // Once registered, this recipient needs no deposit, so the second transaction carries the
  // transfer alone.
  near.registered.add('friend.near')
  await pay(app, { to: 'friend.near', amount: '2', tokenAddress: token.address })

  const calls = listPaid(address).map(({ receiverId, actions: paid }) => [
    receiverId,
    paid.map(({ functionCall }) => [
      functionCall?.methodName,
      JSON.parse(Buffer.from(functionCall?.args ?? []).toString()),
    ]),
  ])
  // Both calls share one transaction, with the deposit first, because the contract refuses a
  // transfer to an account without a place. The token has six decimals: 1.5 becomes 1500000.
  expect(calls).toEqual([
    [
      token.address,
      [
        ['storage_deposit', { account_id: friend, registration_only: true }],
        ['ft_transfer', { receiver_id: friend, amount: '1500000' }],
      ],
    ],
    [token.address, [['ft_transfer', { receiver_id: 'friend.near', amount: '2000000' }]]],
  ])
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, address, friend } = await createAccount()
  server.loseSending({ times: 1, isArriving })
  const lost = await pay(app, { to: friend, amount: '1' })
  // The uuid ties this to the lost payment, while the next one has none and counts as new. Three
  // calls therefore end in two transactions.
  await pay(app, { to: friend, amount: '1', uuid: lost.send.unsignedTxs[0]?.uuid })
  // The same once more, because the user wants it. It must not overtake the lost one, which could never go out then.
  await pay(app, { to: friend, amount: '1' })
  for (const _look of [1, 2, 3]) await look(app)
  expect(listPaid(address)).toHaveLength(2)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

it('gives a payment up only once the network’s blocks are past its end', async () => {
  const { app, address, friend } = await createAccount()
  server.loseSending({ times: Infinity })
  const lost = await pay(app, { to: friend, amount: '1' })
  // A NEAR transaction can be included for 86,400 blocks, so at exactly this height it might still
  // go out and has to stay pending.
  near.chain.height += 86_400
  await look(app)
  expect(await readStates(app)).toEqual([Pending])
  near.chain.height += 1
  await look(app)
  // Blocks don't come that fast.
  expect(await readStates(app)).toEqual([Pending])
  // The height is past the end already, and only now does the clock agree. Both are needed before
  // the payment is given up.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ hour: 10 }))
  await look(app)
  clock.mockRestore()
  expect(await readStates(app)).toEqual([Dropped])
  server.loseSending({ times: 0 })
  // After the payment was dropped, its uuid may be used again, and the ledger gets it once.
  await pay(app, { to: friend, amount: '1', uuid: lost.send.unsignedTxs[0]?.uuid })
  expect(listPaid(address)).toHaveLength(1)
})

it('tells what is wrong with a recipient', async () => {
  const { app } = await createAccount()
  const { serviceAccountProfile, serviceSwap, serviceValidator } = app.backgroundApi
  const check = async (address: string) => {
    const { validStatus, problem } = await serviceAccountProfile.queryAddress({ networkId, address })
    return problem ?? validStatus
  }
  expect(await check('friend.near')).toBe('valid')
  // Account names on NEAR have no capital letters.
  expect(await check('Friend.near')).toBe('invalid')
  expect(await check('friend.testnet')).toBe('This address belongs to another network')
  const amount = { ...app.account, amount: '1', tokenBalance: '9', isNative: true }
  // A hex address passes without an account behind it, while a name has to exist.
  await serviceValidator.validateSendAmount({ ...amount, to: createFriend() })
  const unknownName = { key: ETranslations.send_account_missing }
  // Well formed but unknown to the chain, so the form alone can't reveal the mistake. Validation,
  // preparation and the swap payout each have to refuse it.
  const to = 'freind.near'
  await expect(serviceValidator.validateSendAmount({ ...amount, to })).rejects.toMatchObject(unknownName)
  await expect(preparePayment({ ...app, to, amount: '1' })).rejects.toMatchObject(unknownName)
  const token = createSwapToken({ networkId })
  await expect(serviceSwap.checkPayout({ token, address: to })).rejects.toMatchObject(unknownName)
})

it('takes the key that it exports back as the same account', async () => {
  const { app, address, friend } = await createAccount()
  const key = await exportKey(app)
  expect(key).toMatch(/^ed25519:/)
  await pay(await importOwnKey(app, { key }), { to: friend, amount: '1' })
  // The imported account paid, yet the transaction is found under the first account's address.
  expect(listPaid(address)).toHaveLength(1)

  // The same key text under another curve's prefix must not open an account.
  await expect(importOwnKey(app, { key: key.replace('ed25519', 'secp256k1') })).rejects.toThrow()
})
