/*
 * Pays coins and tokens through the app on a scripted Aptos chain, and reads back the recorded
 * calls, their sequence numbers and the states in the history. Later tests decode calls without
 * sending them, to see how staking and transfers are shown. Chain, friend and list of payments are
 * shared and not reset, so payments are picked by their sender. The chain's clock and the phone's
 * are moved separately, because giving up a payment depends on both.
 */
import { randomBytes } from 'node:crypto'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createAptosChain } from '../../../../tests/support/aptos/createAptosChain'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const aptos = createAptosChain()
const { networkId, payments, gold, silver, clock } = aptos
/**
 * 32 bytes make the full 64 digits of an address, which the test for lost digits relies on.
 */
const friend = `0x${randomBytes(32).toString('hex')}`

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(aptos)
})
afterAll(() => server.stop())
beforeEach(() => server.loseSending({ times: 0 }))

const createAccount = (signer?: Signer) => createSignerAccount({ networkId, signer })

/**
 * The chain keeps the payments of all the tests in one list. The sender singles out those of one
 * account, in the order in which they were taken.
 */
const listPaid = (address: string) => payments.filter(({ sender }) => sender === address)

it.each([
  ['a phrase', /^0xeb663b68/],
  ['a device', /^0xbfef9096/],
] as const)(
  'pays coins, tokens of both kinds, and the whole balance with %s, one right behind the other',
  async (signer, ownAddress) => {
    const { app, address } = await createAccount(signer)
    expect(address).toMatch(ownAddress)
    // Each payment is awaited before the next starts, but the history isn't looked at in between.
    // So the later ones are built while the earlier ones still count as open.
    const paid = [
      await pay(app, { to: friend, amount: '1.5' }),
      await pay(app, { to: friend, amount: '2.5', tokenAddress: gold.address }),
      await pay(app, { to: friend, amount: '3.5', tokenAddress: silver.address }),
      await pay(app, { to: friend, amount: '98', isMaxSend: true }),
    ]
    expect(paid.map(({ sends: [sent], amounts }) => [sent?.to, ...amounts])).toEqual([
      [friend, '1.5 APT'],
      [friend, '2.5 GOLD'],
      [friend, '3.5 SILV'],
      [friend, `${paid[3]?.shown.amount} APT`],
    ])
    const to = friend.slice(2)
    // The units show the decimals: eight for APT, six for gold, four for silver. The last payment
    // asks for 98 but sends all that is left: 1.5 + 98.494 and four fees of 0.0015 make 100 APT,
    // so the balance ends at zero.
    expect(listPaid(address)).toMatchObject([
      { to, units: 150_000_000n, function: '0x1::aptos_account::transfer_coins', fee: 150_000n },
      { to, units: 2_500_000n, types: [gold.address] },
      { to, units: 35_000n, function: '0x1::primary_fungible_store::transfer' },
      { to, units: 9_849_400_000n },
    ])
    // The id that the app got back has to be the one on the chain, as the history asks for a
    // transaction by it.
    expect(paid.map(({ result }) => result[0]?.signedTx.txid)).toEqual(
      listPaid(address).map(({ txid }) => txid),
    )
    expect(aptos.readBalance(address)).toBe(0n)
    await look(app)
    expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed, Confirmed])
  },
)

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, address } = await createAccount()
  server.loseSending({ times: 1, isArriving })
  const lost = await pay(app, { to: friend, amount: '1', feeLevel: 0 })
  // Takes the uuid of the lost payment but another fee level. It has to use the same sequence
  // number, of which the chain accepts one transaction, so the two can't both be paid.
  await pay(app, { to: friend, amount: '1', uuid: lost.send.unsignedTxs[0]?.uuid })
  // The same once more, because the user wants it: it waits for the lost one.
  await pay(app, { to: friend, amount: '1' })
  for (const _look of [1, 2, 3]) await look(app)
  // Number 0 went to the lost payment or to its repetition, and number 1 to the one that was
  // wanted in addition. A gap or a third entry would mean that a repetition had taken a number of
  // its own.
  expect(listPaid(address).map(({ number }) => number)).toEqual([0, 1])
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

it('gives a payment up only once it has run out by the network’s clock, and pays anew in its place', async () => {
  const { app, address } = await createAccount()
  server.loseSending({ times: Infinity })
  const lost = await pay(app, { to: friend, amount: '1' })
  // After 600 seconds on the chain the payment is still open. After 700 it would have run out, but
  // the phone's clock has hardly moved, so it stays pending until that one has gone on as well.
  clock.secs += 600
  await look(app)
  expect(await readStates(app)).toEqual([Pending])
  clock.secs += 100
  await look(app)
  // Minutes don't go by that fast.
  expect(await readStates(app)).toEqual([Pending])
  // Only this one look sees the phone ten minutes ahead. With both clocks past the end, the
  // payment is dropped.
  const phoneClock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 10 }))
  await look(app)
  phoneClock.mockRestore()
  expect(await readStates(app)).toEqual([Dropped])
  server.loseSending({ times: 0 })
  // The phone's clock is behind now, which doesn't matter.
  await pay(app, { to: friend, amount: '1', uuid: lost.send.unsignedTxs[0]?.uuid })
  // None of the lost attempts reached the chain, so the payment made in their place is the only
  // one of this sender.
  expect(listPaid(address)).toHaveLength(1)
})

it('refuses recipients that may have lost a digit', async () => {
  const { app } = await createAccount()
  const check = async (address: string) =>
    (await app.backgroundApi.serviceAccountProfile.queryAddress({ networkId, address })).validStatus
  // Only the full length passes. Without its last digit the address would still be readable as a
  // shorter number, and the short form 0x1 is refused for the same reason.
  expect(await check(friend)).toBe('valid')
  expect(await check(friend.slice(0, -1))).toBe('invalid')
  expect(await check('0x1')).toBe('invalid')
})

it('knows the address of an object from that of an account', async () => {
  const { vaultFactory } = await import('@chains/vaultFactory')
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const { address } = silver
  // Silver is a token that lives in an object of its own, so its address counts as a contract,
  // while the friend's is that of an ordinary account.
  expect([await vault.checkIsContract(address), await vault.checkIsContract(friend)]).toEqual([true, false])
})

it('takes its own key, in both forms, back as the same account', async () => {
  const { app, address } = await createAccount()
  const exported = await exportKey(app)
  for (const key of [exported, `ed25519-priv-${exported}`]) {
    await pay(await importOwnKey(app, { key }), { to: friend, amount: '1' })
  }
  // Both payments have the first account as their sender, which proves that the bare key and the
  // one with the prefix lead to the same address.
  expect(listPaid(address)).toHaveLength(2)
})

it('reads what the network’s own staking takes, and warns of what it can’t read', async () => {
  const { app } = await createAccount()
  const token = { address: '', symbol: 'APT', name: 'Aptos', decimals: 8, isNative: true }
  const order = { label: EEarnLabels.Stake, protocol: 'Pool', send: { token, amount: '11' } }
  // Decodes a call and gives one flat list: first the amounts that are sent, then the warnings. So
  // an expected list of amounts alone also says that there was no warning.
  const describe = async (name: string, units: string, stakingInfo?: typeof order) => {
    const call = { function: name, arguments: [friend, units], type_arguments: [] }
    const encodedTx = { payload: { type: 'entry_function_payload', ...call } }
    const unsignedTx = { encodedTx, stakingInfo }
    const { actions, txDisplay } = await app.backgroundApi.serviceSend.buildDecodedTx({
      ...app.account,
      unsignedTx,
    })
    const sends = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    return [...sends.map(({ amount }) => amount), ...(txDisplay?.alerts ?? [])]
  }
  const unread = expect.stringContaining('may take more')
  expect(await describe('0x1::delegation_pool::add_stake', '1100000000', order)).toEqual(['11'])
  // The order speaks of 11 APT but the call takes 1200000000 units, which are 12. The 1 that is
  // left over is shown as a send of its own, and without an order the 12 stand as one amount.
  expect(await describe('0x1::delegation_pool::add_stake', '1200000000', order)).toEqual(['11', '1'])
  expect(await describe('0x1::delegation_pool::add_stake', '1200000000')).toEqual(['12'])
  // The amounts of this call can't be read, so the order's 11 are shown along with a warning that
  // it may take more.
  expect(await describe('0x1::delegation_pool::set_operator', '1', order)).toEqual(['11', unread])
})

it('shows a payment that stands in the place of an earn order', async () => {
  const { app } = await createAccount()
  const stakingInfo = { label: EEarnLabels.Stake, protocol: 'Pool' }
  const describe = async (id: string) => {
    const call = { function: id, arguments: [friend, '5'], type_arguments: [] }
    const encodedTx = { payload: { type: 'entry_function_payload', ...call } }
    const { actions } = await app.backgroundApi.serviceSend.buildDecodedTx({
      ...app.account,
      unsignedTx: { encodedTx, stakingInfo },
    })
    // True if the first action is shown as staking. Without any action, or with one that isn't a
    // transfer, it is false.
    return Boolean(actions[0]?.assetTransfer?.isInternalStaking)
  }
  expect(await describe('0x1::delegation_pool::add_stake')).toBe(true)
  expect(await describe('0x1::aptos_account::transfer')).toBe(false)
  // 0x01 is the same address as 0x1 with a zero in front. Compared as plain text it would slip
  // through, and a payment would be shown as staking.
  expect(await describe('0x01::aptos_account::batch_transfer')).toBe(false)
})
