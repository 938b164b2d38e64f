/*
 * Turns a token and an amount into a quote for dollars at the exchange, and that quote into a
 * signed transaction. First the account's addresses on both networks are looked up, then the wish
 * is put together, and its key, once it has stood still, starts the request. Results carry the key
 * they were asked for, and those for another key are ignored. The same quote that the form gets is
 * the one that is built and signed, after a check that enough would arrive.
 */
import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createStepActions } from '@kit/hooks/swap/build/createStepActions'
import { useDebounce } from '@kit/hooks/useDebounce'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID } from '@shared/constants/perps'
import { ESwapStepStatus, ESwapStepType, ESwapTabSwitchType, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { KelvraError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { runAfter } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { toBigIntHex } from '@shared/numbers/toBigIntHex'
import { toDecimal } from '@shared/numbers/toDecimal'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { PerpDepositQuote } from '@shared/types/swapRequests'
import type { SwapToken } from '@shared/types/swapToken'
import { checkArrives } from './depositLimits'
import { findAccountOnNetwork } from './loadDepositTokens'
import { isPerpsDollar } from './perpsDollar'
import type { SelectedPerpsAccount } from './SelectedPerpsAccount'

/** Milliseconds that the amount must stand still before anybody is asked. */
const typingPause = 300
/** Afterwards the price may be another one. */
const freshMs = 45_000
/** The most percent that the price may get worse meanwhile. */
const mostSlippage = 1

/**
 * One complete question for a quote. It exists only when token, amount and both addresses are
 * known, so code that holds a wish needs no further checks for them.
 */
type Wish = { token: SwapToken; amount: string; payer: { id: string; address: string }; receiver: string }

/** The quote must be an answer to just this wish, whoever sent it, and may have no more approved than that. */
const fits = ({ result }: PerpDepositQuote, { token, amount }: Wish): boolean =>
  equalTokenNoCaseSensitive({ token1: result.fromTokenInfo, token2: token }) &&
  isPerpsDollar(result.toTokenInfo) &&
  [result.fromAmount, result.allowanceResult?.amount ?? amount].every((taken) =>
    toDecimal(taken).eq(toDecimal(amount)),
  ) &&
  toDecimal(result.toAmount).gt(0)

/** A call's value comes as a decimal number. */
const readTx = ({ tx }: PerpDepositQuote) =>
  typeof tx === 'object' && tx.data ? { ...tx, value: toBigIntHex(toDecimal(tx.value || 0)) } : tx

/** Deposits what has to be swapped first: asks what would arrive, and leads to the user's signature. */
export function usePerpBridgeDeposit({
  token,
  fromAmount,
  account,
  isEnabled,
}: {
  token: SwapToken | undefined
  /** Empty while there is none to ask about. */
  fromAmount: string
  account: SelectedPerpsAccount
  isEnabled: boolean
}) {
  const { accountId, indexedAccountId, accountAddress } = account
  // Undefined when the hook is disabled, and for the dollar that needs no swap. Without it there
  // are no addresses, no wish and no request.
  const networkId = isEnabled && !isPerpsDollar(token) ? token?.networkId : undefined
  const { result: found } = usePromiseResult(
    async () => {
      if (!networkId) return undefined
      // The results keep the order of the ids: the payer is the account on the token's network,
      // the receiver the one on the exchange's.
      const [payer, receiver] = await Promise.all(
        [networkId, PERPS_NETWORK_ID].map((id) =>
          findAccountOnNetwork({ networkId: id, accountId, indexedAccountId }),
        ),
      )
      return {
        key: `${networkId} ${accountAddress}`,
        payer: { id: payer.id, address: payer.addressDetail.address },
        receiver: receiver.addressDetail.address,
      }
    },
    [networkId, accountId, indexedAccountId, accountAddress],
    { checkIsFocused: false },
  )
  // While new addresses load, the old ones are still in `found`. The key keeps an address of
  // another network or account out of the wish.
  const addresses = found?.key === `${networkId} ${accountAddress}` ? found : undefined
  // The amount is written in its plain form, so 1.50 and 1.5 give the same key and ask only once.
  const wish: Wish | undefined =
    networkId && token && addresses && toDecimal(fromAmount).gt(0)
      ? { token, amount: toDecimal(fromAmount).toFixed(), ...addresses }
      : undefined
  // A string, because the wish is a new object on each rendering and would start a request each
  // time if it were a dependency.
  const key =
    wish && [wish.token.networkId, wish.token.contractAddress, wish.amount, wish.payer.address].join(' ')
  const settledKey = useDebounce(key, typingPause)

  // Runs when the settled key changes, but reads the wish and key of the current rendering. Typing
  // 20 and then 25 within 300 ms therefore asks for 25 alone.
  const { result, run: perpDepositQuoteAction } = usePromiseResult(
    async () => {
      const { serviceSwap } = backgroundApiProxy
      // With nothing to ask, a request that may still be running is cancelled, so that it doesn't
      // go on for an amount that was cleared.
      if (!wish || !key) {
        await serviceSwap.cancelFetchPerpDepositQuote()
        return undefined
      }
      try {
        const quote = await serviceSwap.fetchPerpDepositQuote({
          fromNetworkId: wish.token.networkId,
          fromTokenAmount: wish.amount,
          fromTokenAddress: wish.token.contractAddress,
          userAddress: wish.payer.address,
          receivingAddress: wish.receiver,
        })
        // A missing quote and one that doesn't fit are treated alike: the key alone shows that an
        // answer came, and the refusal below becomes an empty string.
        return quote && fits(quote, wish) ? { key, quote } : { key }
      } catch (error) {
        // Of a request that a newer one has ended, nobody reads the answer.
        return { key, refusal: getErrorText(error) }
      }
    },
    [settledKey],
    { revalidateOnReconnect: true },
  )
  // From the first changed digit the old answer no longer matches. The quote is gone at once and
  // loading begins, even before the typing pause is over.
  const answer = key !== undefined && result?.key === key ? result : undefined
  const perpDepositQuote = answer?.quote

  // Holds the expired quote itself instead of a flag. A new quote is another object and so counts
  // as fresh, with nothing to reset.
  const [outdated, setOutdated] = useState<PerpDepositQuote>()
  useEffect(() => {
    if (!perpDepositQuote) return undefined
    // The 45 seconds start anew with each quote, and what runAfter returns serves as the effect's
    // cleanup.
    return runAfter(freshMs, () => setOutdated(perpDepositQuote))
  }, [perpDepositQuote])

  // Hooks can't be called conditionally, so the ids are empty until the addresses are known. No
  // payment uses them then, as there is no wish and thus no quote.
  const { navigationToTxConfirm: confirm, navigationToMessageConfirmAsync: askForSignature } =
    useSignatureConfirm({ accountId: addresses?.payer.id ?? '', networkId: networkId ?? '' })

  const isWanted = useIsMounted()

  /** Answers whether it went out. The same `uuid` never pays twice. */
  const buildPerpDepositTx = async (uuid: string): Promise<boolean> => {
    // The quote disappears as soon as the amount or token changes, so a late call throws here
    // instead of paying for the former amount.
    if (!perpDepositQuote || !wish) throw new KelvraError('perpDepositQuote is not found')
    const { result: quote } = perpDepositQuote
    // Checks the least that the quote promises, as slippage may eat up the rest. Only without such
    // a minimum does the expected amount count.
    checkArrives(quote.minToAmount ?? quote.toAmount)
    const { payer, receiver } = wish
    const run = createStepActions({
      order: {
        quote,
        swapType: ESwapTabSwitchType.SWAP,
        accountId: payer.id,
        networkId: wish.token.networkId,
        address: payer.address,
        // The exchange credits who signs.
        receivingAddress: HYPERLIQUID_DEPOSIT_ADDRESS,
        receivingAccountId: accountId,
        slippage: mostSlippage,
        isUnlimitedApproval: false,
      },
      confirm,
      askForSignature,
      isWanted,
      onProgress: () => undefined,
      // Hands over the quote at hand instead of fetching another, so what gets signed has the
      // terms that were checked above.
      build: async () => ({ result: quote, tx: readTx(perpDepositQuote) }),
      isAlwaysConfirmed: true,
    })
    const log = (outcome: { status: ESwapTxHistoryStatus; txId?: string; errorMessage?: string }) =>
      defaultLogger.perp.deposit.perpDepositInitiate({
        userAddress: payer.address,
        receiverAddress: receiver,
        token: wish.token,
        amount: wish.amount,
        toAmount: quote.toAmount ?? '',
        ...outcome,
      })
    // An allowance result means that the token must be approved before the swap, so both go into
    // one step. Without it the transaction is sent alone.
    const type = quote.allowanceResult ? ESwapStepType.BATCH_APPROVE_SWAP : ESwapStepType.SEND_TX
    try {
      const sent = await run({ type, status: ESwapStepStatus.READY, uuid })
      const txId = sent?.txHash
      // A run may end without a hash and without an error. It is logged as failed, though nothing
      // is thrown.
      log(
        txId
          ? { status: ESwapTxHistoryStatus.SUCCESS, txId }
          : { status: ESwapTxHistoryStatus.FAILED, errorMessage: 'txid not found' },
      )
      return txId !== undefined
    } catch (error) {
      log({ status: ESwapTxHistoryStatus.FAILED, errorMessage: getErrorText(error) })
      // Thrown on after logging, so that the caller learns of the failure too.
      throw error
    }
  }

  return {
    perpDepositQuote,
    /** Why there is none. */
    refusal: answer && !answer.quote ? (answer.refusal ?? '') : undefined,
    perpDepositQuoteLoading: key !== undefined && !answer,
    /** It has to be fetched again before anything is signed for it. */
    checkRefreshQuote: Boolean(perpDepositQuote) && outdated === perpDepositQuote,
    perpDepositQuoteAction,
    buildPerpDepositTx,
  }
}
