import type { BackgroundApi } from '@background/api/BackgroundApi'
import { readQuantity } from '@chains/base/numbers/readQuantity'
import { askInTime } from '@chains/base/nodes/askInTime'
import type { SwapCall } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { isPerpDollarAt } from '@shared/perps/findPerpMove'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { tryOrder } from '../../send/preparation/tryOrder'
import type { TokenUnits, TriedOrder } from '../../send/preparation/tryOrder'
import { warnOfUntried } from '../../send/preparation/warnOfUntried'
import { buildSwapEncodedTx } from '../buildSwapEncodedTx'
import { comparePaid } from './comparePaid'
import type { OrderedUnits } from './comparePaid'
import { comparePoints, compareSide, refuseUnread } from './comparePoints'
import type { BuiltSwapCheck, Point } from './comparePoints'
import { countByContracts } from './countByContracts'
import { countLeast } from './countLeast'
import { listNamed } from './listNamed'
import { listOrdered } from './listOrdered'

export type ReviewedSwap = {
  /** As it was reviewed. */
  quote: SwapQuoteResult
  accountId: string
  receivingAddress: string
  /** Percent; counts where the quote names no least amount. */
  slippage: number
  isUnlimitedApproval?: boolean
}

const largestNumber = 2n ** 256n - 1n

/** Whatever a call does, it takes the coins that come with it. What is no number can't be sent. */
function readCoins(encodedTx: unknown): bigint | undefined {
  const { value } = readFields(encodedTx)
  if (typeof value !== 'string') return undefined
  try {
    return readQuantity({ name: 'value', value })
  } catch {
    return 0n
  }
}

/** All that a swap takes, by a trial or else as far as its transaction says so. */
function listTaken({
  ordered: [sold, ...fees],
  coins,
  call,
  tried,
  slippage,
}: {
  ordered: OrderedUnits[]
  /** They go along with the call. */
  coins: bigint
  call?: SwapCall
  tried?: TriedOrder
  /** Percent. */
  slippage: number
}): TokenUnits[] {
  const paid = { token: '', units: coins }
  if (tried) {
    const { most = 0n } = [sold, ...fees].find((one) => one?.token === '') ?? {}
    const { units: left = 0n } = tried.taken.find(({ token }) => token === '') ?? {}
    // What a trial gives back beyond that could be kept in earnest. And where more leaves than goes along, the node lies.
    const isPriceMove =
      left <= coins && coins * 1_000_000n <= most * BigInt(Math.round((100 + slippage) * 1e4))
    return isPriceMove ? tried.taken : [...tried.taken.filter(({ token }) => token), paid]
  }
  const token = call?.fromToken ?? sold?.token
  if (!token) return [paid]
  return [{ token, units: call?.paid ?? sold?.units ?? 0n }, ...(coins > 0n ? [paid] : [])]
}

/** What arrives in a trial, or else what the call or the provider promises by now. */
function compareReceived({
  quote,
  result,
  slippage,
  call,
  arrived,
  mostTip,
  coinSymbol,
}: {
  quote: SwapQuoteResult
  /** As it was built. */
  result: SwapQuoteResult
  slippage: number
  call?: SwapCall
  arrived?: bigint
  /** Out of what is bought. */
  mostTip: bigint
  coinSymbol: string
}): Point {
  const { toTokenInfo: token, minToAmount, toAmount } = quote
  const what = ETranslations.transaction_receive
  if (call ?? arrived !== undefined) {
    const units = countLeast({ quote, slippage })
    // Tokens that grow by themselves lose a unit or two to rounding.
    const missing = 2n + mostTip
    const isShort = arrived !== undefined && arrived + missing < units
    const { toToken, leastReceived } = call ?? { toToken: token.contractAddress, leastReceived: units }
    const builtUnits = isShort && arrived < leastReceived ? arrived : leastReceived
    const side = compareSide({ what, token, units, builtToken: toToken, builtUnits, coinSymbol })
    if (call ?? isShort) return side
  }
  const { symbol } = token
  const [agreed = '', promised = ''] = minToAmount
    ? [minToAmount, result.minToAmount || result.toAmount]
    : [toAmount, result.toAmount]
  const least = toDecimal(agreed).times(minToAmount ? 1 : 1 - slippage / 100)
  return {
    what,
    reviewed: writeTokenAmount({ amount: agreed, symbol }),
    built: writeTokenAmount({ amount: promised, symbol }),
    isSame: !toDecimal(promised).lt(least),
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
  const encodedTx = deposit ? undefined : await buildSwapEncodedTx({ ...account, buildResult })
  const count = (amount: string) => parseAmount({ amount, decimals: sold.decimals })
  const approval = allowanceResult && {
    token: sold.contractAddress,
    spender: allowanceResult.allowanceTarget,
    amount: isUnlimitedApproval ? largestNumber : count(allowanceResult.amount),
  }
  const receiver = { token: bought.contractAddress, owner: receivingAddress }
  const trial = { ...account, encodedTx, sold: sold.contractAddress, approval }
  const [payee, call, tried] = await Promise.all([
    deposit?.to ?? vault.findOnlyPayee(encodedTx).catch(() => undefined),
    isOnOneNetwork && typeof tx === 'object'
      ? vault.readSwapCall(encodedTx).catch(() => undefined)
      : undefined,
    deposit
      ? undefined
      : tryOrder({ ...trial, backgroundApi, bought: isOnOneNetwork ? receiver : undefined }),
  ])

  const fold = (text: string) => vault.normalizeAddress(foldEvmCase({ networkId, text }))
  const target = deposit?.to ?? readFields(OKXTxObject ?? tx).to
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
  /** Some contracts pass coins on at once, as exchanges do. Others keep what a mere payment brings them. */
  const passesCoinsOn = async () => {
    if (!(await askInTime(() => vault.checkIsContract(receivingAddress)))) return false
    const payment = { to: receivingAddress, value: '0x1' }
    return !(await tryOrder({ ...account, backgroundApi, encodedTx: payment, bought: receiver }))?.received
  }
  // The exchange for perpetuals is paid later.
  const hidesPayout = async () =>
    isPerpDollarAt(recipient, { networkId, contract: bought.contractAddress }) ||
    (!bought.contractAddress && (await passesCoinsOn()))
  const isHidden = recipient !== own && tried?.received === 0n && (await hidesPayout())
  const isSeen = isOnOneNetwork && payee === undefined && !isHidden
  /** Where more leaves than the spender may take, an older approval lets somebody else take it. */
  const isSpenderIdle = async (): Promise<boolean> => {
    // Some bridges burn a token unasked, and have themselves approved all the same.
    if (!approval || !called || spender === called) return false
    if (deposit) return true
    const half = { ...approval, amount: count(quote.fromAmount ?? '0') / 2n }
    const again = tried && (await tryOrder({ ...trial, backgroundApi, approval: half }))
    return Boolean(
      again?.taken.some(({ token, units }) => token === ordered[0]?.token && units > half.amount),
    )
  }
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
  const check = comparePoints([
    ...(agreed && called ? [{ what: ETranslations.global_contract, reviewed: agreed, built: called }] : []),
    ...((await isSpenderIdle())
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
    if (payee !== undefined) {
      // Each bridge that is paid like that brings nothing by itself.
      const isCounted = Boolean(deposit ?? tried ?? (named?.isRead || (coins && !sold.contractAddress)))
      if (isCounted && !isOnOneNetwork) return []
      return refuseUnread(provider, ETranslations.swap_built_pays_address).warnings
    }
    // Beyond Ethereum's networks, a node's word counts only beside what the transaction itself names.
    const isProven = tried && (named ?? networkHelpers.isEvmNetwork({ networkId }))
    // A token that is traded, such as the wrapped coin, was chosen by the user.
    if (isProven || (call && [call.fromToken, call.toToken].includes(call.target))) return []
    // Payments alone bring nothing, and a trial that fails now may be made to succeed later.
    if (named?.isRead && !(isOnOneNetwork && vault.hasTrials)) return []
    if (call ?? !(await vault.hidesWork({ encodedTx }))) return refuseUnread(provider).warnings
    const text = ETranslations.swap_built_unchecked
    return warnOfUntried({ ...account, backgroundApi, encodedTx, provider, text })
  }
  const warnings = [...check.warnings, ...(await listUnproven())]
  return {
    isAsReviewed: warnings.length === 0,
    warnings,
    ...(payee !== undefined && { payee }),
    ...(tried && named && { isTried: true }),
  }
}
