/*
 * Wires the generic AmountForm to a deposit: it supplies the limits, the approval and the balance
 * from the loaded page, and turns the request that comes back into a call of the staking hook.
 * Once that reports success, the form is told, then the caller, and a Babylon stake is also
 * recorded for tracking. For Babylon it fetches fee levels too, and the rate picked from them is
 * kept here until the order is sent.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useCheckWalletReferralCodeBound } from '@kit/views/Perp/inviteeRewards/useCheckWalletReferralCodeBound'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { ECheckAmountActionType } from '@shared/enums/earn'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SendTxResult } from '@shared/types/sendTxResult'
import { useUniversalStake } from '../hooks/useUniversalHooks'
import { AmountForm, type EarnRequest } from './AmountForm'
import { BtcFeeRateInput } from './BtcFeeRateInput'
import { describeStaking } from './describeStaking'
import { ProductTerms } from './ProductTerms'
import type { EarnForm } from './useEarnForm'

/** The form of a deposit. */
export function UniversalStake({ form, onSuccess }: { form: EarnForm; onSuccess?: () => void }) {
  const { formatMessage } = useIntl()
  const { product, account, page } = form
  const { networkId, symbol, provider, vault } = product
  const { token, deposit } = page
  const stake = useUniversalStake({ accountId: account.accountId, networkId })
  // Kept as text; empty means that no rate was picked.
  const [feeRate, setFeeRate] = useState('')
  // Learns who invited the owner of a restored wallet: the deposit tells it.
  useCheckWalletReferralCodeBound({ walletId: accountHelpers.getWalletIdFromAccountId(account) })
  // Decides three things below: whether fee levels are fetched, whether device accounts are held
  // back, and whether the stake is tracked.
  const isBabylon = earnHelpers.isBabylonProvider({ providerName: provider })
  // Devices don't find their key in the script that holds a stake.
  const hasNoWayBack = isBabylon && accountHelpers.isHwOrQrAccount({ accountId: account.accountId })
  // The const assertion keeps the badge the literal 'warning' instead of any string, so that it
  // fits in the list of alerts.
  const warning = {
    alert: formatMessage({ id: ETranslations.earn_device_no_btc_withdrawal }),
    badge: 'warning',
  } as const
  const { result: feeLevels } = usePromiseResult(async () => {
    // The hook itself can't be called conditionally, so the check sits inside. Other providers
    // leave feeLevels undefined.
    if (!isBabylon) return undefined
    const { accountId, accountAddress } = account
    const { serviceGas } = backgroundApiProxy
    return (await serviceGas.estimateFee({ accountId, networkId, accountAddress })).feeUTXO
  }, [isBabylon, account.accountId, networkId])

  // The amount is passed in from the order that was sent, so what is typed later can't change what
  // gets recorded.
  const finish = async (amount: string, results: SendTxResult[]) => {
    // Comes before the tracking call, so the caller doesn't wait for it and hears of the success
    // even if that call fails.
    onSuccess?.()
    defaultLogger.staking.page.staking({ token: token.info, stakingProtocol: provider })
    const txId = results[0]?.signedTx.txid
    // A tracking item is found by its transaction, so without an id there is nothing to record.
    if (!isBabylon || !txId) return
    const sent = {
      txId,
      action: 'stake',
      createAt: Date.now(),
      accountId: account.accountId,
      networkId,
      amount,
    }
    await backgroundApiProxy.serviceStaking.addBabylonTrackingItem(sent)
  }

  // Approval type and signature pass through untouched. A fee rate goes along only when it is
  // above zero: '12' becomes the number 12, while an empty text or '0' becomes undefined.
  const order = ({ amount, approveType, permitSignature, onSent }: EarnRequest) =>
    stake({
      amount,
      approveType,
      permitSignature,
      symbol,
      provider,
      protocolVault: vault,
      feeRate: toDecimal(feeRate).gt(0) ? Number(feeRate) : undefined,
      stakingInfo: describeStaking(form, { label: EEarnLabels.Stake, send: { token: token.info, amount } }),
      onSuccess: (results) => {
        onSent()
        return finish(amount, results)
      },
    })

  // Where there is no way back, the form is copied with the warning ahead of the page's own
  // alerts, and isOff blocks the order. The copy matters: the page object is shared with the hook
  // that loaded it and must not be changed in place.
  return (
    <AmountForm
      form={hasNoWayBack ? { ...form, page: { ...page, alerts: [warning, ...(page.alerts ?? [])] } } : form}
      action={ECheckAmountActionType.STAKING}
      orderText={ETranslations.earn_deposit}
      balance={token.balanceParsed}
      minAmount={deposit.minAmount}
      maxAmount={deposit.maxAmount}
      approval={deposit.approval}
      isOff={deposit.disabled || hasNoWayBack}
      onOrder={order}
    >
      <ProductTerms page={page} minAmount={deposit.minAmount} maxAmount={deposit.maxAmount} />
      <BtcFeeRateInput estimateFeeUTXO={feeLevels} onFeeRateChange={setFeeRate} />
    </AmountForm>
  )
}
