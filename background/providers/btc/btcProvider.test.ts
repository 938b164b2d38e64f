/*
 * Drives the wallet's Bitcoin provider as a site does, through the in-page object, against a test
 * chain whose indexer tells what was really sent. A test opens a site with an account that holds a
 * coin, connects with `requestAccounts`, then asks for signatures or payments; before that
 * connection a payment is refused. What the user was asked is read from `opened`, and what reached
 * the chain from `readAmounts`, which mines first. The tests share one chain and the fresh-address
 * setting, which has to be off because the wallet refuses sites while it is on.
 */
import { SigHash, Transaction } from '@scure/btc-signer'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { createBitcoinProvider } from '../../../packages/inpage/btc/createBitcoinProvider'
import { startBitcoin } from '../../../tests/support/startBitcoin'
import type { BtcEvent } from '@bridge/btcMessages'
import { verifyBtcMessage } from '@chains/btc/messages/verifyBtcMessage'
import { addressToScriptPk } from '@chains/btc/sdk/addresses'
import { getBtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import { settingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { ServerUtxo } from '@shared/types/serverAccount'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { playSites } from '../../testing/playSites'
import { startTestChain } from '../../testing/startTestChain'

const { bytesToHex, hexToBytes } = bytesHelpers
const origin = 'https://shop.example'
const network = getBtcForkNetwork('tbtc')
const friend = 'mipcBbFg9gMiCh81Kj8tqqdgoZub1ZJRfn'
/**
 * Satoshis in one bitcoin. The amounts below are often fractions of it and have to come out whole,
 * as `BigInt` throws on a fraction.
 */
const coin = 100_000_000

/**
 * A function of its own, so that the type of `chain` can be derived from it before `beforeAll` has
 * a value to assign.
 */
const startChain = () => startTestChain(startBitcoin())
let chain: Awaited<ReturnType<typeof startChain>>
beforeAll(async () => {
  chain = await startChain()
  await settingsPersistAtom.set((settings) => ({ ...settings, enableBTCFreshAddress: false }))
})
afterAll(async () => {
  await settingsPersistAtom.set(JOTAI_RESET)
  await chain.stop()
})
// Resetting the mock drops its behaviour too, so the plain pass-through has to be set again.
// `void` matters: Vitest runs a function returned from `beforeEach` as cleanup, and the chained
// calls return the mock, which is a function.
beforeEach(() => void chain.carry.mockReset().mockImplementation(({ answer }) => answer()))

/**
 * `networkId` can't be passed because it comes from the running chain. The derivation is BIP84
 * unless a test names another, since `signer` is spread last.
 */
async function openSite(signer: Omit<Parameters<typeof createSignerAccount>[0], 'networkId'> = {}) {
  const { networkId } = chain
  const { app, address } = await createSignerAccount({ networkId, deriveType: 'BIP84', ...signer })
  const sites = await playSites(app)
  // Pages are approved from the start. A test that wants a refusal sets another handler, as the
  // payment test does with `close`.
  sites.user.onPage = sites.approve
  const openBitcoin = (site: string) => createBitcoinProvider(sites.openSite(site).openScope<BtcEvent>('btc'))
  // The coins are read once, here, so `coins` doesn't follow what a test spends later.
  const { utxoList = [] } = await app.backgroundApi.serviceAccountProfile.fetchAccountDetails({
    ...app.account,
    withUTXOList: true,
  })
  return { ...sites, app, address, bitcoin: openBitcoin(origin), openBitcoin, coins: utxoList }
}

const scriptOf = (address: string) => addressToScriptPk({ address, network })

/** As a site writes it, which knows of the account its address only. */
function writePsbt({
  spent,
  paid,
  sighashType,
}: {
  spent: (Pick<ServerUtxo, 'txid' | 'vout' | 'value' | 'address'> & { rawTx?: string })[]
  paid: [address: string, amount: number][]
  /**
   * Left out, the signer falls back to its default, which commits to the whole transaction.
   */
  sighashType?: number
}) {
  const psbt = new Transaction()
  // An input carries either the whole transaction that made the coin or just the output it spends.
  // A legacy signature doesn't commit to the amount, so BIP44 coins need the first; for segwit and
  // taproot the script and amount do. With `rawTx` the address isn't read and may be missing.
  for (const { txid, vout: index, value, address = '', rawTx } of spent) {
    psbt.addInput({
      txid,
      index,
      sighashType,
      ...(rawTx
        ? { nonWitnessUtxo: hexToBytes(rawTx) }
        : { witnessUtxo: { script: scriptOf(address), amount: BigInt(value) } }),
    })
  }
  for (const [address, amount] of paid) psbt.addOutput({ script: scriptOf(address), amount: BigInt(amount) })
  return bytesToHex(psbt.toPSBT())
}

const readTx = async (txid: unknown) => (await fetch(`${chain.indexerUrl}/api/v2/tx/${String(txid)}`)).json()
/**
 * Mines, then expects exactly one confirmation, so it suits a transaction sent since the last
 * block and can't be called twice for the same one. The amounts come in output order, in satoshis.
 */
const readAmounts = async (txid: unknown) => {
  await chain.mine()
  const { confirmations, vout } = await readTx(txid)
  expect(confirmations).toBe(1)
  return vout.map(({ value }: { value: string }) => Number(value))
}

const bothKinds = ['ecdsa', 'bip322-simple']

it.each([
  ['BIP44', 'a phrase', bothKinds],
  ['default', 'a phrase', bothKinds],
  ['BIP84', 'a phrase', bothKinds],
  ['BIP86', 'a phrase', bothKinds],
  ['BIP86', 'a device', bothKinds],
  // Devices sign texts for sites with taproot keys only.
  ['default', 'a device', []],
] as const)('signs with %s and %s what others accept', async (deriveType, signer, kinds) => {
  const { bitcoin, address, coins, opened } = await openSite({ deriveType, signer })
  expect(await bitcoin.requestAccounts()).toEqual([address])
  // The list is empty for a device with the default derivation, so that row goes straight on to
  // the PSBT.
  for (const kind of kinds) {
    const signature = String(await bitcoin.signMessage('Good day', kind))
    expect(verifyBtcMessage({ network, message: 'Good day', address, signature }), kind).toBe(true)
  }

  const [spent] = coins
  const { hex: rawTx } = await readTx(spent.txid)
  // Together 99,999,000 of a coin of 100,000,000, which leaves the fee of 1000 that the page has
  // to show.
  const paid = [30_000_000, 69_999_000]
  const psbt = writePsbt({
    spent: [{ ...spent, ...(deriveType === 'BIP44' && { rawTx }) }],
    paid: [
      [friend, paid[0]],
      [address, paid[1]],
    ],
  })
  // Sent as base64 here and as hex in the other tests, as sites may use either.
  const signed = String(await bitcoin.signPsbt(Buffer.from(psbt, 'hex').toString('base64')))
  expect(opened.at(-1)?.params).toMatchObject({ signOnly: true, encodedTx: { fee: '1000' } })
  // It goes out, but its answer gets lost.
  chain.loseSending({ times: 1, isArriving: true })
  // The push still has to give the transaction's id, though the first answer to it is lost.
  expect(await readAmounts(await bitcoin.pushPsbt(signed))).toEqual(paid)
})

it('sells a coin to whoever pays for it, and says what each side gives and gets', async () => {
  const seller = await openSite()
  await seller.bitcoin.requestAccounts()
  // Decodes the transaction of the page opened last, as the user would see it. The list holds what
  // is sent, then what is received, then any alerts, which is why later checks cut off the first
  // two.
  const describeLast = async ({ app, opened }: typeof seller) => {
    const { encodedTx } = opened.at(-1)?.params ?? {}
    const unsignedTx = { encodedTx }
    const decodedTx = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
    const { sends = [], receives = [] } = decodedTx.actions[0]?.assetTransfer ?? {}
    return [...sends, ...receives].map(({ amount }) => amount).concat(decodedTx.txDisplay?.alerts ?? [])
  }

  const offer = writePsbt({
    spent: seller.coins,
    paid: [[seller.address, 1.5 * coin]],
    sighashType: SigHash.SINGLE_ANYONECANPAY,
  })
  // SINGLE | ANYONECANPAY commits to this input and the output at the same index, so a buyer can
  // add inputs and outputs without spoiling the signature.
  const sold = Transaction.fromPSBT(hexToBytes(String(await seller.bitcoin.signPsbt(offer))))
  expect(await describeLast(seller)).toEqual(['1', '1.5', expect.stringContaining('SINGLE | ANYONECANPAY')])

  // Each signature can be used alone: the price of a coin that isn't even there pays for no other.
  const [ownCoin] = seller.coins
  // Worth 1000 satoshis and on no chain. Placed first, it pairs with the 1.5 paid to the seller,
  // while the real coin pairs with the output to `friend`.
  const bait = { ...ownCoin, txid: 'ab'.repeat(32), value: '1000' }
  const trap = writePsbt({
    spent: [bait, ownCoin],
    paid: [
      [seller.address, 1.5 * coin],
      [friend, 0.999 * coin],
    ],
    sighashType: SigHash.SINGLE_ANYONECANPAY,
  })
  await seller.bitcoin.signPsbt(trap)
  // Sent are both coins, 1 + 0.00001. Received counts for no more than the bait is worth, 0.00001,
  // instead of the 1.5 that its signature asks for.
  expect((await describeLast(seller)).slice(0, 2)).toEqual(['1.00001', '0.00001'])

  // With another coin, the same would be signed once more, and both would go for one price.
  const twoForOne = writePsbt({
    spent: [ownCoin],
    paid: [
      [seller.address, 1.5 * coin],
      [friend, 0.9 * coin],
    ],
    sighashType: SigHash.ALL_ANYONECANPAY,
  })
  await seller.bitcoin.signPsbt(twoForOne)
  // ALL | ANYONECANPAY fixes the outputs but leaves the inputs open. Of the own coin 0.9 goes to
  // `friend`, so 0.1 is what surely comes back, and the 1.5 isn't shown as income.
  expect((await describeLast(seller)).slice(0, 2)).toEqual(['1', '0.1'])
  const { serviceJournal } = seller.app.backgroundApi
  // Signing alone must not mark the coin as spent, since the site may never send what it got.
  expect(await serviceJournal.fetchWaitingSpends(seller.app.account)).toEqual({})

  const buyer = await openSite()
  await buyer.bitcoin.requestAccounts()
  const [{ txid, vout: index }] = buyer.coins
  const witnessUtxo = { script: scriptOf(buyer.address), amount: BigInt(coin) }
  const trade = new Transaction()
  // The sold input and its output both have to sit at index 0, as the signature binds the output
  // at the input's own index. The `true` arguments let the builder go on although an input is
  // already signed.
  trade.addInput(sold.getInput(0), true)
  trade.addInput({ txid, index, witnessUtxo }, true)
  trade.addOutput(sold.getOutput(0), true)
  // The two coins make 2, the seller takes 1.5 and the buyer gets 0.499 back, so 0.001 is left as
  // the fee.
  trade.addOutput({ script: scriptOf(buyer.address), amount: BigInt(0.499 * coin) }, true)
  const paid = await buyer.bitcoin.signPsbt(bytesToHex(trade.toPSBT()))
  expect(await describeLast(buyer)).toEqual(['1', '0.499'])
  expect(await readAmounts(await buyer.bitcoin.pushPsbt(String(paid)))).toEqual([1.5 * coin, 0.499 * coin])
})

it('signs transactions that build on each other before the first is sent', async () => {
  const { bitcoin, address, coins } = await openSite()
  await bitcoin.requestAccounts()
  const halves = [0.5 * coin, 0.4999 * coin]
  const split = writePsbt({ spent: coins, paid: halves.map((value) => [address, value]) })
  // The id is known before signing because segwit signatures lie outside the bytes it is hashed
  // from. With a legacy account, signing would change the id and the second transaction would
  // point at nothing.
  const { id: txid, unsignedTx } = Transaction.fromPSBT(hexToBytes(split))
  // The outputs of the first transaction, written as coins that no indexer knows yet. The raw
  // transaction is the proof of their amounts.
  const spent = halves.map((value, vout) => ({
    txid,
    vout,
    value: String(value),
    rawTx: bytesToHex(unsignedTx),
  }))
  const payment = writePsbt({ spent, paid: [[friend, 0.9998 * coin]] })
  const signed = await bitcoin.signPsbts([split, payment])
  const sent = []
  // Sent one by one and in order, since the payment spends outputs of the split. The fees are
  // 0.0001 each: 1 becomes 0.9999, then 0.9998.
  for (const psbt of signed as string[]) sent.push(await bitcoin.pushPsbt(psbt))
  expect(await readAmounts(sent.at(-1))).toEqual([0.9998 * coin])
})

it('shows a payment to no address as that, and not as a part of the next one', async () => {
  const { app, bitcoin, address, coins, opened } = await openSite()
  await bitcoin.requestAccounts()
  const key = `21${'02'.repeat(33)}ac`
  // Parsed again with looser options, because the builder would otherwise object to the bare
  // script added below.
  const psbt = Transaction.fromPSBT(hexToBytes(writePsbt({ spent: coins.slice(0, 1), paid: [] })), {
    allowUnknownOutputs: true,
    disableScriptCheck: true,
  })
  psbt.addOutput({ script: hexToBytes(key), amount: BigInt(0.5 * coin) })
  psbt.addOutput({ script: scriptOf(friend), amount: BigInt(0.1 * coin) })
  psbt.addOutput({ script: scriptOf(address), amount: BigInt(0.3999 * coin) })
  await bitcoin.signPsbt(bytesToHex(psbt.toPSBT()))
  const unsignedTx = { encodedTx: opened.at(-1)?.params.encodedTx }
  const { actions } = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  // The script stands in its own row, named by its hex, and its 0.5 isn't added to the 0.1 for
  // `friend`. The 0.3999 that returns to the account isn't listed.
  const shown = actions.map(({ assetTransfer }) => [assetTransfer?.to, assetTransfer?.nativeAmount])
  expect(shown).toEqual([
    [key, '0.5'],
    [friend, '0.1'],
  ])
})

it('signs nothing that would give coins away or that is not the account’s', async () => {
  const { bitcoin, address, coins, opened } = await openSite()
  await bitcoin.requestAccounts()
  const paid: [string, number][] = [[friend, 1000]]
  const psbt = writePsbt({ spent: coins, paid })
  const [spent] = coins
  const txids = Array.from({ length: 2501 }, (_, index) => index.toString(16).padStart(64, '0'))
  // The cases run from signatures that leave the outputs open, through a SINGLE without an output
  // at its index, coins with a false value, address or id, and far too many inputs, to choices
  // that don't fit the PSBT. Another's address gives 4100 rather than 4,-32602's kind of error,
  // and bytes that are no PSBT give -32603.
  const refused: [code: number, psbt: string, options?: Parameters<typeof bitcoin.signPsbt>[1]][] = [
    [-32602, writePsbt({ spent: coins, paid, sighashType: SigHash.NONE })],
    [-32602, writePsbt({ spent: coins, paid, sighashType: SigHash.NONE_ANYONECANPAY })],
    [-32602, writePsbt({ spent: coins, paid: [], sighashType: SigHash.SINGLE })],
    [-32602, writePsbt({ spent: [{ ...spent, value: '2000' }], paid })],
    [-32602, writePsbt({ spent: [{ ...spent, address: friend }], paid })],
    [-32602, writePsbt({ spent: [{ ...spent, txid: 'ab'.repeat(32), value: '0' }], paid: [[friend, 0]] })],
    [-32602, writePsbt({ spent: txids.map((txid) => ({ ...spent, txid })), paid })],
    [-32602, psbt, { toSignInputs: [{ index: 1, address }] }],
    [-32602, psbt, { toSignInputs: [{ index: 0, sighashTypes: [SigHash.SINGLE] }] }],
    [4100, psbt, { toSignInputs: [{ index: 0, address: friend }] }],
    [-32603, '00'],
  ]
  for (const [code, ...asked] of refused) {
    await expect(bitcoin.signPsbt(...asked)).rejects.toMatchObject({ code })
  }
  // The one page is that of the connection: the refusals came before the user was asked anything.
  expect(opened).toHaveLength(1)

  const device = await openSite({ signer: 'a device', deriveType: 'BIP86' })
  await device.bitcoin.requestAccounts()
  // The refusal doesn't depend on the contents, as even an empty list gets it.
  await expect(device.bitcoin.signPsbts([])).rejects.toMatchObject({ code: 4003 })
  // Devices sign all that is theirs.
  const [ownCoin] = device.coins
  // The second input claims the device's address too, so the device would sign it. The site asked
  // for index 0 alone, and the other signature has to be gone from the answer.
  const both = writePsbt({ spent: [ownCoin, { ...ownCoin, txid: 'ab'.repeat(32) }], paid })
  const toSignInputs = [{ index: 0, address: device.address }]
  // Finalizing would move a signature into the witness and clear `tapKeySig`, so it is turned off
  // to see which inputs were signed.
  const signed = Transaction.fromPSBT(
    hexToBytes(String(await device.bitcoin.signPsbt(both, { autoFinalized: false, toSignInputs }))),
  )
  expect([0, 1].map((at) => Boolean(signed.getInput(at).tapKeySig))).toEqual([true, false])
})

it('pays for a site at the fee rate that it suggests, unless the user refuses', async () => {
  const { bitcoin, opened, user, close, approve } = await openSite()
  await expect(bitcoin.sendBitcoin(friend, 1000)).rejects.toMatchObject({ code: 4100 })
  await bitcoin.requestAccounts()
  for (const satoshis of [-1, Number.NaN]) {
    await expect(bitcoin.sendBitcoin(friend, satoshis)).rejects.toThrow('Invalid satoshis')
  }
  for (const options of [{ memo: 'order 7' }, { memos: ['order 7'] }]) {
    await expect(bitcoin.sendBitcoin(friend, 1000, options)).rejects.toThrow('can’t send a memo')
  }
  const txid = await bitcoin.sendBitcoin(friend, 30_000_000, { feeRate: 12 })
  const { encodedTx } = opened.at(-1)?.params ?? {}
  // Should the size be missing, dividing by 0 can't give 12, so the check fails instead of passing
  // by chance.
  const { fee, txSize = 0, suggestedFeeRate } = encodedTx as BtcEncodedTx
  expect([Number(fee) / txSize, suggestedFeeRate]).toEqual([12, '12'])
  // Change may come before or after the payment, so the order isn't checked.
  expect(await readAmounts(txid)).toContain(30_000_000)
  user.onPage = close
  await expect(bitcoin.sendBitcoin(friend, 1000)).rejects.toMatchObject({ code: 4001 })
  user.onPage = approve
})

it('tells a site its network, fees and coins', async () => {
  const { app, bitcoin, openBitcoin, address, coins } = await openSite()
  // Before the connection, asking for another network resolves without a result; once connected,
  // the same request is refused by name.
  expect([await bitcoin.getNetwork(), await bitcoin.switchNetwork('mainnet')]).toEqual(['', undefined])
  await bitcoin.requestAccounts()
  expect([await bitcoin.getNetwork(), await bitcoin.getBalance()]).toEqual([
    'testnet',
    { confirmed: String(coin), unconfirmed: 0, total: String(coin) },
  ])
  await expect(bitcoin.switchNetwork('mainnet')).rejects.toThrow('Unrecognized network mainnet.')
  await expect(bitcoin.switchChain('BITCOIN_SIGNET')).rejects.toMatchObject({ code: 4000 })
  expect(await bitcoin.switchChain('BITCOIN_TESTNET')).toMatchObject({ name: 'Bitcoin Testnet' })
  expect(await bitcoin.getNetworkFees()).toMatchObject({ fastestFee: 3, halfHourFee: 2, hourFee: 1 })
  expect(await bitcoin.getBlockHeight()).toBeGreaterThan(100)

  const [{ txid, vout }] = coins
  const utxo = { txid, vout, value: coin, scriptPubKey: bytesToHex(scriptOf(address)) }
  // The bounds of `pickUtxos`: an amount of 0 still gives the first coin, an exact match is
  // enough, and one satoshi more than there is gives none, not a part.
  expect(await bitcoin.getUtxos(address, 0)).toEqual([utxo])
  expect(await bitcoin.getUtxos(address, coin)).toEqual([utxo])
  expect(await bitcoin.getUtxos(address, coin + 1)).toEqual([])
  expect(await bitcoin.getUtxos(friend, 0)).toEqual([])

  // What was so when a page opened is no change.
  const { serviceDApp } = app.backgroundApi
  const heard = vi.fn()
  // A second page of the same origin, so that it opens when the site is already connected.
  openBitcoin(origin).on('accountsChanged', heard)
  serviceDApp.notifyDAppAccountsChanged(origin)
  // Gives an unwanted event time to arrive; without the wait the check would pass even if one were
  // on its way.
  await wait(100)
  expect(heard).not.toHaveBeenCalled()
  await serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  await vi.waitFor(() => expect(heard).toHaveBeenCalledWith([]))
})

it('refuses sites while each payment gets a new address, and tells the user once', async () => {
  const { bitcoin, opened } = await openSite()
  const hear = vi.fn()
  appEventBus.on(EAppEventBusNames.BtcFreshAddressConnectDappRejected, hear)
  await settingsPersistAtom.set((settings) => ({ ...settings, enableBTCFreshAddress: true }))
  const asked = await Promise.allSettled([1, 2, 3].map(() => bitcoin.requestAccounts()))
  // Switched back before the checks, so that a failing one can't leave the setting on.
  // `allSettled` above doesn't throw for refused requests, so this line is reached.
  await settingsPersistAtom.set((settings) => ({ ...settings, enableBTCFreshAddress: false }))
  // Three requests at once fall within the quiet time of `createRefusalNotice`, hence one event,
  // and no page is opened.
  expect([asked.map(({ status }) => status), hear.mock.calls.length, opened]).toEqual([
    Array(3).fill('rejected'),
    1,
    [],
  ])
})
