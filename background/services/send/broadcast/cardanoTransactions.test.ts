/*
 * Pays from Cardano accounts on a scripted ledger and checks the recorded outputs and fees against
 * what was shown. A test makes an account, funds its address on the ledger, pays through the app's
 * services, and then takes a look at the network so that the stored states move on. Ledger and
 * chain are shared by the tests: `loseSending` loses answers, `control.hold` keeps payments out of
 * blocks, and the list of payments is emptied before each test.
 */
import * as Address from '@evolution-sdk/evolution/Address'
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { Vault } from '@chains/ada/Vault'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { createCardanoLedger, gold } from '../../../../tests/support/ada/createCardanoLedger'
import { readPeerKey } from '../../../../tests/support/ada/readPeerKey'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { exportKey, importOwnKey } from '../../../testing/importOwnKey'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const ledger = createCardanoLedger()
const { networkId, payments } = ledger
// The examples' address of the format's own text.
const friend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(ledger)
})
afterAll(() => chain.stop())
// One test loses its sendings without end, so this has to be undone. The list is emptied in place
// because the ledger writes to this same array.
beforeEach(() => {
  chain.loseSending({ times: 0 })
  payments.length = 0
})

const createAccount = (signer?: Signer) => createSignerAccount({ networkId, signer })

/**
 * Gives one entry for each output to the address, in the order of payment, with coins and tokens
 * as a plain object that can be compared.
 */
const listPaid = (to: string) =>
  payments.flatMap(({ outputs }) =>
    outputs.filter(({ address }) => address === to).map(({ value }) => Object.fromEntries(value)),
  )

const signers: Signer[] = ['a phrase', 'a device']
it.each(signers)('pays coins, a token and the whole balance with %s, all as shown', async (signer) => {
  const { app, address } = await createAccount(signer)
  ledger.fund(address, '10')
  // The token has three decimals: 9000 units are 9 GOLD, paying 2.5 takes 2500, and 6.5 stay.
  ledger.fund(address, '2', { [gold.address]: 9000n })
  const first = await pay(app, { to: friend, amount: '1.5' })
  expect(first.amounts).toEqual(['1.5 ADA'])
  const second = await pay(app, { to: friend, amount: '2.5', tokenAddress: gold.address })
  expect(second.amounts[0]).toBe('2.5 GOLD')
  const third = await pay(app, { to: friend, amount: ledger.readBalance({ address }), isMaxSend: true })
  // Fees are shown in ADA and recorded in units of a millionth, so the shown ones are multiplied
  // by 1e6 first.
  expect(payments.map(({ fee }) => String(fee))).toEqual(
    [first, second, third].map(({ shown }) => String(Number(shown.fee) * 1e6)),
  )
  const [paid, withGold, rest] = listPaid(friend)
  expect(paid).toEqual({ lovelace: 1_500_000n })
  expect(withGold).toMatchObject({ [gold.address]: 2500n })
  // An output with tokens must hold some ADA as well. The user has to see this second amount, as
  // it leaves the account too.
  expect(second.amounts[1]).toBe(`${Number(withGold?.lovelace) / 1e6} ADA`)
  // The whole balance means ADA only: the tokens stay, and so does the ADA that their output must
  // hold.
  expect(third.amounts).toEqual([`${Number(rest?.lovelace) / 1e6} ADA`])
  // What the rest of the tokens must keep.
  expect([ledger.readBalance({ address }), ledger.readBalance({ address, contract: gold.address })]).toEqual([
    '1.14646',
    '6.5',
  ])
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
})

it('spends the change of a payment that still waits for its block', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '10')
  // Payments are taken but get no block. The account was funded with a single coin, so the second
  // payment has to spend the first one's change.
  chain.control.hold = true
  await pay(app, { to: friend, amount: '2' })
  await pay(app, { to: friend, amount: '3' })
  expect(listPaid(friend)).toEqual([{ lovelace: 2_000_000n }, { lovelace: 3_000_000n }])
  // A site may do the same, and what it takes must be seen.
  const vault = new Vault({ ...app.account, backgroundApi: app.backgroundApi })
  const output = `82581d${Address.toHex(Address.fromBech32(friend))}1a000f4240`
  // A transaction written by hand in CBOR. Its input is output 1 of the second payment, which is
  // the change; it pays 1_000_000 units to the friend, with a fee of 200_000.
  const body = `a30081825820${payments[1]?.txid}010181${output}021a00030d40`
  const { inputs } = await vault.buildTxCborToEncodeTx(`84${body}a0f5f6`)
  // The input must be recognized as the account's own although its transaction is not in a block
  // yet.
  expect(inputs).toMatchObject([{ txid: payments[1]?.txid, vout: 1, address }])
  chain.control.hold = false
  await look(app)
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

// With `true` the ledger gets the payment and just the answer is lost; with `false` the payment is
// lost as well. The app can't tell these apart, and both must end with one payment.
it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { app, address } = await createAccount()
  ledger.fund(address, '10')
  const lost = await preparePayment({ ...app, to: friend, amount: '2' })
  chain.loseSending({ times: 1, isArriving })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(lost.send)
  // Another coin would make it a second payment.
  ledger.fund(address, '20')
  await pay(app, { to: friend, amount: '2', uuid: lost.send.unsignedTxs[0]?.uuid })
  for (const _look of [1, 2]) await look(app)
  expect(listPaid(friend)).toHaveLength(1)
  expect(await readStates(app)).toEqual([Confirmed])
})

it('gives a payment up once another one has its coin', async () => {
  const { app, address } = await createAccount()
  const coin = ledger.fund(address, '10')
  chain.loseSending({ times: Infinity })
  await pay(app, { to: friend, amount: '2' })
  await look(app)
  expect(await readStates(app)).toEqual([Pending])
  // Stands for a transaction from elsewhere that took the coin. Until then the payment could still
  // go through, so a look alone leaves it pending.
  coin.spentBy = '12'.repeat(32)
  await look(app)
  expect(await readStates(app)).toEqual([Dropped])
})

it('leaves coins alone that a program reads, and tells what is missing', async () => {
  const { app, address } = await createAccount()
  // The data hash marks this coin as one that a program reads. It must not be spent, so 3 of the
  // 53 ADA are usable.
  ledger.fund(address, '50', {}, 'd5'.repeat(32))
  ledger.fund(address, '3')
  const prepare = (amount: string, to = friend) => preparePayment({ ...app, to, amount })
  await expect(prepare('3.5')).rejects.toMatchObject({ key: 'send_amount_invalid' })
  // 3 − 2.5 leaves less than 0.5 after the fee, too little for a change output of its own.
  await expect(prepare('2.5')).rejects.toThrow(
    /^At least 0.96975 ADA must be left over. Send less, or everything.$/,
  )
  // Here the amount itself is below what an output must hold, and the error names the least.
  await expect(prepare('0.5')).rejects.toMatchObject({ info: { 0: '0.84907 ADA' } })
  await expect(prepare('2', friend.slice(0, -1))).rejects.toThrow('InvalidAddress')
  // The full 53 are asked for, yet the payment carries the 3 less the fee, and the coin of 50
  // stays.
  await pay(app, { to: friend, amount: '53', isMaxSend: true })
  expect(listPaid(friend)).toEqual([{ lovelace: 3_000_000n - (payments[0]?.fee ?? 0n) }])
})

it('pays from addresses that another wallet has given out, and among hundreds of tokens', async () => {
  const { app, address } = await createAccount('a phrase')
  const { stakingCredential, networkId: network } = Address.fromBech32(address)
  // Joins another payment key with this account's staking part, as wallets do that give out a new
  // address each time.
  const writeAddress = (paymentCredential: Address.Address['paymentCredential']) =>
    Address.toBech32(new Address.Address({ networkId: network, paymentCredential, stakingCredential }))
  const others = ['0/3', '1/12'].map((path) => writeAddress(readPeerKey(path).hash))
  // It earns for the account, but somebody else has its key.
  const alien = writeAddress(Address.fromBech32(friend).paymentCredential)
  for (const owner of [...others, alien]) ledger.fund(owner, '10')
  const createTokens = (policy: string) =>
    Object.fromEntries(Array.from({ length: 70 }, (_, index) => [`${policy.repeat(28)}${1000 + index}`, 5n]))
  // Three coins with 70 kinds of tokens each, 210 in all, which the change has to carry on.
  for (const policy of ['aa', 'bb', 'cc']) ledger.fund(address, '9', createTokens(policy))
  // The coins given to the account's own address here come to 27 ADA and those of the two other
  // addresses to 20, so 35 takes some of both.
  await pay(app, { to: friend, amount: '35' })
  expect(listPaid(friend)).toEqual([{ lovelace: 35_000_000n }])
  // A coin whose address merely shares the staking part can't be signed for, so it must neither be
  // spent nor missed.
  expect(ledger.readBalance({ address: alien })).toBe('10')
})

it('explains addresses that can’t be paid', async () => {
  const { app } = await createAccount()
  const check = async (address: string) => {
    const { serviceAccountProfile } = app.backgroundApi
    const { validStatus, problem } = await serviceAccountProfile.queryAddress({ networkId, address })
    return problem ?? validStatus
  }
  const [own, other, none] = [
    'valid',
    'This address belongs to another network',
    'Invalid address for this network',
  ]
  // The expected answer for each address. Those refused have a wrong last character, are cut
  // short, or name a staking account, which can't be paid. Those of another network are well
  // formed and get their own explanation.
  const texts = {
    [friend]: own,
    Ae2tdPwUPEZLs4HtbuNey7tK4hTKrwNwYtGqp7bDfCy2WdR3P6735W5Yfpe: own,
    DdzFFzCqrhsrcTVhLygT24QwTnNqQqQ8mZrq5jykUzMveU26sxaH529kMpo7VhPrt5pwW3dXeB2k3EEvKcNBRmzCfcQ7dTkyGzTs658C:
      own,
    [`${friend.slice(0, -1)}9`]: none,
    [friend.slice(0, 34)]: none,
    Ae2tdPwUPEZLs4HtbuNey7tK4hTKrwNwYtGqp7bDfCy2WdR3P6735W5Yfpf: none,
    stake1uyehkck0lajq8gr28t9uxnuvgcqrc6070x3k9r8048z8y5gh6ffgw: none,
    addr_test1vz2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzerspjrlsz: other,
    '2657WMsDfac5F3zbgs9BwNWx3dhGAJERkAL93gPa68NJ2i8mbCHm2pLUHWSj8Mfea': other,
  }
  expect(
    Object.fromEntries(await Promise.all(Object.keys(texts).map(async (text) => [text, await check(text)]))),
  ).toEqual(texts)
})

it('takes the key that it exports back as the same account', async () => {
  const { app, address } = await createAccount()
  ledger.fund(address, '10')
  const { xprvt } = ECoreApiExportedSecretKeyType
  const key = await exportKey(app, xprvt)
  const imported = await importOwnKey(app, { key })
  expect(await exportKey(imported, xprvt)).toBe(key)
  // The coin was given to the first account's address, so the imported account can pay only if it
  // has the same one.
  await pay(imported, { to: friend, amount: '2' })
  expect(listPaid(friend)).toHaveLength(1)
})

it('watches what the chain has seen', async () => {
  const { app, address: input } = await createAccount()
  const { serviceAccount } = app.backgroundApi
  // The same address is refused while the chain has seen nothing of it, and taken once it holds a
  // coin.
  await expect(serviceAccount.addWatchingAccount({ input, networkId })).rejects.toMatchObject({
    key: 'feedback_address_not_activated_message',
  })
  ledger.fund(input, '2')
  const { accounts } = await serviceAccount.addWatchingAccount({ input, networkId })
  // The staking address is worked out from the pasted one, as the user enters nothing else.
  const addresses = { '0/0': input, '2/0': expect.stringMatching(/^stake1/) }
  expect(accounts).toMatchObject([{ address: input, addresses }])
})
