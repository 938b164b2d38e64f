/*
 * Runs swap steps against a scripted background and checks what gets signed, in which order, and
 * when the user is asked first. `scriptBackground` answers service calls by name and records each
 * signed transaction in `signed`; most cases build `run` with `createStepActions`, give it a step
 * and compare that list with what they expect. Two cases need no run: they check how fees are
 * added up and how a provider's deposit becomes a transfer. Each case has to script its background
 * before it calls `run`, as the answers live in that closure.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { ESwapStepStatus, ESwapStepType, ESwapTabSwitchType } from '@shared/enums/swap'
import { PasswordPromptDialogCancel, PreCheckBeforeSendingCancelError, SentInPart } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { createStepActions } from './createStepActions'
import { describeBuiltTx } from './describeOrder'
import { estimateFees } from './estimateFees'
import { sumFees } from './sumFees'

/**
 * Sells 5 GOLD for 1 ETH. `shouldResetApprove` is why the batch step signs `approve 0` before
 * `approve 5`.
 */
const quote: SwapQuoteResult = {
  info: { provider: 'harbour', providerName: 'Harbour' },
  fromTokenInfo: createSwapToken({ symbol: 'GOLD', contractAddress: '0xgold' }),
  toTokenInfo: createSwapToken({ symbol: 'ETH' }),
  fromAmount: '5',
  toAmount: '1',
  allowanceResult: { allowanceTarget: '0xrouter', amount: '5', shouldResetApprove: true },
}
/**
 * The fee of 0 fits the default `gasPrice` of 0, so no question about fees comes up unless a case
 * changes one of the two.
 */
const order = {
  quote,
  swapType: ESwapTabSwitchType.SWAP,
  accountId: "hd-1--m/44'/60'/0'/0/0",
  networkId: 'evm--1',
  address: '0xme',
  receivingAddress: '0xme',
  slippage: 0.5,
  isUnlimitedApproval: false,
  networkFee: '0',
}

type Tx = { uuid: string; encodedTx: string }
/**
 * The arguments of all scripted calls in one type; each answer reads just the fields that its own
 * call brings.
 */
type Asked = Partial<Tx> & {
  approveInfo?: ApproveInfo
  amount?: string
  begunAt?: number
  unsignedTx: Tx
  feeInfos?: SendSelectedFeeInfo[]
}

/** A background that signs each step once, and whose answer number `lost` never arrives. */
function scriptBackground({
  lost = Infinity,
  approved = 5,
  gasPrice = '0',
  coins,
  isOrderedAgain = false,
  waitingApproval,
  isLocked = () => false,
  refusedAt,
  isHighFee = false,
  highFee,
  warnings = [],
}: {
  lost?: number
  approved?: number
  gasPrice?: string
  /** What the account has for fees. Missing while nobody can tell. */
  coins?: string
  /** The same swap goes out while the approval of this one is on its way. */
  isOrderedAgain?: boolean
  /** The amount of the one that was sent last before the app was closed. */
  waitingApproval?: string
  isLocked?: () => boolean
  /** The user gives no passcode for this transaction, counted from 0. */
  refusedAt?: number
  /** The user is asked about the fee as such, and doesn't pay it. */
  isHighFee?: boolean
  /** From which on a fee is no small one any more. */
  highFee?: string
  /** What a trial of the swap shows. */
  warnings?: string[]
}) {
  // Kept in the order of signing. Several answers depend on it, so the background behaves
  // differently once something is out.
  const signed: Tx[] = []
  const answers: Record<string, (asked: Asked) => unknown> = {
    'serviceAccount.getAccountAddressForApi': () => order.address,
    'serviceApp.isAppLocked': isLocked,
    'servicePassword.checkIsForgotten': ({ begunAt = 0 }) => Date.now() - begunAt > 300_000,
    'serviceNetwork.getVaultSettings': () => ({ nonceRequired: true, highFee }),
    'serviceGas.buildEstimateFeeParams': ({ encodedTx }) => ({ encodedTx }),
    'serviceGas.estimateFee': () => {
      // What has been paid isn't there to be paid once more.
      if (signed.some(({ encodedTx }) => /swap|wrap/.test(encodedTx))) throw new Error('Too little gold')
      // The gas limit makes the sums easy: at a `gasPrice` of 1, 100000 × 1 Gwei are 0.0001 ETH
      // for each transaction.
      const common = { nativeSymbol: 'ETH', nativeDecimals: 18, feeSymbol: 'Gwei', feeDecimals: 9 }
      return { common, gas: [{ gasPrice, gasLimit: '100000' }] }
    },
    'serviceJournal.findPayment': ({ uuid }) => {
      // Lets a second attempt find what the first one signed, by the uuid of the step. Undefined
      // as long as nothing was signed under it.
      const tx = signed.find((known) => known.uuid === uuid)
      return tx && { signedTx: { txid: tx.uuid } }
    },
    'serviceJournal.findWaitingApproval': ({ approveInfo }) =>
      approveInfo?.amount === waitingApproval ? { txid: 'before' } : undefined,
    'serviceJournal.findSameTransfer': () =>
      isOrderedAgain && signed.length > 0
        ? { id: 'other', decodedTx: { networkId: order.networkId, actions: [] } }
        : undefined,
    'serviceSend.prepareSendConfirmUnsignedTx': ({ uuid, approveInfo, encodedTx = 'wrap' }) => ({
      uuid,
      encodedTx: approveInfo ? `approve ${approveInfo.amount}` : encodedTx,
    }),
    'serviceSend.updateUnsignedTx': ({ unsignedTx }) => unsignedTx,
    'serviceSend.precheckUnsignedTxs': ({ feeInfos }) => {
      // Some chains lose what is left when the fee makes it too little.
      if (!feeInfos?.[0]?.feeInfo.gas) throw new Error('The fee is missing')
    },
    'serviceTransaction.verifyTransaction': () => {
      if (isHighFee) throw new PreCheckBeforeSendingCancelError()
    },
    'serviceSend.signAndSendTransaction': ({ unsignedTx }) => {
      // Stands before the push, so a refused transaction isn't in `signed`. The count of those
      // already signed is the number of this one.
      if (signed.length === refusedAt) throw new PasswordPromptDialogCancel()
      // The same uuid is answered with the same txid and recorded once. A retry that came with a
      // new uuid would show up as a second entry, which is what the cases look for.
      if (!signed.some(({ uuid }) => uuid === unsignedTx.uuid)) signed.push(unsignedTx)
      return { txid: unsignedTx.uuid }
    },
    'serviceSwap.fetchApproveAllowance': ({ amount }) => ({ isApproved: Number(amount) <= approved }),
    'serviceJournal.fetchWaitingSpends': () => ({ '0xgold': '3' }),
    'serviceToken.getNativeTokenAddress': () => '',
    'serviceToken.fetchTokensDetails': () =>
      coins && [{ info: { isNative: true, address: '' }, balanceParsed: coins }],
    'serviceSwap.fetchBuildTx': () => ({ result: quote }),
    'serviceSwap.checkBuiltSwap': () => ({ warnings: [...warnings] }),
    'serviceSwap.buildSwapEncodedTx': () => 'swap',
  }
  // Counts the calls of all services together, so `lost` can hit any of them, not just the
  // signing.
  let callCount = 0
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, asked) => {
    // The answer is worked out before it may get lost: a transaction can be signed although the
    // caller sees an error. `Object` turns a missing argument into an empty object, which the
    // answers can take apart.
    const answer = answers[name]?.(Object(asked))
    // True for one call only, so a second attempt gets all its answers.
    if (callCount++ === lost) throw new Error('No answer')
    return answer
  })
  // Tells whether the run came as far as the call that was to be lost.
  return { signed, wasLost: () => callCount > lost }
}

it.each([
  [ESwapStepType.BATCH_APPROVE_SWAP, ['approve 0', 'approve 5', 'swap']],
  [ESwapStepType.APPROVE_TX, ['approve 5']],
  [ESwapStepType.SEND_TX, ['swap']],
  [ESwapStepType.WRAP_TX, ['wrap']],
])(
  '%s: whichever answer gets lost, pressing again ends it, and signs nothing twice',
  async (type, expected) => {
    // Each round loses the answer one call later, with a fresh background. If a run makes 12
    // calls, numbered 0 to 11, the round with `lost` 12 loses nothing and is the last.
    for (let lost = 0; ; lost += 1) {
      const { signed, wasLost } = scriptBackground({ lost })
      const run = createStepActions({
        order,
        confirm: vi.fn(),
        askForSignature: vi.fn(),
        onProgress: vi.fn(),
        isWanted: () => true,
      })
      // Both attempts get this same step, because its uuid is what ties the second to the first.
      const step = { type, status: ESwapStepStatus.READY, uuid: 'step' }
      const result = await run(step).catch(() => run(step))
      // `lost` stands on both sides only to show in a failure which call it was.
      expect({ lost, result }).toMatchObject({ lost, result: { txHash: signed.at(-1)?.uuid } })
      expect(signed.map(({ encodedTx }) => encodedTx)).toEqual(expected)
      if (!wasLost()) return
    }
  },
)

// An approval of 0 on its way replaces the reset, so `approve 5` still has to follow. If the one
// of 5 is on its way, neither is needed.
it.each([
  ['0', ['approve 5', 'swap']],
  ['5', ['swap']],
])('pays for no approval again: one of %s is on its way', async (waitingApproval, expected) => {
  const { signed } = scriptBackground({ waitingApproval })
  const run = createStepActions({
    order,
    confirm: vi.fn(),
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  const step = { type: ESwapStepType.BATCH_APPROVE_SWAP, status: ESwapStepStatus.READY, uuid: 'step' }
  await run(step)
  expect(signed.map(({ encodedTx }) => encodedTx)).toEqual(expected)
})

it('sends no swap that was approved too little on the confirmation page', async () => {
  // The swap needs 5, so an allowance of 4 isn't enough.
  const { signed } = scriptBackground({ approved: 4 })
  const confirm = vi.fn()
  const run = createStepActions({
    order: { ...order, accountId: 'external--60--evm--1' },
    confirm,
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  const step = { type: ESwapStepType.SEND_TX, status: ESwapStepStatus.READY, uuid: 'step' }
  await expect(run(step)).rejects.toMatchObject({ key: ETranslations.provider_approval_require })
  // The error has to come before the confirmation page opens, not just before something is signed.
  expect([signed, confirm.mock.calls]).toEqual([[], []])
})

// 3 GOLD wait to be spent and this sale takes 5, so 8 have to be approved: 7 stops it, 8 lets it
// go. An allowance of 0 stops nothing here, as the quote itself names none.
it.each([
  ['nobody knows how much is approved', 0, 'swap'],
  ['a waiting sale uses up what is approved', 7, undefined],
  ['enough is left', 8, 'swap'],
])('sends the next sale unless it would fail: %s', async (_, approved, sent) => {
  const { signed } = scriptBackground({ approved })
  const run = createStepActions({
    order: { ...order, quote: { ...quote, allowanceResult: undefined, callTarget: '0xrouter' } },
    confirm: vi.fn(),
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  await run({ type: ESwapStepType.SEND_TX, status: ESwapStepStatus.READY, uuid: 'step' }).catch(
    () => undefined,
  )
  expect(signed[0]?.encodedTx).toBe(sent)
})

/**
 * Stands for a user who closes each dialog without an answer. `mockReset` is needed because a spy
 * on the same method is used again, and would bring along the calls counted in an earlier case.
 */
const declineQuestions = () =>
  vi
    .spyOn(Dialog, 'show')
    .mockReset()
    .mockImplementation(({ onClose }) => {
      void onClose?.()
      return { close: async () => undefined, getForm: () => undefined, isExist: () => false }
    })

it('pays no fee that the review couldn’t show before another page shows it', async () => {
  const { signed } = scriptBackground({})
  // Cancels as soon as it opens, so that the run comes to an end.
  const confirm = vi.fn(({ onCancel }) => onCancel())
  const run = createStepActions({
    order: { ...order, networkFee: undefined },
    confirm,
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  await run({ type: ESwapStepType.SEND_TX, status: ESwapStepStatus.READY, uuid: 'step' })
  // The page is opened once, and nothing is signed behind its back.
  expect([confirm.mock.calls.length, signed]).toEqual([1, []])
})

/**
 * The work in the last row below: 200000 units × 10000 / 10^6 are 2000, with the base fee 7000,
 * and with 8 decimals 0.00007.
 */
const solana = { baseFee: '5000', computeUnitPriceDecimals: 6, computeUnitLimit: '200000' }
// By size, 141 × 2 are 282 units, or 0.00000282. With coins already selected, their own `fee` of
// 300 counts instead of the rate: 0.000003.
it.each([
  ['its size', { feeUTXO: [{ feeRate: '2' }] }, {}, '0.00000282'],
  ['its coins', { feeUTXO: [{ feeRate: '2' }] }, { inputsForCoinSelect: [], fee: '300' }, '0.000003'],
  ['its work', { feeSol: [{ computeUnitPrice: '10000' }] }, {}, '0.00007'],
])('counts into the fee of a transaction what %s costs', async (_, levels, encodedTx, expected) => {
  const common = { nativeSymbol: '', nativeDecimals: 8, feeSymbol: '', feeDecimals: 8 }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name === 'serviceGas.estimateFee'
      ? { common, ...levels }
      : { estimateFeeParams: { estimateFeeParamsSol: solana } },
  )
  const unsignedTxs = [{ encodedTx, txSize: 141 }]
  const fees = await estimateFees({ ...order, accountAddress: order.address, unsignedTxs })
  expect(sumFees(fees).toFixed()).toBe(expected)
})

// One unit of `gasPrice` costs 0.0001 ETH, just the fee that was shown, so the first column is
// also the multiple. Without `highFee` 99 times pass and 101 are asked about; with it, 9 pass and
// 11 don't. In the row with `isHighFee` the background's own check refuses, so neither a second
// question nor a transaction may follow.
it.each([
  ['99', 0, 1],
  ['101', 1, 0],
  // Whatever the review said, a fee that is far too high has its own question.
  ['99', 0, 0, { isHighFee: true }],
  ['9', 0, 1, { highFee: '0.0001' }],
  ['11', 1, 0, { highFee: '0.0001' }],
])('asks before %s times the fee that was shown is paid', async (gasPrice, questions, sent, fee?) => {
  const { signed } = scriptBackground({ gasPrice, ...fee })
  const ask = declineQuestions()
  const run = createStepActions({
    order: { ...order, networkFee: '0.0001' },
    confirm: vi.fn(),
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  const step = { type: ESwapStepType.SEND_TX, status: ESwapStepStatus.READY, uuid: 'step' }
  await run(step).catch(() => undefined)
  expect([ask.mock.calls.length, signed.length]).toEqual([questions, sent])
})

// Two approvals and the swap cost 0.0001 each, 0.0003 together. With 0.00029 the approvals alone
// could be paid, but they would be spent on a swap that can't follow, so not even the first goes
// out.
it.each([
  ['0.00029', []],
  ['0.0003', ['approve 0', 'approve 5', 'swap']],
])('approves nothing for a swap whose fee can’t be paid as well: with %s coins', async (coins, expected) => {
  const { signed } = scriptBackground({ gasPrice: '1', coins })
  const run = createStepActions({
    order: { ...order, networkFee: '0.0003' },
    confirm: vi.fn(),
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  const step = { type: ESwapStepType.BATCH_APPROVE_SWAP, status: ESwapStepStatus.READY, uuid: 'step' }
  await run(step).catch(() => undefined)
  expect(signed.map(({ encodedTx }) => encodedTx)).toEqual(expected)
})

it('asks before it swaps what was swapped while its approval was on its way', async () => {
  // The background reports the other swap only once something is signed, that is, after the
  // approval. A check made just at the start would miss it.
  const { signed } = scriptBackground({ isOrderedAgain: true })
  const ask = declineQuestions()
  // Without `shouldResetApprove` there is a single approval before the swap.
  const run = createStepActions({
    order: { ...order, quote: { ...quote, allowanceResult: { allowanceTarget: '0xrouter', amount: '5' } } },
    confirm: vi.fn(),
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  const step = { type: ESwapStepType.BATCH_APPROVE_SWAP, status: ESwapStepStatus.READY, uuid: 'step' }
  // Closing the question is no failure: the run resolves without a result, and the approval stays
  // the only transaction.
  expect(await run(step)).toBeUndefined()
  expect(ask).toHaveBeenCalledOnce()
  expect(signed.map(({ encodedTx }) => encodedTx)).toEqual(['approve 5'])
})

it('who gives no passcode for the swap hears that its approval is out', async () => {
  // Counted from 0, number 2 is the swap, after the reset and the approval.
  const { signed } = scriptBackground({ refusedAt: 2 })
  const run = createStepActions({
    order,
    confirm: vi.fn(),
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  const step = { type: ESwapStepType.BATCH_APPROVE_SWAP, status: ESwapStepStatus.READY, uuid: 'step' }
  // A plain cancel would hide that two transactions are out already, hence an error of its own.
  await expect(run(step)).rejects.toThrow(SentInPart)
  expect(signed.map(({ encodedTx }) => encodedTx)).toEqual(['approve 0', 'approve 5'])
})

it('tells what an offer costs on the page that confirms it, where nobody has reviewed it', async () => {
  scriptBackground({})
  const confirm = vi.fn(({ onCancel }) => onCancel())
  // At least 0.4 of the 1 ETH offered is 60% less, the number in the expected warning.
  const lossy = { ...quote, allowanceResult: undefined, minToAmount: '0.4' }
  const run = createStepActions({
    order: { ...order, quote: lossy },
    confirm,
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
    isAlwaysConfirmed: true,
  })
  await run({ type: ESwapStepType.SEND_TX, status: ESwapStepStatus.READY, uuid: 'step' })
  expect(confirm).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ warnings: ['You may get up to 60% less than the offer says.'] }),
  )
})

it('names what a swap takes before its approval goes out, and again for what is built then', async () => {
  const warnings = ['Receive: 0 ETH instead of 1 ETH']
  const { signed } = scriptBackground({ warnings })
  const confirm = vi.fn(async ({ onCancel }) => onCancel())
  // Both runs below share this `confirm`, so its calls add up over the whole case.
  const actions = { confirm, askForSignature: vi.fn(), onProgress: vi.fn(), isWanted: () => true }
  const run = createStepActions({ ...actions, order })
  const approval = { type: ESwapStepType.APPROVE_TX, status: ESwapStepStatus.READY, uuid: 'approval' }
  // An order that is signed has no transaction yet.
  const toSign = { ...quote, swapShouldSignedData: {} as SwapQuoteResult['swapShouldSignedData'] }
  // An approval for an order that is only signed goes out without the page, although the
  // background has warnings to give.
  await createStepActions({ ...actions, order: { ...order, quote: toSign } })({ ...approval, uuid: 'limit' })
  expect([confirm.mock.calls.length, signed.length]).toEqual([0, 1])

  const swap = { ...approval, type: ESwapStepType.SEND_TX }
  // `confirm` cancels by default, so the approval isn't sent and there is no result.
  expect(await run(approval)).toBeUndefined()
  expect(confirm).toHaveBeenLastCalledWith(
    expect.objectContaining({ approvesInfo: [expect.objectContaining({ amount: '5' })], warnings }),
  )
  // Who hasn't agreed is asked again.
  confirm.mockImplementationOnce(async ({ onSuccess }) => onSuccess([{ signedTx: { txid: 'approval' } }]))
  // The hash comes from what the page hands to `onSuccess`. After this one call `confirm` cancels
  // again.
  expect(await run(approval)).toEqual({ txHash: 'approval' })
  // It may be another transaction of which the same is said.
  await run({ ...swap, uuid: 'swap' })
  // The page opened for the declined approval, for the accepted one and for the swap. `signed`
  // still holds just the approval of the order to be signed, as the page here is a mock that signs
  // nothing.
  expect([confirm.mock.calls.length, signed.length]).toEqual([3, 1])
})

it('brings a provider the token that was reviewed alone, and says whose it is on every chain', async () => {
  const deposit = { to: '0xprovider', amount: '5', memo: '7' }
  const tokenInfo = { ...quote.toTokenInfo, address: '' }
  // What a provider could add to its deposit: another token, another sender, call data and an NFT.
  // None of it may reach the transfer.
  const added = { tokenInfo, from: '0xother', hexData: '0x12', nftInfo: { nftId: '1', nftAddress: '0xart' } }
  const { transfersInfo } = await describeBuiltTx(order, { result: quote, deposit: { ...deposit, ...added } })
  // The token comes from the quote that was reviewed, with its contract address as `address`.
  const sold = { ...quote.fromTokenInfo, address: '0xgold' }
  const paid = { from: order.address, tokenInfo: sold, isOrdered: true }
  // Algorand reads the note alone, Dynex the payment ID, Bitcoin the text of an output.
  expect(transfersInfo).toEqual([{ ...deposit, ...paid, note: '7', paymentId: '7', opReturn: '7' }])
})

it('signs nothing hours later, when the app is unlocked that was locked right after the user had confirmed', async () => {
  // Only `Date` is faked: the timer that unlocks the app has to run for real.
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  // Moves the clock before it tells of the unlocking, so that whoever waits for the event finds
  // two hours gone, far more than the 300000 ms the scripted background allows.
  const unlockLater = () => {
    vi.setSystemTime(Date.now() + getTimeDurationMs({ hour: 2 }))
    appEventBus.emit(EAppEventBusNames.UnlockApp, undefined)
  }
  // Asking whether the app is locked also starts the timer that unlocks it. `setTimeout` returns
  // something truthy, so the answer is yes.
  const { signed } = scriptBackground({ isLocked: () => Boolean(setTimeout(unlockLater)) })
  const run = createStepActions({
    order,
    confirm: vi.fn(),
    askForSignature: vi.fn(),
    onProgress: vi.fn(),
    isWanted: () => true,
  })
  const step = { type: ESwapStepType.SEND_TX, status: ESwapStepStatus.READY, uuid: 'step' }
  // The run has to end with an error that says the review is out of date, instead of going on
  // where it stopped.
  await expect(run(step)).rejects.toMatchObject({ key: ETranslations.swap_review_changed })
  expect(signed).toEqual([])
})
