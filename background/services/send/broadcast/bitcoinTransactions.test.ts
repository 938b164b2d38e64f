/*
 * Pays with Bitcoin accounts of several kinds and compares the mined transactions with what the
 * user was shown. A payment is prepared, signed and sent by the app, put in a block by
 * `chain.mine`, and read back from the indexer. The chain is shared by the tests, while each test
 * makes its own wallets. `chain.carry` stands between the app and its server: the later tests
 * replace it to lose or refuse a payment, then put it back to see how the app recovers.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import { startBitcoin } from '../../../../tests/support/startBitcoin'
import { createDeviceApp } from '../../../testing/createDeviceTestSet'
import { createWalletTestSet } from '../../../testing/createWalletTestSet'
import type { TestAccount } from '../../../testing/createWalletTestSet'
import { findSame } from '../../../testing/findSame'
import { prepareBitcoinPayment } from '../../../testing/prepareBitcoinPayment'
import { startTestChain } from '../../../testing/startTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const friend = 'mipcBbFg9gMiCh81Kj8tqqdgoZub1ZJRfn'

const startChain = () => startTestChain(startBitcoin())
let chain: Awaited<ReturnType<typeof startChain>>
beforeAll(async () => {
  chain = await startChain()
})
afterAll(() => chain.stop())
// A test may leave `carry` failing, so it is set back to passing requests on. The `void` matters:
// the mock is itself a function, and vitest would call a function returned from this hook as a
// cleanup after the test.
beforeEach(() => void chain.carry.mockReset().mockImplementation(({ answer }) => answer()))

type IndexedTx = {
  fees: string
  vsize: number
  confirmations: number
  vin: { txid: string; vout: number }[]
  vout: { value: string; addresses: string[]; hex: string }[]
}
const readTx = async (txid = ''): Promise<IndexedTx> =>
  (await fetch(`${chain.indexerUrl}/api/v2/tx/${txid}`)).json()

/**
 * Units to coins, as plain digits without an exponent: '30000000' becomes '0.3', and '294' becomes
 * '0.00000294'.
 */
const toCoins = (units: string) => toDecimal(units).shiftedBy(-8).toFixed()

type Payment = Omit<Parameters<typeof prepareBitcoinPayment>[0], keyof TestAccount>

/** Gives what was shown, and what a block then has. */
async function pay(app: TestAccount, payment: Payment) {
  const { send, shown } = await prepareBitcoinPayment({ ...app, ...payment })
  const { serviceSend } = app.backgroundApi
  const [{ signedTx } = { signedTx: undefined }] = await serviceSend.batchSignAndSendTransaction(send)
  // The block has to come before the reading, as the transaction is expected to have exactly one
  // confirmation.
  await chain.mine()
  const tx = await readTx(signedTx?.txid)
  expect(tx.confirmations).toBe(1)
  const paid = tx.vout.find(({ addresses }) => addresses.includes(payment.to))
  // Amount and fee are compared as exact texts, so a single unit of difference fails. Without an
  // output to the payee the amount counts as 0 and fails too.
  expect({ amount: toCoins(paid?.value ?? '0'), fee: toCoins(tx.fees) }).toEqual(shown)
  return tx
}

describe.each([
  ['BIP44', 'legacy'],
  ['default', 'nested'],
  ['BIP84', 'segwit'],
  ['BIP86', 'taproot'],
])('an account of the kind %s (%s)', (deriveType) => {
  const createPhraseAccount = async () => {
    const { addAccount } = await createWalletTestSet(chain)
    return { ...(await addAccount(deriveType)), addAccount }
  }
  const createDeviceAccount = () => createDeviceApp({ networkId: chain.networkId, deriveType })

  it.each([
    ['a phrase', createPhraseAccount],
    ['a device', createDeviceAccount],
  ])('pays with %s as it was shown, to the smallest unit', async (_, createAccount) => {
    const { addAccount, ...app } = await createAccount()
    // With its first coins.
    await app.backgroundApi.serviceAccountProfile.fetchAccountDetails(app.account)
    const first = await pay(app, { to: friend, amount: '0.3', feeRate: '1.5' })
    // One output for the friend and one for the change.
    expect(first.vout).toHaveLength(2)
    // Within 0.05 of the rate that was asked for, since the fee is a whole number of units and
    // can't meet the rate exactly.
    expect(Number(first.fees) / first.vsize).toBeCloseTo(1.5, 1)

    // Two coins of other addresses, and neither is enough alone.
    const { address } = await app.backgroundApi.serviceAccount.getAccount(app.account)
    // The other account must be of a different kind than the tested one, hence the switch to BIP44
    // when BIP84 is under test.
    const other = await addAccount(deriveType === 'BIP84' ? 'BIP44' : 'BIP84')
    await pay(other, { to: address, amount: '0.4', feeRate: '1' })
    const mixed = await pay(app, { to: friend, amount: '0.9', feeRate: '3', opReturn: 'Für Elise' })
    expect(mixed.vin).toHaveLength(2)
    // The note as a script: 6a marks an output that carries data, 0a says that ten bytes follow,
    // and the rest is the text in UTF-8. It has nine characters but ten bytes, because the ü takes
    // two.
    expect(mixed.vout.map(({ hex }) => hex)).toContain('6a0a46c3bc7220456c697365')

    // Nothing may stay behind: there is a single output, without change, and the account's list of
    // coins is empty afterwards.
    const whole = await pay(app, { to: friend, amount: '1', isMaxSend: true, feeRate: '2' })
    expect(whole.vout).toHaveLength(1)
    const { utxoList } = await app.backgroundApi.serviceAccountProfile.fetchAccountDetails({
      ...app.account,
      withUTXOList: true,
    })
    expect(utxoList).toEqual([])
  })
})

it('keeps change that nodes take, and gives what is too little for them to the fee', async () => {
  const { addAccount } = await createWalletTestSet(chain)
  const app = await addAccount('BIP84')
  const payment = { to: friend, feeRate: '1' }
  // Prepared but never sent. It tells the fee of a payment that has a change output, and leaves
  // the coin free for the real one.
  const usual = await prepareBitcoinPayment({ ...app, ...payment, amount: '0.5' })
  const fee = toDecimal(usual.shown.fee)
  // The amount that leaves exactly so many units as change from a balance of 1 coin: 1 − fee −
  // 0.00000294 for 294 units.
  const leave = (units: number) => toDecimal(1).minus(fee).minus(toDecimal(units).shiftedBy(-8)).toFixed()

  const most = await pay(app, { ...payment, amount: leave(294) })
  expect(most.vout.map(({ value }) => value)).toContain('294')
  const other = await addAccount('BIP44')
  const legacyFee = toDecimal(
    (await prepareBitcoinPayment({ ...other, ...payment, amount: '0.5' })).shown.fee,
  )
  const amount = toDecimal(1).minus(legacyFee).minus('0.00000545').toFixed()
  // Change of 545 units is not worth an output on this kind of account, so it goes to the fee.
  // `pay` also compares the fee, which proves that the user was shown the fee with these units in
  // it.
  expect((await pay(other, { ...payment, amount })).vout).toHaveLength(1)

  // The same limit holds for the amount itself: 545 units are refused while preparing, and the
  // error names 546 as the least.
  const dust = prepareBitcoinPayment({ ...other, ...payment, amount: '0.00000545' })
  await expect(dust).rejects.toMatchObject({ info: { 0: '0.00000546 TBTC' } })
})

it('takes a new address after each payment, and spends the coins of all', async () => {
  const { addAccount } = await createWalletTestSet(chain)
  const [app, other] = [await addAccount('BIP86'), await addAccount('BIP84')]
  const { serviceAccount, serviceFreshAddress } = app.backgroundApi
  const findAddress = async () => {
    // The sync has to come first, since the account that is read next gives the address it was
    // last moved to.
    await serviceFreshAddress.syncBTCFreshAddress({ ...app.account, deriveType: 'BIP86' })
    const { address, addressDetail } = await serviceAccount.getAccount(app.account)
    return { address, path: addressDetail.receiveAddressPath }
  }
  const second = await findAddress()
  // The last number of the path counts the addresses. The account's first coins have used up 0, so
  // 1 is next, and the payment below moves it on to 2.
  expect(second.path).toBe("m/86'/1'/0'/0/1")
  await pay(other, { to: second.address, amount: '0.5', feeRate: '1' })
  const third = await findAddress()
  expect(third.path).toBe("m/86'/1'/0'/0/2")

  const { send } = await prepareBitcoinPayment({ ...app, to: friend, amount: '0.1', feeRate: '1' })
  // Change goes to the branch 1 of the path, apart from the addresses given out for receiving, and
  // starts there at 0.
  const change = { isChange: true, bip44Path: "m/86'/1'/0'/1/0" }
  expect(send.unsignedTxs[0]?.encodedTx).toMatchObject({
    outputs: expect.arrayContaining([expect.objectContaining({ payload: change })]),
  })
  await app.backgroundApi.serviceSend.batchSignAndSendTransaction(send)
  await chain.mine()
  const whole = await pay(app, { to: friend, amount: '2', isMaxSend: true, feeRate: '1' })
  // The 0.1 took one of the two coins received and left change. The untouched coin and that change
  // are the two inputs.
  expect(whole.vin).toHaveLength(2)
})

describe('a payment whose answer got lost', () => {
  /** Lets something else happen to payments on their way to the server. */
  const carryPayments = (carry: typeof chain.carry) =>
    chain.carry.mockImplementation((request) =>
      request.call === 'send-transaction' ? carry(request) : request.answer(),
    )
  const lost = new RequestError({ kind: 'network', message: 'The connection broke off' })
  const readSent = async ({ backgroundApi, account }: TestAccount) => {
    const txs = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
    return txs.filter(({ isLocalCreated }) => isLocalCreated)
  }
  // Asks the network and brings the stored states up to date. `readSent` only reads what is
  // stored, so a new state shows after a look.
  const look = ({ backgroundApi, account }: TestAccount) =>
    backgroundApi.serviceHistory.fetchAccountHistory(account)

  it('is paid once when it is asked for again at a higher fee, and keeps its coins from the next one', async () => {
    const { addAccount } = await createWalletTestSet(chain)
    const app = await addAccount('BIP84')
    const { serviceSend } = app.backgroundApi
    // Both attempts carry the same uuid, which marks them as one payment although their fees
    // differ.
    const payment = { to: friend, amount: '0.25', uuid: 'a step' }
    const first = await prepareBitcoinPayment({ ...app, ...payment, feeRate: '1' })
    carryPayments(
      vi.fn(async ({ answer }) => {
        // The real answer is awaited before the error, so the node has the payment while the app
        // learns nothing of it.
        await answer()
        throw lost
      }),
    )
    const [sent] = await serviceSend.batchSignAndSendTransaction(first.send)
    const again = await prepareBitcoinPayment({ ...app, ...payment, feeRate: '5' })
    const [same] = await serviceSend.batchSignAndSendTransaction(again.send)
    // The second attempt gives back the first one's id: the transaction at the higher fee is not
    // what counts as sent.
    expect(same?.signedTx.txid).toBe(sent?.signedTx.txid)
    // What waits is 0.25 and the fee of the first attempt, counted once.
    const total = toDecimal(payment.amount).plus(first.shown.fee).toFixed()
    const { serviceJournal } = app.backgroundApi
    expect(await serviceJournal.fetchWaitingSpends(app.account)).toEqual({ '': total })

    chain.carry.mockReset().mockImplementation(({ answer }) => answer())
    // Its change can be spent before it is in a block.
    const next = await prepareBitcoinPayment({ ...app, to: friend, amount: '0.5', feeRate: '1' })
    await serviceSend.batchSignAndSendTransaction(next.send)
    await chain.mine()
    await look(app)
    expect((await readSent(app)).map(({ decodedTx }) => decodedTx.status)).toEqual([Confirmed, Confirmed])
  })

  it('loses its coins to no other one that was confirmed at the same time', async () => {
    const { addAccount } = await createWalletTestSet(chain)
    const app = await addAccount('BIP84')
    const first = await prepareBitcoinPayment({ ...app, to: friend, amount: '0.1', feeRate: '1' })
    // Prepared before the first one is sent, so both are built on the same coin.
    const second = await prepareBitcoinPayment({ ...app, to: friend, amount: '0.2', feeRate: '1' })
    const { serviceSend } = app.backgroundApi
    // The request is never passed on, so unlike in the test before, the node doesn't get this
    // payment.
    carryPayments(vi.fn().mockRejectedValue(lost))
    await serviceSend.batchSignAndSendTransaction(first.send)
    chain.carry.mockReset().mockImplementation(({ answer }) => answer())
    await expect(serviceSend.batchSignAndSendTransaction(second.send)).rejects.toThrow('uses the same coins')
    await look(app)
    await chain.mine()
    await look(app)
    // The first try never reached the node, so the payment can be confirmed only because it was
    // sent again before the block.
    expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Confirmed } }])
  })

  it('is asked about when it was refused, and another one only waits with its coins', async () => {
    const { addAccount } = await createWalletTestSet(chain)
    const app = await addAccount('BIP84')
    const { serviceJournal, serviceSend } = app.backgroundApi
    const prepare = (amount: string) => prepareBitcoinPayment({ ...app, to: friend, amount, feeRate: '1' })
    const refusal = { code: 400, message: 'min relay fee not met, 100 < 141' }
    const body = new TextEncoder().encode(JSON.stringify(refusal))
    const refused = await prepare('0.1')
    // A refusal arrives as a normal answer with status 200 and the error in its body. That is a
    // clear no, not a lost answer, and so the sending rejects.
    carryPayments(vi.fn().mockResolvedValue({ url: '', status: 200, headers: {}, body }))
    await expect(serviceSend.batchSignAndSendTransaction(refused.send)).rejects.toThrow(/fee is too low/)
    chain.carry.mockReset().mockImplementation(({ answer }) => answer())
    await serviceSend.batchSignAndSendTransaction((await prepare('0.2')).send)
    const [unsignedTx] = (await prepare('0.1')).send.unsignedTxs
    const decodedTxs = [await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })]
    // No uuid is given, so the earlier payment has to be recognized by what it pays.
    const findSame = () => serviceJournal.findSameTransfer({ ...app.account, decodedTxs, uuids: [] })
    // The 0.2 still waits with the coin that the refused payment was built on, so that one is
    // still worth asking about. Once the 0.2 is in a block, nothing is found any more.
    expect(await findSame()).toMatchObject({ decodedTx: { status: Dropped } })
    await chain.mine()
    await look(app)
    expect(await findSame()).toBeUndefined()
  })

  it('says so when a wallet elsewhere has spent its coins', async () => {
    const { addAccount } = await createWalletTestSet(chain)
    const app = await addAccount('BIP84')
    const { serviceSend } = app.backgroundApi
    const prepare = (amount: string) => prepareBitcoinPayment({ ...app, to: friend, amount, feeRate: '1' })
    // Both are prepared from the same coin before either is sent. This one plays the payment of
    // another wallet with the same keys.
    const elsewhere = await prepare('0.1')
    const here = await prepare('0.2')
    carryPayments(vi.fn().mockRejectedValue(lost))
    await serviceSend.batchSignAndSendTransaction(here.send)
    expect(await readSent(app)).toMatchObject([{ decodedTx: { status: Pending } }])
    // A payment without an answer may still arrive, so its coins stay held and a further payment
    // can't have them.
    await expect(prepare('0.3')).rejects.toThrow('holds the rest of your balance')

    const [unsignedTx] = elsewhere.send.unsignedTxs
    // Signed only, then handed straight to the node, so the app's record of sent payments doesn't
    // learn of it.
    const { rawTx, txid } = await serviceSend.signTransaction({ ...app.account, unsignedTx, signOnly: true })
    await chain.call('sendrawtransaction', rawTx)
    await chain.mine()
    await look(app)
    // The block spent the coin in a payment of 0.1 instead of 0.2, so the waiting one is given up
    // and names its replacement as a different payment.
    expect(await readSent(app)).toMatchObject([
      { decodedTx: { status: Dropped }, replacedBy: { txid, isSamePayment: false } },
    ])
    // With the lost payment given up, its hold on the balance ends and the 0.3 that was refused
    // before can be prepared.
    expect((await prepare('0.3')).shown.amount).toBe('0.3')
    expect(await findSame(app, { to: friend, amount: '0.2' })).toMatchObject({ replacedBy: { txid } })
  })
})
