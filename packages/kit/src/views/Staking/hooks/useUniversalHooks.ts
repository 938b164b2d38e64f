/*
 * Places stake, withdraw and claim orders: the staking service builds the transaction, and the
 * user confirms it. The three public hooks differ in what they check beforehand, and all end in
 * the same confirmation step, which encodes what was built, opens the confirmation and refreshes
 * the earn state once it succeeds. Withdrawals and claims are refused while a like order is
 * waiting, unless they name a position. A withdrawal that is only signed takes one more step, in
 * which the signed data is pushed to the provider. What becomes of a confirmation is told through
 * callbacks.
 */
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { useEarnActions } from '@kit/states/jotai/contexts/earn'
import { holdExitWhile } from '@kit/utils/holdExitWhile'
import { ECheckAmountActionType, type EApproveType } from '@shared/enums/earn'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { EInternalDappEnum } from '@shared/enums/internalDapp'
import { KelvraError, KelvraLocalError } from '@shared/errors'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { readFields } from '@shared/helpers/readFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecimalText } from '@shared/types/decimalText'
import type { EarnBuildResult } from '@shared/types/earn'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { StakingInfo } from '@shared/types/stakingInfo'
import { useShowClaimEstimateGasAlert } from './useShowClaimEstimateGasAlert'

type Account = { accountId: string; networkId: string }

/**
 * These callbacks are for what happens from the confirmation on. A refused order or a failed build
 * rejects the promise of the hook's function instead and doesn't reach onFail.
 */
type Outcome = {
  /** It was sent, and the confirmation is closed. */
  onSuccess?: (results: SendTxResult[]) => unknown
  /**
   * For a withdrawal that is only signed, this also gets a failed push, or an error thrown by the
   * caller's own onSuccess.
   */
  onFail?: (error: Error) => unknown
  /** The user thought better of it. */
  onCancel?: () => unknown
}

/**
 * Neither field is looked at here. They travel with the rest of the order to the service that
 * builds the transaction.
 */
type Approved = { approveType?: EApproveType; permitSignature?: string }

const { serviceAccount, serviceStaking } = backgroundApiProxy

/** The notice before the first one is read once. */
async function rememberOperation({
  networkId,
  provider,
  label,
  results: [sent],
}: {
  networkId: string
  provider: string
  label: EEarnLabels
  results: SendTxResult[]
}): Promise<void> {
  // Without a result there is no owner to file the operation under, and a claim is neither a
  // deposit nor a withdrawal.
  if (!sent || label === EEarnLabels.Claim) return
  // With claims gone, each label other than Stake counts as a withdrawal, so Redeem is stored as
  // 'withdraw' too.
  const operation = label === EEarnLabels.Stake ? 'deposit' : 'withdraw'
  const { earnExtra } = backgroundApiProxy.simpleDb
  // The caller doesn't wait for this, so a failed write is dropped here; otherwise it would
  // surface as an unhandled rejection.
  await earnExtra.addOperation(networkId, provider, sent.decodedTx.owner, operation).catch(() => undefined)
}

/** Has the user confirm what the server built. The order goes along with it, so that the payments' journal can report it. */
function useConfirmBuilt({ accountId, networkId }: Account) {
  // The returned function is memoised on the account and on what these hooks return. The public
  // hooks list it among their own dependencies, so a change here renews theirs as well.
  const { navigationToTxConfirm } = useSignatureConfirm({ accountId, networkId })
  const { isClosed } = useAppNavigation()
  const earn = useEarnActions()
  return useCallback(
    async ({
      built: { tx, orderId },
      provider,
      stakingInfo,
      signOnly,
      onSuccess,
      onFail,
      onCancel,
    }: Outcome & {
      built: EarnBuildResult
      provider: string
      stakingInfo: StakingInfo
      signOnly?: boolean
    }) => {
      const internalDappType = EInternalDappEnum.Staking
      // This has to come first: both the fee check and the confirmation need the encoded form, not
      // what the server sent.
      const encodedTx = await serviceStaking.buildInternalDappTx({
        accountId,
        networkId,
        tx,
        internalDappType,
      })
      // A Bitcoin transaction that already names its fee is confirmed with that fee, and the user
      // can't edit it. If the fee is missing or the number 0, or on another network, both settings
      // are left out of the request.
      const isFeeBuiltIn = networkHelpers.isBTCNetwork(networkId) && Boolean(readFields(encodedTx).fee)
      // The order's id is added to a copy of stakingInfo, and only if there is one, so the
      // caller's object stays as it was.
      await navigationToTxConfirm({
        encodedTx,
        stakingInfo: { ...stakingInfo, ...(orderId && { orderId }) },
        signOnly,
        // Passed as a function so that it is answered when asked: the page may have been closed
        // while the transaction was being built.
        isWanted: () => !isClosed(),
        // The refresh and the notice's record don't depend on the caller, so they are started
        // before its callback. What that callback returns isn't awaited, which means that an
        // asynchronous one has to deal with its own errors.
        onSuccess: (results) => {
          earn.current.triggerRefresh()
          void rememberOperation({ networkId, provider, label: stakingInfo.label, results })
          onSuccess?.(results)
        },
        onFail: onFail && ((error) => void onFail(error)),
        onCancel: onCancel && (() => void onCancel()),
        ...(isFeeBuiltIn && { useFeeInTx: true, feeInfoEditable: false }),
      })
    },
    [accountId, networkId, navigationToTxConfirm, isClosed, earn],
  )
}

/** The product's orders that aren't in a block yet. Until then its page shows what was there before. */
async function fetchWaitingOrders({
  stakingInfo: { tags = [] },
  ...account
}: Account & { stakingInfo: StakingInfo }): Promise<StakingInfo[]> {
  // Only the first tag is used for the search.
  const [stakeTag] = tags
  // Without a tag there is nothing to search by, so no order counts as waiting and the caller goes
  // on.
  if (!stakeTag) return []
  const waitingTxs = await serviceStaking.fetchLocalStakingHistory({ ...account, stakeTag })
  // Transactions without staking details are dropped: of three waiting ones with one lacking them,
  // two entries come back.
  return waitingTxs.flatMap(({ stakingInfo }) => stakingInfo ?? [])
}

/**
 * Throws inside the callers' async functions, so their promise is rejected with this key before
 * anything is built or confirmed.
 */
const refuseSecondOrder = (): never => {
  throw new KelvraError({ key: ETranslations.global_waits_for_payment })
}

/** Amounts are decimal texts in token units. */
export function useUniversalStake({ accountId, networkId }: Account) {
  // Staking doesn't look for waiting orders: several deposits may be under way at once.
  const confirm = useConfirmBuilt({ accountId, networkId })
  return useCallback(
    async ({
      stakingInfo,
      onSuccess,
      onFail,
      onCancel,
      ...order
    }: Outcome &
      Approved & {
        amount: string
        symbol: string
        provider: string
        stakingInfo: StakingInfo
        term?: number
        feeRate?: number
        protocolVault?: string
      }) => {
      // The callbacks and stakingInfo were taken out above, so the service only gets the order
      // itself, with the approval if there is one.
      const built = await serviceStaking.buildStakeTransaction({ accountId, networkId, ...order })
      const { provider } = order
      await confirm({ built, provider, stakingInfo, onSuccess, onFail, onCancel })
    },
    [accountId, networkId, confirm],
  )
}

/**
 * Checks for waiting orders, reads the provider's settings, builds the transaction and has it
 * confirmed, in that order. Whether the settings ask for a signature only decides who sends it:
 * the confirmation, or push below.
 */
export function useUniversalWithdraw({ accountId, networkId }: Account) {
  const confirm = useConfirmBuilt({ accountId, networkId })
  return useCallback(
    async ({
      stakingInfo,
      onSuccess,
      onFail,
      onCancel,
      ...order
    }: Outcome &
      Approved & {
        amount: string
        /** What is there will have grown by then: nothing is left behind. */
        withdrawAll?: boolean
        symbol: string
        provider: string
        /** One of several positions. */
        identity?: string
        stakingInfo: StakingInfo
        protocolVault?: string
      }) => {
      const { symbol, provider, identity } = order
      // The check below compares labels alone and can't tell one position from another, so an
      // order for a named position skips it.
      const waiting = identity ? [] : await fetchWaitingOrders({ accountId, networkId, stakingInfo })
      // Either way of taking money out blocks another one. A waiting stake or claim doesn't.
      if (waiting.some(({ label }) => label === EEarnLabels.Withdraw || label === EEarnLabels.Redeem)) {
        refuseSecondOrder()
      }
      // Asked for anew with each order, as it decides how this one is sent.
      const config = await serviceStaking.getStakingConfigs({ networkId, symbol, provider })
      const built = await serviceStaking.buildUnstakeTransaction({ accountId, networkId, ...order })
      // Without settings this is undefined, and the withdrawal takes the ordinary way.
      const signOnly = config?.withdrawSignOnly
      // Runs after signing, for sign-only providers. The toast and the caller's onSuccess wait for
      // the push, so neither speaks of success while the provider hasn't got the withdrawal.
      const push = async (results: SendTxResult[]) => {
        // Only the first result is read. An empty list gives two undefined values and ends in the
        // error below; an empty rawTx gives way to psbtHex.
        const { rawTx, psbtHex } = results[0]?.signedTx ?? {}
        // What others have to sign as well is no transaction yet.
        const unstakeTxHex = rawTx || psbtHex
        // Thrown inside an async function, so it reaches the catch given to the confirmation
        // below, like a failed push.
        if (!unstakeTxHex) throw new KelvraLocalError('Nothing was signed')
        const withdrawal = { accountId, networkId, symbol, provider, identity, unstakeTxHex }
        // Until the provider has answered, the signed withdrawal has not been handed over, so the
        // app is kept from exiting for just that long.
        await holdExitWhile(() => serviceStaking.unstakePush(withdrawal))
        Toast.success({
          title: appLocale.intl.formatMessage({ id: ETranslations.feedback_transaction_submitted }),
        })
        // Awaited, so that an error in the caller's callback ends in the same catch as one from
        // the push.
        await onSuccess?.(results)
      }
      // The confirmation doesn't wait for push, so its errors are caught right here: they go to
      // onFail if the caller gave one, and to an error toast otherwise. In the ordinary case the
      // caller's onSuccess is passed straight on.
      await confirm({
        built,
        provider,
        stakingInfo,
        signOnly,
        // Such a provider sends it itself.
        onSuccess: signOnly
          ? (results) => push(results).catch(onFail ?? errorToastHelpers.toastIfError)
          : onSuccess,
        onFail,
        onCancel,
      })
    },
    [accountId, networkId, confirm],
  )
}

/**
 * Refuses a claim of a reward that is already being claimed, then compares the reward's worth with
 * the fee. If the fee is higher, the user is asked before anything is built.
 */
export function useUniversalClaim({ accountId, networkId }: Account) {
  const confirm = useConfirmBuilt({ accountId, networkId })
  const showGasAlert = useShowClaimEstimateGasAlert()
  return useCallback(
    async ({
      stakingInfo,
      protocolVault,
      vault,
      claimTokenAddress,
      fiatValue,
      onSuccess,
      onFail,
      onCancel,
      ...claim
    }: Outcome & {
      amount: string
      symbol: string
      provider: string
      identity?: string
      /** The reward's token, where it is another one. */
      claimTokenAddress?: string
      /** What the reward is worth. The fee's estimate only knows the price of what was deposited. */
      fiatValue?: DecimalText
      protocolVault?: string
      vault?: string
      stakingInfo: StakingInfo
    }) => {
      // Kept as a function because it has two callers: the end of this one, and the alert once the
      // user agrees to the fee. The transaction is thus built only after that decision.
      const continueClaim = async () => {
        const query = { accountId, networkId, claimTokenAddress, vault, ...claim }
        const built = await serviceStaking.buildClaimTransaction(query)
        await confirm({ built, provider: claim.provider, stakingInfo, onSuccess, onFail, onCancel })
      }
      const { amount, identity } = claim
      // Several positions can be claimed side by side.
      const waiting = identity ? [] : await fetchWaitingOrders({ accountId, networkId, stakingInfo })
      // Claims of different tokens may wait side by side. Where neither names a token to receive,
      // both addresses are undefined and count as the same reward.
      const isSameReward = ({ label, receive }: StakingInfo) =>
        label === EEarnLabels.Claim && receive?.token.address === stakingInfo.receive?.token.address
      if (waiting.some(isSameReward)) refuseSecondOrder()
      // With an amount of zero there is no worth to set against a fee, so the estimate is skipped
      // and the claim goes straight on.
      if (toDecimal(amount).gt(0)) {
        const { address: accountAddress } = await serviceAccount.getAccount({ accountId, networkId })
        const action = ECheckAmountActionType.CLAIM
        const estimate = { networkId, protocolVault, action, accountAddress, ...claim }
        const { token, feeFiatValue = '' } = await serviceStaking.estimateFee(estimate)
        // The caller's own figure comes first. Otherwise the worth is price times amount: at a
        // price of 2, an amount of 3 is worth 6. With neither figure nor price it stays empty, and
        // no alert is shown.
        const worth = fiatValue
          ? toDecimal(fiatValue)
          : token?.price && toDecimal(token.price).times(toDecimal(amount))
        // Strictly less: a reward worth 6 raises the alert at a fee of 7, but not at a fee of 6.
        if (worth && worth.lt(toDecimal(feeFiatValue))) {
          showGasAlert({
            claimTokenFiatValue: worth.toFixed(),
            estFiatValue: feeFiatValue,
            onConfirm: continueClaim,
            onCancel,
          })
          // From here on the alert decides. Without this return the claim would be built while the
          // user is still being asked.
          return
        }
      }
      await continueClaim()
    },
    [accountId, networkId, confirm, showGasAlert],
  )
}
