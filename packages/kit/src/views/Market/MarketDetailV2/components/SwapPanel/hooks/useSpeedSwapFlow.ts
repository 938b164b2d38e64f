import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { checkOtherFeeTokensBalance } from '@kit/hooks/swap/build/checkOtherFeeTokensBalance'
import { createStepActions } from '@kit/hooks/swap/build/createStepActions'
import { buildApproveInfo, getApprovedAmount } from '@kit/hooks/swap/build/describeOrder'
import { requestSpeedBuild } from '@kit/hooks/swap/build/requestBuild'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { warnBeforeApproval } from '@kit/hooks/swap/build/warnBeforeApproval'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { tryWithToast } from '@kit/utils/tryWithToast'
import {
  EProtocolOfExchange,
  ESwapApproveTransactionStatus,
  ESwapQuoteKind,
  ESwapStepStatus,
  ESwapStepType,
  ESwapTabSwitchType,
} from '@shared/enums/swap'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

const { CANCEL, PENDING } = ESwapApproveTransactionStatus

/** Leads from an offer to the page on which the user agrees to it, or to the approval that it needs. */
export function useSpeedSwapFlow({
  networkId,
  account: { id: accountId, address } = { id: '', address: '' },
  slippage,
  disableMev,
  renewOffer,
}: {
  networkId: string
  account?: { id: string; address: string }
  /** Percent. */
  slippage: number
  disableMev: boolean
  /** The price may have moved: an offer that was refused would be refused again. */
  renewOffer: () => Promise<void>
}) {
  const [, setNotification] = useInAppNotificationAtom()
  const { navigationToTxConfirm: confirm, navigationToMessageConfirmAsync: askForSignature } =
    useSignatureConfirm({ accountId, networkId })
  const [isBuilding, setIsBuilding] = useState(false)
  /** The page of an approval is being made ready. */
  const [isOpening, setIsOpening] = useState(false)
  const isBusy = useRef(false)
  const isWanted = useIsMounted()

  const describeOrder = (quote: SwapQuoteResult): SwapOrder => ({
    quote,
    swapType: ESwapTabSwitchType.SWAP,
    accountId,
    networkId,
    address,
    receivingAddress: address,
    receivingAccountId: accountId,
    slippage,
    // The server alone names who gets it, and could take all there is, at any time.
    isUnlimitedApproval: false,
    disableMev,
  })

  /** Answers whether it went out. */
  const trade = async (quote: SwapQuoteResult): Promise<boolean> => {
    // The button itself is off only after the next rendering.
    if (!address || isBusy.current) return false
    isBusy.current = true
    setIsBuilding(true)
    let isSent = false
    await tryWithToast(async () => {
      if (!(await checkOtherFeeTokensBalance({ quote, accountId, address }))) return
      const run = createStepActions({
        order: describeOrder(quote),
        confirm,
        askForSignature,
        isWanted,
        onProgress: () => undefined,
        build: requestSpeedBuild,
        isAlwaysConfirmed: true,
      })
      const type = quote.isWrapped ? ESwapStepType.WRAP_TX : ESwapStepType.SEND_TX
      isSent = Boolean(await run({ type, status: ESwapStepStatus.READY, uuid: generateUUID() }))
    })
    isBusy.current = false
    setIsBuilding(false)
    if (!isSent) await renewOffer()
    return isSent
  }

  /** An old approval that stands in the way is taken back first. */
  const approve = async (quote: SwapQuoteResult): Promise<void> => {
    const { allowanceResult, info, fromTokenInfo: fromToken, toTokenInfo: toToken } = quote
    if (!address || isBusy.current) return
    isBusy.current = true
    const { serviceJournal, serviceSwap } = backgroundApiProxy
    const order = describeOrder(quote)
    const amount = getApprovedAmount(order)
    const isReset = Boolean(allowanceResult?.shouldResetApprove)
    const approveInfo = buildApproveInfo(order, isReset ? '0' : amount)
    const record: SwapApprovingTransaction = {
      swapType: ESwapTabSwitchType.SWAP,
      protocol: EProtocolOfExchange.SWAP,
      provider: info.provider,
      providerName: info.providerName,
      unSupportReceiveAddressDifferent: false,
      fromToken,
      toToken,
      amount,
      toAmount: amount,
      useAddress: address,
      spenderAddress: approveInfo.spender,
      kind: ESwapQuoteKind.SELL,
      resetApproveValue: isReset ? amount : '0',
      resetApproveIsMax: false,
      quote,
      status: PENDING,
    }
    const follow = (more?: Partial<SwapApprovingTransaction>) =>
      serviceSwap.setSpeedSwapApprovingTransaction({ ...record, ...more })

    const setLoading = (speedSwapApprovingLoading: boolean) =>
      setNotification((state) => ({ ...state, speedSwapApprovingLoading }))

    setIsOpening(true)
    await setLoading(true)
    let isRefused = false
    const isDone = await tryWithToast(async () => {
      // The app was closed, or the page, before it got into a block.
      const waiting = await serviceJournal.findWaitingApproval({ accountId, networkId, approveInfo })
      if (waiting) {
        await follow({ txId: waiting.txid })
        return
      }
      const warnings = await warnBeforeApproval(order, requestSpeedBuild)
      // A thief's server could refuse to build what the page would warn of.
      if (!warnings) {
        isRefused = true
        return
      }
      await confirm({
        approvesInfo: [approveInfo],
        warnings,
        isInternalSwap: true,
        disableMev,
        isWanted,
        onSuccess: (results) => void follow({ txId: results.at(-1)?.signedTx.txid }),
        onCancel: () => void follow({ status: CANCEL }),
      })
      if (isWanted()) await follow()
    })
    isBusy.current = false
    setIsOpening(false)
    if (isDone && !isRefused) return
    await setLoading(false)
    await renewOffer()
  }

  return { isBuilding, isOpening, trade, approve }
}
