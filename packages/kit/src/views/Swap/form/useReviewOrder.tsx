/*
 * Takes the selected offer through a chain of checks and questions and ends in the review dialog.
 * First come the balance for other fees and the payout, which can end the attempt; then an
 * optional tip, then an optional question about network cost, and last openReview. The same offer
 * is handed from step to step, so a newly selected one can't slip in between. openReview freezes
 * it into an order, stops the quote interval and fills the shared pre-swap state before the dialog
 * shows; closing the dialog clears the reviewed flags and reports whether something was sent.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { Button, isIconName, useInPageDialog } from '@components/index'
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import {
  SwapProviderMirror,
  useSwapAccountsAtom,
  useSwapActions,
  useSwapFromTokenAmountAtom,
  useSwapIsReviewedAtom,
  useSwapLimitExpirationTimeAtom,
  useSwapLimitPartiallyFillAtom,
  useSwapLimitPriceUseRateAtom,
  useSwapPreSwapStateAtom,
  useSwapQuoteApproveAllowanceUnLimitAtom,
  useSwapQuoteCurrentSelectAtom,
  useSwapToTokenAmountAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { SwapBuildShouldFallBackNetworkIds, swapSlippageAutoValue } from '@shared/constants/swap'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import {
  EProtocolOfExchange,
  ESwapBatchTransferType,
  ESwapDirectionType,
  ESwapTabSwitchType,
} from '@shared/enums/swap'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePercent } from '@shared/numbers/writePercent'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { checkOtherFeeTokensBalance } from '@kit/hooks/swap/build/checkOtherFeeTokensBalance'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { useSwapBatchTransferType } from '@kit/hooks/swap/build/useSwapBatchTransferType'
import { useSwapSlippagePercentageModeInfo } from '../hooks/quoteStates'
import { useSwapAddressInfo } from '../hooks/useSwapAddressInfo'
import { PreSwapDialogContent } from '../review/PreSwapDialogContent'
import { ReviewTitle } from '../review/ReviewTitle'
import { buildPreSwapSteps } from './buildPreSwapSteps'
import { checkNetworkCost } from './checkNetworkCost'
import { TransactionLossNetworkFeeExceedDialog } from './TransactionLossNetworkFeeExceedDialog'
import { useCheckPayout } from './useCheckPayout'

/**
 * Made once outside the hook, so that each dialog gets the same array and config object instead of
 * new ones.
 */
const slots = [0, 1]
const sceneConfig = { sceneName: EAccountSelectorSceneName.swap, sceneUrl: '' }

/** Leads from the offer in use to the review of its order, past whatever speaks against it. */
export function useReviewOrder({
  isModalPage,
  onDone,
}: {
  isModalPage: boolean
  /** The review is closed; `isSent` when something went out. */
  onDone: (isSent: boolean) => void
}) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const actions = useSwapActions()
  const [quote] = useSwapQuoteCurrentSelectAtom()
  const [swapType] = useSwapTypeSwitchAtom()
  const [{ value: fromAmount }] = useSwapFromTokenAmountAtom()
  const [{ value: toAmount }] = useSwapToTokenAmountAtom()
  // The rate is for counting in checkNetworkCost; text and isReversed go into the order as the
  // price in the form it was entered.
  const [{ rate, text, isReversed }] = useSwapLimitPriceUseRateAtom()
  const [expiry] = useSwapLimitExpirationTimeAtom()
  const [partialFill] = useSwapLimitPartiallyFillAtom()
  const [, setState] = useSwapPreSwapStateAtom()
  const [, setIsReviewed] = useSwapIsReviewedAtom()
  const [, setNotification] = useInAppNotificationAtom()
  const [, setIsUnlimited] = useSwapQuoteApproveAllowanceUnLimitAtom()
  const payer = useSwapAddressInfo(ESwapDirectionType.FROM)
  const receiver = useSwapAddressInfo(ESwapDirectionType.TO)
  const [{ [ESwapDirectionType.TO]: own }] = useSwapAccountsAtom()
  const { slippageItem } = useSwapSlippagePercentageModeInfo()
  const checkPayout = useCheckPayout()
  const accountId = payer.accountInfo?.account?.id
  // A ref rather than state: it changes at once, so a second press before the next render already
  // sees it.
  const isOpening = useRef(false)
  // Worked out during render from the selected quote, since it is a hook. openReview uses the
  // result for both the steps and the state of the review.
  const batchType = useSwapBatchTransferType({
    networkId: quote?.fromTokenInfo.networkId,
    accountId,
    isSignedOrder: quote?.swapShouldSignedData !== undefined,
    isLimitOrder: swapType === ESwapTabSwitchType.LIMIT,
    needsApproval: quote?.allowanceResult !== undefined,
  })
  // The dialog's title and content each get a provider of their own by this name, so that they
  // read the store the form writes to.
  const storeName = isModalPage ? 'swapModal' : 'swap'

  // The two flags belong together: both are set when the review opens and cleared when it closes.
  // Setting one alone would leave the form and the notification at odds.
  const showReviewed = (isReviewed: boolean) => {
    setIsReviewed(isReviewed)
    void setNotification((state) => ({ ...state, swapApprovingLoading: isReviewed }))
  }

  const openReview = (offer: SwapQuoteResult) => {
    // An order can't be built without a paying account and both addresses, so nothing opens and no
    // state is touched.
    if (!accountId || !payer.address || !receiver.address) return
    const { fromTokenInfo: fromToken, toTokenInfo: toToken, protocol, unSupportSlippage = false } = offer
    // Goes by the offer's protocol, while swapType tells the tab. The protocol decides on the
    // limit fields, the tab on a slippage of 0.
    const isLimit = protocol === EProtocolOfExchange.LIMIT
    // One that was chosen for other swaps doesn't count where no page shows it.
    const ofSwap = unSupportSlippage ? swapSlippageAutoValue : slippageItem.value
    // receivingAccountId is set only when the receiver is the account chosen for that side; for
    // any other address it stays undefined. Expiry, partial fill and price are added for limit
    // orders alone, with the stored expiry turned into a number and the stored 'true' into a
    // boolean.
    const order: SwapOrder = {
      quote: offer,
      swapType,
      accountId,
      indexedAccountId: payer.accountInfo?.indexedAccount?.id,
      networkId: fromToken.networkId,
      address: payer.address,
      receivingAddress: receiver.address,
      receivingAccountId: receiver.address === own?.address ? own?.accountInfo?.account?.id : undefined,
      slippage: swapType === ESwapTabSwitchType.LIMIT ? 0 : ofSwap,
      isUnlimitedApproval: false,
      createFrom: isModalPage ? 'modal' : 'swapPage',
      ...(isLimit && {
        expirationTime: Number(expiry.value),
        limitPartiallyFillable: partialFill.value === 'true',
        limitPrice: { text, isReversed },
      }),
    }
    // Whatever comes of new offers, the order stays the one that is read.
    actions.current.cleanQuoteInterval()
    showReviewed(true)
    // Chosen for one order, it would hold for another provider's contract, too.
    setIsUnlimited(false)
    // This is what the review displays, beside the order that is sent. Its slippage is undefined
    // for limit orders, wraps and offers that don't support one, so none is shown there, whereas
    // the order has a number in every case.
    setState({
      steps: buildPreSwapSteps(offer, batchType),
      quoteResult: offer,
      preSwapData: {
        swapType,
        fromToken,
        toToken,
        fromTokenAmount: fromAmount,
        toTokenAmount: toAmount,
        minToAmount: offer.minToAmount,
        providerInfo: offer.info,
        fee: offer.fee,
        slippage: isLimit || unSupportSlippage || offer.isWrapped ? undefined : slippageItem.value,
        unSupportSlippage,
        shouldFallback: SwapBuildShouldFallBackNetworkIds.includes(fromToken.networkId),
        isHWAndExBatchTransfer: batchType === ESwapBatchTransferType.CONTINUOUS_APPROVE_AND_SWAP,
        supportNetworkFeeLevel: offer.swapShouldSignedData ? undefined : true,
        accountId,
        address: payer.address,
        receivingAddress: receiver.address,
      },
    })
    // Shared by the two callbacks below: onSend may change it while the dialog is open, and
    // onClose reads the last value. If onSend is never called, the review counts as not sent.
    let isSent = false
    dialog.show({
      title: (
        <SwapProviderMirror storeName={storeName}>
          <ReviewTitle />
        </SwapProviderMirror>
      ),
      showFooter: false,
      renderContent: (
        <AccountSelectorProviderMirror config={sceneConfig} enabledNum={slots}>
          <SwapProviderMirror storeName={storeName}>
            <PreSwapDialogContent order={order} onSend={(isOnItsWay) => (isSent = isOnItsWay)} />
          </SwapProviderMirror>
        </AccountSelectorProviderMirror>
      ),
      // The flags are cleared before onDone runs, so the caller finds the form out of review.
      onClose: () => {
        showReviewed(false)
        onDone(isSent)
      },
    })
  }

  // Any part of a tip may be missing. Texts fall back to empty ones, an icon name that isn't known
  // to a default icon, and the button to learn more appears only with a link.
  const confirmTip = (offer: SwapQuoteResult, { title = '', detail = '', icon = '', link }: Tip) =>
    dialog.confirm({
      title,
      description: detail,
      icon: isIconName(icon) ? icon : 'ChecklistBoxOutline',
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
      renderContent: link ? (
        <Button
          variant="tertiary"
          size="small"
          icon="QuestionmarkOutline"
          alignSelf="flex-start"
          onPress={() => openUrlExternal(link)}
        >
          {formatMessage({ id: ETranslations.global_learn_more })}
        </Button>
      ) : undefined,
      // It may be about anything, and answers no other question.
      onConfirm: () => reviewCost(offer),
    })

  // The percent arrives as plain text such as "20.00" and is formatted here. An offer without a
  // protocol is explained as a swap.
  const confirmNetworkCost = (offer: SwapQuoteResult, percent: string) =>
    dialog.confirm({
      title: formatMessage({ id: ETranslations.swap_network_cost_dialog_title }),
      description: formatMessage(
        { id: ETranslations.swap_network_cost_dialog_description },
        { number: ` ${writePercent(percent)}` },
      ),
      renderContent: (
        <TransactionLossNetworkFeeExceedDialog protocol={offer.protocol ?? EProtocolOfExchange.SWAP} />
      ),
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
      // This is the last question, so its answer leads straight to the review.
      onConfirm: () => openReview(offer),
    })

  // Undefined means that there is nothing to ask. For a limit order with 100 to receive, a cost of
  // 10 goes straight on to the review, and one of 20 asks with "20.00".
  const reviewCost = (offer: SwapQuoteResult) => {
    const percent = checkNetworkCost({ quote: offer, fromAmount, toAmount, rate })
    if (percent !== undefined) return confirmNetworkCost(offer, percent)
    return openReview(offer)
  }

  // Both checks come before the questions, so nobody confirms a cost for an order that can't go
  // ahead. They run one after the other, and the payout is asked about only if the fees are
  // covered.
  const review = async (offer: SwapQuoteResult) => {
    const isCovered = await checkOtherFeeTokensBalance({ quote: offer, accountId, address: payer.address })
    if (!isCovered || !(await checkPayout(offer))) return undefined
    return offer.quoteShowTip ? confirmTip(offer, offer.quoteShowTip) : reviewCost(offer)
  }

  return async () => {
    // Two quick presses would otherwise run the checks twice and open two dialogs. Without a
    // selected quote there is nothing to review.
    if (!quote || isOpening.current) return
    isOpening.current = true
    try {
      // Awaited, so that the lock lasts for as long as the checks do.
      await review(quote)
    } finally {
      // Released even when a check throws; otherwise the button would stay dead until the form is
      // mounted anew. The error still reaches the caller.
      isOpening.current = false
    }
  }
}

type Tip = NonNullable<SwapQuoteResult['quoteShowTip']>
