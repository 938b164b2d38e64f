/*
 * Runs the confirm page's helpers without rendering the page: plain inputs go in, and the expected
 * amounts, texts or errors are compared with what comes out. Most tests are tables whose rows
 * change a few fields of a common base case. The send tests are different, because they keep
 * state: one sender is pressed several times, and its two steps are replaced by fakes that share a
 * counter of free nonces. Amounts are decimal strings throughout, so a lost or added digit makes a
 * test fail.
 */
import { describe, expect, it } from 'vitest'
import { selectFees } from '@kit/components/FeeEditor/selectFees'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'
import { ETronResourceRentalPayType } from '@shared/enums/tronResourceRental'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EFeeType } from '@shared/enums/fee'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { KelvraLocalError, PasswordPromptDialogCancel, SentInPart } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTx, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { calculateNativeAmount } from './calculateNativeAmount'
import { checkBalance } from './checkBalance'
import { createSender } from './createSender'
import { describeLeftBehind } from './describeLeftBehind'
import { leaveOutRepeated } from './leaveOutRepeated'
import { listTotals } from './listTotals'
import { roundFee } from './roundFee'
import type { ConfirmedSend } from './signAndSendTxs'
import { sumAccountRents } from './sumAccountRents'

/**
 * Without a token the transfer counts as the native coin, and its amount also stands in the
 * action's `nativeAmount`; with one, that is '0'. The transaction has no `nativeAmount` of its
 * own, so `calculateNativeAmount` has to work it out from the actions.
 */
const sendOf = (amount: string, token = ''): DecodedTx => {
  const transfer: DecodedTxTransferInfo = {
    from: '0xa',
    to: '0xb',
    amount,
    tokenIdOnNetwork: token,
    icon: '',
    name: token,
    symbol: token || 'ETH',
    isNative: !token,
  }
  return {
    txid: '',
    owner: '0xa',
    signer: '0xa',
    nonce: 0,
    status: EDecodedTxStatus.Pending,
    networkId: 'evm--1',
    accountId: 'a',
    extraInfo: null,
    actions: [
      {
        type: EDecodedTxActionType.ASSET_TRANSFER,
        assetTransfer: {
          from: '0xa',
          to: '0xb',
          sends: [transfer],
          receives: [],
          nativeAmount: token ? '0' : amount,
        },
      },
    ],
  }
}

describe('what is sent of the native coin', () => {
  // The ratio enlarges the fee that a whole balance leaves room for: 0.01 × 1.1 = 0.011, so 1 coin
  // becomes 0.989.
  const network = { decimals: 18, feeMeta: { decimals: 9, symbol: 'Gwei', maxSendFeeUpRatio: 1.1 } }
  const all = { amountToSend: '1', isMaxSend: true }
  // The changes are spread last and replace whole fields, so a row that gives `vaultSettings`
  // gives all of them.
  const calculate = (changes: Partial<Parameters<typeof calculateNativeAmount>[0]>) =>
    calculateNativeAmount({
      decodedTxs: [sendOf('1')],
      balance: '1',
      fee: '0.01',
      transferPayload: all,
      network,
      vaultSettings: {},
      ...changes,
    })

  // Two rows need some arithmetic. The long fee times 1.1 leaves 0.98777777777777777779, which is
  // rounded down to 18 decimals, as rounding up would send more than there is. With a balance of
  // 0.01 the enlarged fee of 0.011 leaves less than nothing, so the wanted amount of 1 comes back
  // and `isMaxSend` turns false. Chosen coins skip the ratio: 0.9 − 0.00001234 = 0.89998766.
  it.each([
    ['a whole balance without the fee', {}, '0.989', true],
    [
      'a whole balance, cut to what the coin can be divided into',
      { fee: `0.0${'1'.repeat(18)}` },
      `0.987${'7'.repeat(15)}`,
      true,
    ],
    ['a whole balance that the fee uses up', { balance: '0.01' }, '1', false],
    ['less than the balance, which leaves enough for the fee', { balance: '2' }, '1', false],
    [
      'all chosen coins without their exact fee, whatever the balance says',
      { balance: '1.5', spendable: '0.9', fee: '0.00001234' },
      '0.89998766',
      true,
    ],
    ['several transactions', { decodedTxs: [sendOf('1'), sendOf('0.5')] }, '1.5', false],
    ['a token', { decodedTxs: [sendOf('1', 'T')] }, '0', false],
    [
      'what the chain keeps back',
      { decodedTxs: [sendOf('0.9')], vaultSettings: { maxSendCanNotSentFullAmount: true }, balance: '0.91' },
      '0.9',
      false,
    ],
  ])('is %s', (_case, changes, amountToUpdate, isMaxSend) => {
    expect(calculate(changes)).toEqual({ isMaxSend, amountToUpdate })
  })
})

describe('the balance', () => {
  // The base case lacks a little: 1.9 + 0.123456 − 2 = 0.023456. Rounded up to four significant
  // digits, that is 0.02346.
  const check = (changes: Partial<Parameters<typeof checkBalance>[0]>) =>
    checkBalance({
      balance: '2',
      fee: '0.123456',
      leastFee: '0.1',
      nativeAmount: { isMaxSend: false, amountToUpdate: '1.9' },
      extraFee: '0',
      payWithToken: { enabled: false, balance: '0' },
      tokenAmount: '0',
      rental: {},
      ...changes,
    })
  // The two amounts differ so that a row shows which one was taken: coins pay `totalAmount`, and a
  // token pays `payTxFeeAmount` as long as `isSwapTrxEnabled` isn't set.
  const rental = {
    isResourceRentalNeeded: true,
    isResourceRentalEnabled: true,
    payTokenInfo: { totalAmount: '5', payTxFeeAmount: '3' },
  }

  // Each row names just the fields it is about. With a balance of 2.03 the base case would pass,
  // as it needs 2.023456; the extra 0.01 raises that to 2.033456. The rented token case comes to
  // 10 + 3 − 12 = 1.
  it.each([
    [
      'is short',
      {},
      {
        isInsufficientNativeBalance: true,
        isAmountAboveBalance: false,
        fillUpNativeBalance: '0.02346',
        maxFeeNative: '0.1235',
      },
    ],
    [
      'is short of the amount itself',
      { balance: '1.8' },
      { isInsufficientNativeBalance: true, isAmountAboveBalance: true, fillUpNativeBalance: '0.2235' },
    ],
    ['is enough', { balance: '2.023456' }, { isInsufficientNativeBalance: false, fillUpNativeBalance: '0' }],
    ['is held against the highest fee', {}, { isBaseOnEstimateMaxFee: true }],
    ['is held against the only fee', { leastFee: '0.123456' }, { isBaseOnEstimateMaxFee: false }],
    [
      'is short by what is paid beside the fee',
      { balance: '2.03', extraFee: '0.01' },
      { isInsufficientNativeBalance: true },
    ],
    [
      'is never short of itself',
      { nativeAmount: { isMaxSend: true, amountToUpdate: '1.9' } },
      { isInsufficientNativeBalance: false },
    ],
    ['may be filled up by others', { isPsbt: true }, { isInsufficientNativeBalance: false }],
    [
      'pays the rent in place of the fee',
      { rental: { ...rental, payType: ETronResourceRentalPayType.Native } },
      { isInsufficientNativeBalance: true, maxFeeNative: '5' },
    ],
    [
      'of a token pays amount and rent',
      {
        payWithToken: { enabled: true, balance: '12' },
        tokenAmount: '10',
        rental: { ...rental, payType: ETronResourceRentalPayType.Token },
      },
      { isInsufficientTokenBalance: true, fillUpTokenBalance: '1' },
    ],
  ])('%s', (_case, changes, expected) => {
    // `toMatchObject` ignores fields that a row doesn't mention, which it must, since the token
    // branch returns other fields than the one for coins.
    expect(check(changes)).toMatchObject(expected)
  })
})

it('says once that a swap can’t be read', () => {
  const write = (id: ETranslations) => appLocale.intl.formatMessage({ id }, { provider: 'Harbour' })
  const coin = { symbol: 'A', name: 'A', decimals: 9, isNative: true, logoURI: '', networkLogoURI: '' }
  const token = { ...coin, contractAddress: '', networkId: 'sol--101' }
  const side = { amount: '1', token, accountInfo: { accountId: 'a', networkId: 'sol--101' } }
  // `leaveOutRepeated` reads nothing of this but `providerName`. It has to be the name that
  // `write` puts in, because the texts are compared as a whole.
  const swapInfo: SwapTxInfo = {
    protocol: EProtocolOfExchange.SWAP,
    sender: side,
    receiver: side,
    accountAddress: 'a',
    receivingAddress: 'a',
    swapBuildResData: { result: { info: { provider: 'h', providerName: 'Harbour' } } },
  }
  const list = (alerts: string[]) =>
    leaveOutRepeated({
      warnings: ['Receive: 1 instead of 2', write(ETranslations.swap_built_unreadable)],
      unsignedTxs: [{ encodedTx: {}, swapInfo }],
      decodedTxs: [{ ...sendOf('1'), txDisplay: { title: '', components: [], alerts } }],
    })
  // The alert already says that the swap is unchecked, so the warning that it is unreadable goes
  // and the one about the amount stays. An alert about something else removes neither.
  expect(list([write(ETranslations.swap_built_unchecked)])).toEqual(['Receive: 1 instead of 2'])
  expect(list(['Careful'])).toHaveLength(2)
})

// The total is built from the fee as it is shown, so that the figures on the page add up: 0.1 +
// 0.00005106 = 0.10005106. A finer amount comes with a finer fee, and 99.999948946953 gets the
// exact one, which makes it 100. Rows without a `fee` take the default from the callback.
it.each([
  { amount: '0.1', shownFee: '0.00005106', totals: ['0.10005106 ETH'] },
  { amount: '0.123456789', shownFee: '0.000051054', totals: ['0.123507843 ETH'] },
  { amount: '99.999948946953', shownFee: '0.000051053047', totals: ['100 ETH'] },
  { amount: '0', tokens: ['1200.5', '0.5'], shownFee: '0.00005106', totals: ['1,201 T', '0.00005106 ETH'] },
  { amount: '1.5', fee: '0', shownFee: '0', totals: ['1.5 ETH'] },
  { amount: '0.25', fee: '21.00001', shownFee: '21.0001', totals: ['21.2501 ETH'] },
])(
  'adds $amount and a fee that reads as $shownFee up to what leaves the account',
  ({ amount: nativeAmount, tokens = [], fee = '0.000051053047', shownFee, totals }) => {
    expect(roundFee({ fee, nativeAmount })).toBe(shownFee)
    // Coins are counted from `nativeAmount` alone. The native transfer is in the list to show that
    // it isn't added a second time.
    const decodedTxs = [sendOf(nativeAmount), ...tokens.map((amount) => sendOf(amount, 'T'))]
    expect(listTotals({ decodedTxs, nativeAmount, fee: shownFee, nativeSymbol: 'ETH' })).toEqual(totals)
  },
)

it('counts what new accounts of recipients have to keep', () => {
  // Two openings of 0.00148844 make 0.00297688; the payment between them has no `extraInfo` and
  // must add nothing.
  const opening = { extraInfo: { createTokenAccountFee: { amount: '0.00148844' } } }
  expect(sumAccountRents([opening, sendOf('1'), opening])).toBe('0.00297688')
})

describe('a send', () => {
  /** Each step takes the next free nonce, as the chain counts. */
  const setUp = (uuids: string[], failures: (Error | undefined)[]) => {
    // The nonces prepared below start at 5, one behind the free one, so a send that skipped the
    // refresh would show up in `signed`.
    let free = 6
    let unsignedTxs: UnsignedTx[] = uuids.map((uuid, index) => ({ encodedTx: {}, uuid, nonce: 5 + index }))
    const signed: string[] = []
    const refreshNonces = async ({ unsignedTxs: txs }: { unsignedTxs: UnsignedTx[] }) =>
      txs.map((tx, index) => ({ ...tx, nonce: free + index }))
    // `successfullySentTxs` is the sender's own array and has to be changed in place: that is how
    // the next press knows what went out.
    const signAndSendTxs = async ({ unsignedTxs: txs, successfullySentTxs }: ConfirmedSend) => {
      for (const { uuid = '', nonce } of txs) {
        if (successfullySentTxs.includes(uuid)) continue
        // One entry is used up per attempt, and `undefined` or an empty list lets the step
        // through. Throwing before the lines below leaves the nonce free.
        const failure = failures.shift()
        if (failure) throw failure
        signed.push(`${uuid} ${nonce}`)
        successfullySentTxs.push(uuid)
        free += 1
      }
      // An empty list still means success, while a refusal before anything went out gives
      // `undefined`.
      return []
    }
    // One sender serves all presses of a test, since it remembers what was sent; a new one per
    // press would sign the first step again.
    const send = createSender({ refreshNonces, signAndSendTxs })
    const press = () =>
      send({
        accountId: 'a',
        networkId: 'evm--1',
        unsignedTxs,
        feeInfos: [],
        nativeAmount: { isMaxSend: false, amountToUpdate: '0' },
        isWanted: () => true,
        // The next press has to start from the refreshed transactions, as the page does.
        onChange: (changed) => {
          unsignedTxs = changed
        },
      })
    const useNonce = () => {
      free += 1
    }
    return { press, signed, useNonce }
  }

  // Neither of the first two presses signs anything, so 6 stays free until `useNonce` takes it,
  // and the third press signs with 7.
  it('takes the nonce that is free at each press, also when another device has used the last one', async () => {
    const refusal = new KelvraLocalError('Another payment has gone out')
    const { press, signed, useNonce } = setUp(['pay'], [new PasswordPromptDialogCancel(), refusal])
    expect(await press()).toBeUndefined()
    await expect(press()).rejects.toThrow('Another payment')
    useNonce()
    expect(await press()).toEqual([])
    expect(signed).toEqual(['pay 7'])
  })

  // Only `pay` is refreshed at the second press. If `approve` were counted again, `pay` would get
  // 8 and wait for a 7 that nobody sends.
  it('goes on after the steps that went out, without a gap', async () => {
    const { press, signed } = setUp(['approve', 'pay'], [undefined, new KelvraLocalError('No')])
    await expect(press()).rejects.toThrow('No A part of this has already been sent')
    expect(await press()).toEqual([])
    expect(signed).toEqual(['approve 6', 'pay 7'])
  })

  // Cancelling is silent only while nothing is out. `createSender` looks at what was sent before
  // it asks whether the error is a refusal.
  it('tells who refuses a later step that the first is out', async () => {
    const { press } = setUp(['approve', 'pay'], [undefined, new PasswordPromptDialogCancel()])
    await expect(press()).rejects.toThrow(SentInPart)
    expect(await press()).toEqual([])
  })
})

it.each([
  ['2000 coins', 2000, '10000', '1', [/^0\.0532 BTC stays.*more small amounts than one payment/]],
  ['coins that cost more than they bring', 300, '3000', '50', [/^0\.009 BTC stays.*more than they’re worth/]],
  ['some dust', 1, '3000', '50', []],
])('says what a payment of everything leaves behind, and why: %s', (_name, count, amount, feeRate, texts) => {
  const coin = { txId: 'a', address: '', path: '', encoding: EAddressEncodings.P2WPKH }
  // `vout` tells the coins apart, as they share a `txId`; the large one takes `count`, the first
  // number that is free.
  const coins = Array.from({ length: count }, (_, vout) => ({ ...coin, vout, amount }))
  const output = { address: '', scriptLength: 22, dustLimit: '294' }
  const coinTx = {
    inputs: [],
    outputs: [],
    fee: '0',
    inputsForCoinSelect: [{ ...coin, vout: count, amount: '100000000' }, ...coins],
    outputsForCoinSelect: [{ ...output, type: EOutputsTypeForCoinSelect.SendMax, value: '0' }],
  }
  const common = { feeDecimals: 8, feeSymbol: 'BTC', nativeDecimals: 8, nativeSymbol: 'BTC' }
  const estimates = [{ levels: [{ common, feeUTXO: { feeRate } }], coinTx }]
  const fees = selectFees({ estimates, choice: { feeType: EFeeType.Standard, presetIndex: 0 } })
  const { leftBehind = { tooMany: '', tooSmall: '' }, totalNative: fee = '' } = fees ?? {}
  const said = describeLeftBehind({ leftBehind, fee, symbol: 'BTC' })
  // Comparing whole lists also proves that no second reason is given, and none at all for dust.
  expect(said).toEqual(texts.map((text) => expect.stringMatching(text)))
})
