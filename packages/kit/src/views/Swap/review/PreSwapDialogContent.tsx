import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import {
  Alert,
  Button,
  Divider,
  Icon,
  SizableText,
  Toast,
  useDialogInstance,
  XStack,
  YStack,
} from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { useIsSettled } from '@kit/hooks/useIsSettled'
import {
  listLosses,
  useSwapAccountsAtom,
  useSwapPreSwapStateAtom,
  useSwapQuoteApproveAllowanceUnLimitAtom,
} from '@kit/states/jotai/contexts/swap'
import { tellIfGoesOn } from '@kit/utils/tellIfGoesOn'
import { AddressRisk } from '@kit/views/SignatureConfirm/details/AddressRisk'
import { ContractMark } from '@kit/views/SignatureConfirm/details/ContractMark'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { swapOfferLifetime } from '@shared/constants/swap'
import { ESwapDirectionType, ESwapStepStatus, ESwapStepType, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeBalance } from '@shared/numbers/writeBalance'
import { writePercent } from '@shared/numbers/writePercent'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { useSwapBuildTx } from '@kit/hooks/swap/build/useSwapBuildTx'
import { useSwapAddressInfo } from '../hooks/useSwapAddressInfo'
import { ApprovalAlert } from '../limit/ApprovalAlert'
import { LimitOrderTerms } from '../limit/LimitOrderTerms'
import { writeExtraFees } from '../providers/writeExtraFees'
import { NetworkFee } from './NetworkFee'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { SwapStepList } from '@kit/components/SwapStepList/SwapStepList'
import { PreSwapTokenItem } from './PreSwapTokenItem'
import { SwapApproveAllowanceSelectContainer } from './SwapApproveAllowanceSelectContainer'
import { usePreSwapStepStatusSync } from './usePreSwapStepStatusSync'

const { READY, PENDING, SUCCESS, FAILED } = ESwapStepStatus

type ReviewProps = {
  order: SwapOrder
  /** Whether the last step has gone out, may have, or is about to. */
  onSend: (isOnItsWay: boolean) => void
}

/** What the order does and costs, and how far it has come. Nothing here changes with the form behind it. */
export function PreSwapDialogContent({ order: reviewed, onSend }: ReviewProps) {
  const { formatMessage } = useIntl()
  const dialog = useDialogInstance()
  const isSettled = useIsSettled()
  const [{ steps, preSwapData }] = useSwapPreSwapStateAtom()
  const [isUnlimitedApproval] = useSwapQuoteApproveAllowanceUnLimitAtom()
  const payer = useSwapAddressInfo(ESwapDirectionType.FROM)
  const receiver = useSwapAddressInfo(ESwapDirectionType.TO)
  const { networkFeeLevel, networkFee, isNetworkFeeAwaited = false } = preSwapData
  const order = { ...reviewed, isUnlimitedApproval, networkFeeLevel, networkFee }
  const { next, run, checkIsRunning } = useSwapBuildTx(order)
  usePreSwapStepStatusSync()

  const { quote, swapType, address, receivingAddress, accountId } = reviewed
  const [accounts] = useSwapAccountsAtom()
  // Whoever had the phone before may have chosen the recipient.
  const [isForOther] = useState(() => receivingAddress !== accounts[ESwapDirectionType.TO]?.address)
  const { fromTokenInfo: fromToken, toTokenInfo: toToken, allowanceResult, info } = quote
  const isLimit = swapType === ESwapTabSwitchType.LIMIT
  const last = steps.at(-1)
  const isSent = Boolean(last?.txHash ?? last?.orderId)
  const hasBegun = steps.some(({ status }) => status !== READY)
  const isRunning = next?.status === PENDING && !isSent
  const hasBroughtNothing = isSent && last?.status === FAILED
  const signsElsewhere =
    accountHelpers.isExternalAccount({ accountId }) || accountHelpers.isHwOrQrAccount({ accountId })

  // Signing an order is free, approving it isn't.
  const takesNetworkFee = preSwapData.supportNetworkFeeLevel || allowanceResult !== undefined
  const showsNetworkFee = takesNetworkFee && !signsElsewhere && !hasBegun
  const hasDetails = !quote.isWrapped || showsNetworkFee || receivingAddress !== address

  // Closing the review doesn't stop it, and the form would offer the same once more.
  const isOnItsWay = isSent || last?.status === PENDING || last?.isUnsure === true
  const tell = useEffectEvent(onSend)
  useEffect(() => void tell(isOnItsWay), [isOnItsWay])

  const isBeingSent = next?.status === PENDING && !next.txHash && !next.orderId
  const hasApproved = steps.some(
    ({ type, txHash, isResetApprove }) => type === ESwapStepType.APPROVE_TX && txHash && !isResetApprove,
  )
  const tellLeft = useEffectEvent(() => {
    // What is confirmed on another page ends with the review.
    const isGoingOn = isBeingSent && !signsElsewhere && !(takesNetworkFee && networkFee === undefined)
    if (isGoingOn) void tellIfGoesOn(() => !checkIsRunning())
    else if (hasApproved && !isOnItsWay) {
      Toast.message({ title: formatMessage({ id: ETranslations.send_sent_in_part }) })
    }
  })
  useEffect(() => () => tellLeft(), [])

  // Whoever pays or receives now isn't who was reviewed.
  const isOther =
    (payer.address !== undefined && payer.address !== address) ||
    (receiver.address !== undefined && receiver.address !== receivingAddress)
  const leave = () => {
    Toast.message({ title: formatMessage({ id: ETranslations.swap_review_changed }) })
    void dialog.close()
  }
  const leaveUnbegun = useEffectEvent(() => {
    if (!hasBegun) leave()
  })
  useEffect(() => {
    if (isOther) leaveUnbegun()
  }, [isOther])

  const [openedAt] = useState(() => Date.now())
  const confirm = () => {
    const isOfferOver = !quote.isWrapped && Math.abs(Date.now() - openedAt) > swapOfferLifetime
    // A payment that has begun may be out. An order isn't, unless nobody knows.
    const isUnsent = !hasBegun || (next?.type === ESwapStepType.SIGN_MESSAGE && !next.isUnsure)
    return isOfferOver && isUnsent ? leave() : run()
  }

  // A limit order may wait for days: what there was to do is done.
  const isPlaced = isLimit && isSent && last?.status === PENDING
  const shownSteps = isPlaced ? [...steps.slice(0, -1), { ...last, status: SUCCESS }] : steps
  const extraFees = writeExtraFees(quote)
  const button = (() => {
    const close = () => void dialog.close()
    if (isSent) return { id: ETranslations.global_done, onPress: close }
    // The form then asks for new ones.
    if (next?.isOfferOver) return { id: ETranslations.swap_page_button_refresh_quotes, onPress: close }
    return {
      id: next?.status === FAILED ? ETranslations.global_retry : ETranslations.global_confirm,
      onPress: confirm,
    }
  })()

  return (
    <YStack gap="$4">
      <PreSwapTokenItem
        label={formatMessage({ id: ETranslations.swap_page_pay })}
        token={fromToken}
        amount={quote.fromAmount}
      />
      <XStack alignItems="center" gap="$3">
        <Divider flex={1} />
        <Icon name="ArrowBottomOutline" size="$5" color="$iconSubdued" />
        <Divider flex={1} />
      </XStack>
      <PreSwapTokenItem
        label={formatMessage({ id: ETranslations.swap_page_receive })}
        token={toToken}
        amount={hasBroughtNothing ? '0' : quote.toAmount}
        isFloating={!quote.isWrapped && !isLimit && !hasBroughtNothing}
      />
      <YStack
        display={hasDetails ? 'flex' : 'none'}
        gap="$1"
        px="$4"
        py="$3"
        borderRadius="$3"
        bg="$bgSubdued"
        $xs={{ px: '$2' }}
      >
        {!quote.isWrapped && (
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.swap_history_detail_provider })}
            value={info.providerName}
          />
        )}
        {isLimit && <LimitOrderTerms order={order} />}
        {quote.minToAmount && !isLimit && !quote.isWrapped && !hasBroughtNothing && (
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.swap_page_minimum_received })}
            value={`${writeBalance(quote.minToAmount)} ${cleanTokenSymbol(toToken.symbol)}`}
          />
        )}
        {preSwapData.slippage !== undefined && (
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.swap_page_slippage })}
            value={writePercent(preSwapData.slippage)}
            popoverContent={formatMessage({ id: ETranslations.swap_page_slippage_desc })}
          />
        )}
        {extraFees && (
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.swap_provider_extra_fee })}
            value={extraFees}
          />
        )}
        {allowanceResult && (
          <>
            <PreSwapInfoItem
              flexWrap="wrap"
              title={formatMessage({ id: ETranslations.swap_review_approved_amount })}
              popoverContent={
                isLimit && toDecimal(allowanceResult.amount).gt(toDecimal(quote.fromAmount))
                  ? formatMessage({ id: ETranslations.limit_approval_of_all })
                  : undefined
              }
              value={
                <SwapApproveAllowanceSelectContainer
                  allowanceResult={allowanceResult}
                  fromTokenSymbol={fromToken.symbol}
                  disabled={hasBegun}
                />
              }
            />
            <PreSwapInfoItem
              title={formatMessage({ id: ETranslations.swap_review_spender })}
              value={
                <Address
                  address={allowanceResult.allowanceTarget}
                  networkId={fromToken.networkId}
                  textAlign="right"
                />
              }
            />
          </>
        )}
        {quote.callTarget && !allowanceResult && !quote.isWrapped && !isLimit && (
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.global_contract })}
            value={<Address address={quote.callTarget} networkId={fromToken.networkId} textAlign="right" />}
          />
        )}
        {receivingAddress !== address && (
          <PreSwapInfoItem
            title={formatMessage({ id: ETranslations.global_recipient })}
            titleEnd={
              isForOther && <ContractMark ml="$1" address={receivingAddress} networkId={toToken.networkId} />
            }
            value={<Address address={receivingAddress} networkId={toToken.networkId} textAlign="right" />}
          />
        )}
        {showsNetworkFee && <NetworkFee order={order} hasLevels={preSwapData.supportNetworkFeeLevel} />}
      </YStack>
      {isForOther && (
        <>
          <Alert type="warning" title={formatMessage({ id: ETranslations.swap_review_to_other })} />
          <AddressRisk address={receivingAddress} networkId={toToken.networkId} />
        </>
      )}
      {/* In a small window, the form's own warnings are out of sight. */}
      {!hasBegun &&
        listLosses(quote).map(({ title = '', message }) => (
          <Alert key={title} type="warning" icon="InfoCircleOutline" title={title} description={message} />
        ))}
      <ApprovalAlert quote={quote} />
      {(hasBegun || steps.length > 1) && <SwapStepList steps={shownSteps} />}
      {/* A region that comes with its text isn't heard. */}
      <YStack display="contents" aria-live="polite">
        {isSent && last?.status === PENDING && (
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({
              id: isLimit ? ETranslations.swap_review_order_placed : ETranslations.swap_review_sent,
            })}
          </SizableText>
        )}
      </YStack>
      <Button
        variant="primary"
        size="large"
        loading={isRunning}
        disabled={(!isSettled || isNetworkFeeAwaited) && !hasBegun}
        onPress={button.onPress}
      >
        {formatMessage({ id: button.id })}
      </Button>
    </YStack>
  )
}
