/*
 * Wires the generic AmountForm to a withdrawal, either from the whole deposit or from one
 * position. A position switches the form to a fixed amount: its own balance, no limits, and no
 * order for "all". The request is then passed to the withdrawal hook, with the position's id as
 * identity. Some products pay out at once and others only take a request, which changes the button
 * and the description of the order.
 */
import { useIntl } from 'react-intl'
import { ECheckAmountActionType } from '@shared/enums/earn'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETranslations } from '@shared/locale/ETranslations'
import { useUniversalWithdraw } from '../hooks/useUniversalHooks'
import { AmountForm, type EarnRequest } from './AmountForm'
import { describeStaking } from './describeStaking'
import { ProductTerms } from './ProductTerms'
import type { EarnForm } from './useEarnForm'

/** The form in which a deposit is taken back, or a part of it. */
export function UniversalWithdraw({
  form,
  position,
  onSuccess,
}: {
  form: EarnForm
  /** One of several, which comes back whole. */
  position?: { id: string; amount: string }
  onSuccess?: () => void
}) {
  const { formatMessage } = useIntl()
  const { product, account, page } = form
  const { networkId, symbol, provider, vault } = product
  const { token, withdraw } = page
  const identity = position?.id
  // A position can't be split, so a minimum could only block it: with a minimum of 1,
  // findOrderProblem would turn down a position of 0.5.
  const minAmount = position ? undefined : withdraw.minAmount
  const takeBack = useUniversalWithdraw({ accountId: account.accountId, networkId })

  // Takes onSent out, since it belongs to the form and not to the withdrawal; the rest, such as
  // withdrawAll, is spread into the call. A request is described by what was asked, not as
  // received, because no token comes back with it yet.
  const order = ({ amount, onSent, ...request }: EarnRequest) =>
    takeBack({
      ...request,
      amount,
      symbol,
      provider,
      identity,
      protocolVault: vault,
      stakingInfo: describeStaking(
        form,
        withdraw.isRequest
          ? {
              label: EEarnLabels.Redeem,
              asked: { token: token.info, amount },
              withdrawAll: request.withdrawAll,
            }
          : {
              label: EEarnLabels.Withdraw,
              receive: { token: token.info, amount },
              withdrawAll: request.withdrawAll,
            },
      ),
      // Tells the form before the caller.
      onSuccess: () => {
        onSent()
        onSuccess?.()
      },
    })

  return (
    <AmountForm
      form={form}
      action={ECheckAmountActionType.UNSTAKING}
      orderText={withdraw.isRequest ? ETranslations.earn_redeem : ETranslations.global_withdraw}
      balance={position?.amount ?? withdraw.balanceParsed}
      balanceText={formatMessage({ id: ETranslations.earn_total_deposited })}
      minAmount={minAmount}
      maxAmount={position ? undefined : withdraw.maxAmount}
      approval={withdraw.approval}
      isOff={withdraw.disabled}
      isWholeOnly={withdraw.wholeOnly || position !== undefined}
      // That would be all positions.
      canOrderAll={!position}
      identity={identity}
      onOrder={order}
    >
      <ProductTerms page={page} period={withdraw.period} minAmount={minAmount} />
    </AmountForm>
  )
}
