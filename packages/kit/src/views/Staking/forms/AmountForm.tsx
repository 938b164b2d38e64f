import { useId, useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Alert, Page, SizableText, Toast, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { PercentageStageOnKeyboard } from '@kit/components/AmountInput/PercentageStageOnKeyboard'
import { useShareOfBalance } from '@kit/hooks/swap/useShareOfBalance'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useNetwork } from '@kit/hooks/useNetwork'
import { findNetworkPicture } from '@kit/pictures/findPicture'
import { isRefusal } from '@kit/utils/isRefusal'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ECheckAmountActionType } from '@shared/enums/earn'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnApproval } from '@shared/types/earn'
import { EarnAlert } from '../components/EarnAlert'
import { CalculationList } from './CalculationList'
import { findOrderProblem, type AmountLimits } from './findOrderProblem'
import { OrderSummary } from './OrderSummary'
import { EStakeProgressStep, StakeProgress } from './StakeProgress'
import { StakingFormWrapper } from './StakingFormWrapper'
import { useEarnApproval, type Approved } from './useEarnApproval'
import type { EarnForm } from './useEarnForm'
import { useOrderFigures } from './useOrderFigures'

export type EarnRequest = Approved & { amount: string; withdrawAll?: boolean; onSent: () => void }

type AmountFormProps = AmountLimits & {
  form: EarnForm
  action: ECheckAmountActionType
  /** What the order is called. */
  orderText: ETranslations
  /** What the balance is called, where it isn't the account's own. */
  balanceText?: string
  approval?: EarnApproval
  /** The server offers no such order now. */
  isOff?: boolean
  /** There is no part of it to be had. */
  isWholeOnly?: boolean
  /** "All" is an order of its own: what is there grows until it is carried out. */
  canOrderAll?: boolean
  identity?: string
  /** Opens the confirmation, and calls `onSent` after it. */
  onOrder: (request: EarnRequest) => Promise<void>
  /** What holds for every amount, as rows. */
  children?: ReactNode
}

/** Asks for an amount, has the provider get leave to take it, and orders it. */
export function AmountForm({
  form,
  action,
  orderText,
  balance,
  balanceText,
  minAmount,
  maxAmount,
  approval,
  isOff = false,
  isWholeOnly = false,
  canOrderAll = false,
  identity,
  onOrder,
  children,
}: AmountFormProps) {
  const { formatMessage } = useIntl()
  const { token, alerts } = form.page
  const { info, price } = token
  const { accountId } = form.account
  const { networkId } = form.product
  const network = useNetwork({ networkId })
  const currency = useCurrencySymbol()
  const [typed, setTyped] = useState('')
  const [isAll, setIsAll] = useState(isWholeOnly)
  const [isFocused, setIsFocused] = useState(false)
  const [isOrdering, setIsOrdering] = useState(false)
  // What comes back pays no fees out of itself.
  const isNative = info.isNative && action === ECheckAmountActionType.STAKING
  const countShare = useShareOfBalance({ ...info, isNative, networkId }, balance)

  const amount = isAll ? balance : typed
  const withdrawAll = isAll && canOrderAll
  const problem = findOrderProblem({
    amount,
    balance,
    // A remainder below it can still be had whole.
    minAmount: withdrawAll ? undefined : minAmount,
    maxAmount,
    token: info,
  })
  const rest = toDecimal(balance).minus(toDecimal(amount))
  const leavesTooLittle = canOrderAll && !problem && rest.gt(0) && rest.lt(toDecimal(minAmount))
  const order = { form, action, amount: problem ? '' : amount, withdrawAll }
  const figures = useOrderFigures({ ...order, identity })
  const leave = useEarnApproval({ ...order, approval })
  const isWatching = accountHelpers.isWatchingAccount({ accountId })

  const change = (next: string) => {
    setIsAll(false)
    setTyped(next)
  }
  const isLimited = maxAmount !== undefined && toDecimal(maxAmount).lt(toDecimal(balance))
  const selectShare = (percent: number) => {
    if (percent === 100 && isLimited) change(toDecimal(maxAmount).toFixed())
    else if (percent === 100 && canOrderAll) setIsAll(true)
    else if (!isWholeOnly) change(countShare(percent) ?? '')
  }

  const submit = async () => {
    setIsOrdering(true)
    try {
      if (leave.isReady) {
        const approved = await leave.obtain()
        await onOrder({ amount, ...(withdrawAll && { withdrawAll }), ...approved, onSent: leave.forget })
      } else await leave.approve()
    } catch (error) {
      if (!isRefusal(error)) Toast.error({ title: getErrorText(error) })
    } finally {
      setIsOrdering(false)
    }
  }

  const write = (id: ETranslations, values?: Record<string, string>) => formatMessage({ id }, values)
  const refusalId = useId()
  // An empty field isn't wrong yet.
  const isWrong = problem !== undefined && problem.id !== ETranslations.swap_page_button_enter_amount
  const buttonText = () => {
    if (isWatching) return write(ETranslations.wallet_error_trade_with_watched_account)
    if (isOff) return write(orderText)
    if (problem) return write(problem.id, problem.values)
    if (leave.isWaiting) {
      return write(
        leave.isBeingUsed ? ETranslations.global_waits_for_payment : ETranslations.earn_approval_waiting,
      )
    }
    if (leave.isReady) return write(orderText)
    return write(leave.needsReset ? ETranslations.earn_reset_approval : ETranslations.global_approve)
  }
  const isBlocked = isWatching || isOff || problem !== undefined || figures.refusal !== undefined
  const isChecking = figures.isLoading || leave.isUnknown
  const worth = price && toDecimal(price).times(toDecimal(amount || '0'))
  const rate = action === ECheckAmountActionType.STAKING && form.page.rate?.aprWithoutFee
  const dailyEarnings = worth && rate ? worth.times(toDecimal(rate)).div(36_500) : undefined

  return (
    <>
      {/* What is on its way to the confirmation can't be changed here any more. */}
      <Page.Body px="$5" pt="$1" pb="$5" inert={isOrdering}>
        <StakingFormWrapper>
          <EarnAlert alerts={alerts} />
          <YStack gap="$2">
            <AmountInput
              value={amount}
              onChange={change}
              error={figures.refusal !== undefined}
              problem={isWrong ? write(problem.id, problem.values) : undefined}
              aria-describedby={refusalId}
              decimals={info.decimals}
              inputProps={{
                'aria-label': write(ETranslations.send_amount),
                readonly: isWholeOnly || isWatching,
                onFocus: () => setIsFocused(true),
              }}
              onBlur={() => setIsFocused(false)}
              valueProps={
                worth
                  ? {
                      value: numberFormat(worth.toFixed(), {
                        formatter: 'value',
                        formatterOptions: { currency },
                      }),
                    }
                  : undefined
              }
              tokenSelectorTriggerProps={{
                selectedTokenImageUri: info.logoURI,
                selectedTokenSymbol: info.symbol,
                selectedToken: { ...info, networkId },
                selectedNetworkImageUri: network?.logoURI || findNetworkPicture(networkId),
                selectedNetworkName: network?.name,
              }}
              balanceProps={{
                value: balance,
                iconText: balanceText,
                onPress: isWholeOnly ? undefined : () => selectShare(100),
              }}
              enableMaxAmount={!isWholeOnly}
            />
            {figures.refusal && (
              <SizableText id={refusalId} role="alert" size="$bodyMd" color="$textCritical">
                {figures.refusal}
              </SizableText>
            )}
          </YStack>
          <CalculationList>
            {children}
            {/* What is refused brings nothing. */}
            {problem === undefined && figures.refusal === undefined && (
              <OrderSummary figures={figures} dailyEarnings={dailyEarnings} currency={currency} />
            )}
          </CalculationList>
          {leavesTooLittle && (
            <Alert
              type="warning"
              icon="ErrorOutline"
              title={write(ETranslations.earn_leaves_too_little, {
                amount: formatWholeAmount(minAmount ?? ''),
                symbol: info.symbol,
              })}
            />
          )}
          {leave.needsReset && !leave.isWaiting && (
            <Alert
              type="info"
              icon="InfoCircleOutline"
              title={write(ETranslations.earn_reset_approval_desc, { symbol: info.symbol })}
            />
          )}
          {!leave.isReady && !leave.needsReset && !leave.isWaiting && (
            <SizableText size="$bodyMd" color="$textSubdued">
              {write(ETranslations.earn_approval_second_fee, { coin: network?.symbol ?? '' })}
            </SizableText>
          )}
        </StakingFormWrapper>
      </Page.Body>
      <Page.Footer>
        <Page.FooterActions
          onConfirmText={buttonText()}
          confirmButtonProps={{
            loading: isOrdering || (isChecking && !isBlocked && !leave.isWaiting),
            disabled: isBlocked || isOrdering || isChecking || leave.isWaiting,
          }}
          onConfirm={submit}
        >
          {!isBlocked && (
            <StakeProgress
              approveType={approval?.approveType}
              currentStep={leave.isAllowed ? EStakeProgressStep.deposit : EStakeProgressStep.approve}
              orderText={orderText}
            />
          )}
        </Page.FooterActions>
        {isFocused && !isWholeOnly && <PercentageStageOnKeyboard onSelectPercentageStage={selectShare} />}
      </Page.Footer>
    </>
  )
}
