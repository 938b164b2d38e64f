/*
 * Collects points of comparison between a reviewed quote and a built swap, then adds warnings for
 * what stays unproven. The quote is first recounted with the contracts' decimals, since every
 * later amount rests on them. The transaction is then searched for a mere payee, read as a swap
 * call and tried out, and these three answers feed the points on contract, payment, receipt and
 * recipient. A swap counts as reviewed only if neither the points nor listUnproven leave a
 * warning.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { readQuantity } from '@chains/base/numbers/readQuantity'
import { vaultFactory } from '@chains/vaultFactory'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { tryOrder } from '../../send/preparation/tryOrder'
import { buildSwapEncodedTx } from '../buildSwapEncodedTx'
import { comparePaid } from './comparePaid'
import { comparePoints, refuseUnread } from './comparePoints'
import type { BuiltSwapCheck } from './comparePoints'
import { compareReceived } from './compareReceived'
import { countByContracts } from './countByContracts'
import { hidesPayout } from './hidesPayout'
import { isSpenderIdle } from './isSpenderIdle'
import { listNamed } from './listNamed'
import { listOrdered } from './listOrdered'
import { listTaken } from './listTaken'
import { warnOfUnread } from './warnOfUnread'

export type ReviewedSwap = {
  /** As it was reviewed. */
  quote: SwapQuoteResult
  accountId: string
  receivingAddress: string
  /** Percent; counts where the quote names no least amount. */
  slippage: number
  isUnlimitedApproval?: boolean
}

/**
 * The highest uint256, which the trial takes as the approved amount when the approval is
 * unlimited.
 */
const largestNumber = 2n ** 256n - 1n

/** Whatever a call does, it takes the coins that come with it. What is no number can't be sent. */
function readCoins(encodedTx: unknown): bigint | undefined {
  const { value } = readFields(encodedTx)
  // Undefined means that the transaction states no coins in this form; the payment is then judged
  // by the trial alone.
  if (typeof value !== 'string') return undefined
  try {
    return readQuantity({ name: 'value', value })
  } catch {
    // Zero keeps the comparison going: a value of 'much' for a sale of 1.5 ETH is reported as 0
    // ETH paid.
    return 0n
  }
}

/**
 * Holds what the server built against what the user reviewed: the contract, the recipient, and all that leaves and arrives. A
 * node tries it out; where none can, that is told. What comes on another network, nobody can see.
 */
export async function checkBuiltSwap({
  backgroundApi,
  quote: reviewed,
  buildResult,
  accountId,
  receivingAddress,
  slippage,
  isUnlimitedApproval = false,
}: ReviewedSwap & { backgroundApi: BackgroundApi; buildResult: SwapBuildResult }): Promise<BuiltSwapCheck> {
  const { result, tx, deposit, OKXTxObject } = buildResult
  const quote = await countByContracts(reviewed)
  const { fromTokenInfo: sold, toTokenInfo: bought, allowanceResult, callTarget, info } = quote
  const { networkId } = sold
  const account = { accountId, networkId }
  const isOnOneNetwork = networkId === bought.networkId
  const vault = await vaultFactory.getVault(account)
  // A deposit comes without a call, so there is nothing to encode, read or try out.
  const encodedTx = deposit ? undefined : await buildSwapEncodedTx({ ...account, buildResult })
  const count = (amount: string) => parseAmount({ amount, decimals: sold.decimals })
  const approval = allowanceResult && {
    token: sold.contractAddress,
    spender: allowanceResult.allowanceTarget,
    amount: isUnlimitedApproval ? largestNumber : count(allowanceResult.amount),
  }
  const receiver = { token: bought.contractAddress, owner: receivingAddress }
  const trial = { ...account, backgroundApi, encodedTx, sold: sold.contractAddress, approval }
  // A payee or a call that can't be read becomes undefined and is left to the warnings further
  // down. The trial has no such catch, so an error thrown by it ends the whole check.
  const [payee, call, tried] = await Promise.all([
    deposit?.to ?? vault.findOnlyPayee(encodedTx).catch(() => undefined),
    isOnOneNetwork && typeof tx === 'object'
      ? vault.readSwapCall(encodedTx).catch(() => undefined)
      : undefined,
    deposit ? undefined : tryOrder({ ...trial, bought: isOnOneNetwork ? receiver : undefined }),
  ])

  const fold = (text: string) => vault.normalizeAddress(foldEvmCase({ networkId, text }))
  const target = deposit?.to ?? readFields(OKXTxObject ?? tx).to
  // Results are taken by position, so the list must keep the order of the names. An empty agreed
  // or called address skips the first comparison of contracts.
  const [recipient = '', own = '', agreed = '', called = '', spender = ''] = await Promise.all(
    [
      receivingAddress,
      await vault.getAccountAddress(),
      callTarget ?? '',
      String(target ?? ''),
      approval?.spender ?? '',
    ].map(fold),
  )

  const ordered = listOrdered({ quote, slippage })
  const coins = readCoins(encodedTx)
  // A deposit is counted by its own amount, in the first token ordered: '1.501' ETH becomes 1501 *
  // 10^15 units and differs from a reviewed 1.5. Other transactions go by the trial if they state
  // no coins, or else by listTaken, which weighs coins, call and trial together.
  const paid = deposit
    ? ordered.slice(0, 1).map(({ token }) => ({ token, units: count(deposit.amount) }))
    : coins === undefined
      ? tried?.taken
      : listTaken({ ordered, coins, call, tried, slippage })
  // On Ethereum's networks, the call has told it already.
  const named =
    deposit || networkHelpers.isEvmNetwork({ networkId })
      ? undefined
      : await listNamed({ vault, quote, buildResult, encodedTx, receivingAddress, ordered, paid }).catch(
          () => undefined,
        )
  const taken = named?.taken ?? paid

  // Only a trial that saw exactly nothing arrive at somebody else's address leads to this further
  // question. Without a trial, received is undefined and not 0n.
  const isHidden =
    recipient !== own &&
    tried?.received === 0n &&
    (await hidesPayout({ backgroundApi, vault, recipient, receiver }))
  // A zero from the trial proves a missing payout only if the payout could have been seen. In the
  // other cases arrived stays undefined, so that compareReceived doesn't take it for 0.
  const isSeen = isOnOneNetwork && payee === undefined && !isHidden
  const { symbol: coinSymbol } = await vault.getNetwork()
  const received = {
    quote,
    result,
    slippage,
    call,
    arrived: isSeen ? tried?.received : undefined,
    mostTip: vault.coinNames.includes(bought.contractAddress) ? vault.mostTip : 0n,
    coinSymbol,
  }
  // A call that names no recipient is taken to pay the account itself, hence own in that place.
  const check = comparePoints([
    ...(agreed && called ? [{ what: ETranslations.global_contract, reviewed: agreed, built: called }] : []),
    ...((await isSpenderIdle({ called, spender, deposit, trial, tried, quote, ordered }))
      ? [{ what: ETranslations.global_contract, reviewed: called, built: spender }]
      : []),
    ...(taken ? [await comparePaid({ vault, ordered, taken })] : []),
    compareReceived(received),
    ...(call
      ? [{ what: ETranslations.global_recipient, reviewed: recipient, built: call.recipient ?? own }]
      : []),
  ])

  const { providerName: provider } = info
  const listUnproven = async (): Promise<string[]> => {
    // On one network a mere payment always gets the warning. A payment to a bridge passes once its
    // amount was counted, by the deposit, a trial, listNamed or the native coins sent along.
    if (payee !== undefined) {
      // Each bridge that is paid like that brings nothing by itself.
      const isCounted = Boolean(deposit ?? tried ?? (named?.isRead || (coins && !sold.contractAddress)))
      if (isCounted && !isOnOneNetwork) return []
      return refuseUnread(provider, ETranslations.swap_built_pays_address).warnings
    }
    return warnOfUnread({ backgroundApi, vault, quote, encodedTx, call, tried, named })
  }
  const warnings = [...check.warnings, ...(await listUnproven())]
  return {
    isAsReviewed: warnings.length === 0,
    warnings,
    ...(payee !== undefined && { payee }),
    ...(tried && named && { isTried: true }),
  }
}
