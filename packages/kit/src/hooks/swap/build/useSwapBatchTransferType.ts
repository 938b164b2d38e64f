import { useSettingsPersistAtom } from '@background/states/atoms'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { SwapBuildUseMultiplePopoversNetworkIds } from '@shared/constants/swap'
import { ESwapBatchTransferType } from '@shared/enums/swap'

const { NORMAL, BATCH_APPROVE_AND_SWAP, CONTINUOUS_APPROVE_AND_SWAP } = ESwapBatchTransferType

/** Whether approval and swap are confirmed together. Devices and other apps then sign one after the other. */
export function useSwapBatchTransferType({
  networkId = '',
  accountId = '',
  isSignedOrder,
  isLimitOrder,
  needsApproval,
}: {
  networkId?: string
  accountId?: string
  isSignedOrder: boolean
  isLimitOrder: boolean
  needsApproval: boolean
}): ESwapBatchTransferType {
  const [{ swapBatchApproveAndSwap }] = useSettingsPersistAtom()
  const isSeparate =
    isSignedOrder ||
    isLimitOrder ||
    !swapBatchApproveAndSwap ||
    !needsApproval ||
    SwapBuildUseMultiplePopoversNetworkIds.includes(networkId)
  if (isSeparate) return NORMAL
  const signsElsewhere =
    accountHelpers.isExternalAccount({ accountId }) || accountHelpers.isHwOrQrAccount({ accountId })
  return signsElsewhere ? CONTINUOUS_APPROVE_AND_SWAP : BATCH_APPROVE_AND_SWAP
}
