/*
 * Sends payments from phrase and device accounts to a scripted Filecoin chain and reads the
 * messages it accepted. Each test makes its account with createAccount, pays through the
 * background and then looks, which brings the wallet's own record up to date. The accepted
 * payments form one list that nothing here clears, so listPaid picks out those of a single sender.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { createFilChain } from '../../../../tests/support/fil/createFilChain'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed } = EDecodedTxStatus
const filecoin = createFilChain()
const { networkId, payments } = filecoin
const friend = 'f17uoq6tp427uzv7fztkbsnn64iwotfrristwpryy'
const evmFriend = '0xd388ab098ed3e84c0d808776440b48f685198498'

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(filecoin)
})
afterAll(() => server.stop())
beforeEach(() => server.loseSending({ times: 0 }))

const createAccount = (signer?: Signer) => createSignerAccount({ networkId, signer })

const listPaid = (address: string) =>
  payments.flatMap(({ message }) => (message.From === address ? [message] : []))

it.each([
  ['a phrase', 'f1qode47ievxlxzk6z2viuovedabmn3tq6t57uqhq'],
  ['a device', 'f1qid3qslm4jax2jpohkdwomtidgd3x7xa7qvahea'],
] as const)('pays accounts of both kinds, and the whole balance, with %s', async (signer, ownAddress) => {
  const { app, address } = await createAccount(signer)
  expect(address).toBe(ownAddress)
  await pay(app, { to: friend, amount: '1.5' })
  const { sends } = await pay(app, { to: evmFriend, amount: '2', feeLevel: 2 })
  expect(sends).toMatchObject([{ to: evmFriend, amount: '2' }])
  // The 96 asked for gives way to all that is left: 96.493 plus the fee of 0.002 uses up 96.495,
  // and the balance ends at exactly zero.
  const rest = await pay(app, { to: friend, amount: '96', isMaxSend: true })
  expect(rest.shown).toEqual({ amount: '96.493', fee: '0.002' })
  expect(listPaid(address)).toMatchObject([
    { To: friend, Value: '1500000000000000000', Method: 0, GasFeeCap: '2000000000', GasPremium: '100000000' },
    { To: 'f410f2oekwcmo2pueydmaq53eic2i62crtbeyuzx2gmy', Method: 3_844_450_837, GasFeeCap: '3000000000' },
    { To: friend, Value: '96493000000000000000' },
  ])
  expect(filecoin.readBalance(address)).toBe(0n)
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, address } = await createAccount()
  server.loseSending({ times: 1, isArriving })
  const lost = await pay(app, { to: friend, amount: '1' })
  // Passing the uuid marks this as another try at the lost payment, now with a higher fee. The
  // payment after it has no uuid and counts as new, so nonces 0 and 1 are used, whether or not the
  // first try arrived.
  await pay(app, { to: friend, amount: '1', feeLevel: 2, uuid: lost.send.unsignedTxs[0]?.uuid })
  await pay(app, { to: friend, amount: '1' })
  for (const _look of [1, 2, 3]) await look(app)
  expect(listPaid(address).map(({ Nonce }) => Nonce)).toEqual([0, 1])
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

it('tells what is wrong with a recipient', async () => {
  const { app } = await createAccount()
  const check = async (address: string) => {
    const { validStatus, problem } = await app.backgroundApi.serviceAccountProfile.queryAddress({
      networkId,
      address,
    })
    return problem ?? validStatus
  }
  expect(await check(evmFriend)).toBe('valid')
  // One altered character breaks the checksum. The leading letter is not covered by it, so
  // changing f to t gives a well-formed test network address, which gets its own message.
  expect(await check(friend.replace('f17', 'f18'))).toBe('invalid')
  expect(await check(friend.replace('f', 't'))).toBe('This address belongs to another network')
})

it('takes its own key, in both forms, back as the same account', async () => {
  const { app, address } = await createAccount()
  const { serviceAccount } = app.backgroundApi
  const exported = await exportKey(app)
  const { PrivateKey } = JSON.parse(Buffer.from(exported, 'hex').toString())
  // The exported key is hex around JSON, with the key itself in base64 inside. Both the bare key
  // as 0x hex and the export as it stands must lead back to the same sender, hence two payments
  // from one address.
  for (const key of [`0x${Buffer.from(PrivateKey, 'base64').toString('hex')}`, exported]) {
    await pay(await importOwnKey(app, { key }), { to: friend, amount: '1' })
  }
  expect(listPaid(address)).toHaveLength(2)
  const watched = await serviceAccount.addWatchingAccount({ input: address, networkId })
  const accountId = watched.accounts[0]?.id ?? ''
  expect(await serviceAccount.getAccount({ accountId, networkId })).toMatchObject({ address })
})
