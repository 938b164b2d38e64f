import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { showFeeInfoOverflowConfirm } from './showFeeInfoOverflowConfirm'

/**
 * No network's fee rises that far while somebody reads. A node that names false ones calls them usual, too. A hundred times
 * nothing would be nothing.
 */
export function hasLeapt(
  {
    totalNative,
    lowestShown,
    isUnseen = false,
  }: Pick<SendSelectedFeeInfo, 'totalNative' | 'lowestShown'> & {
    /** No page shows it before it is paid: unless it is small, ten times as much is too far. */
    isUnseen?: boolean
  },
  highFee: string | number = Infinity,
): boolean {
  if (lowestShown === undefined) return false
  const [total, lowest] = [toDecimal(totalNative), toDecimal(lowestShown)]
  if (isUnseen && total.gt(highFee) && total.gt(lowest.times(10))) return true
  return total.gt(lowest.gt(0) ? lowest.times(100) : highFee)
}

/**
 * Asks the user when one of the fees is far above the usual, or couldn't be compared with it. Each belongs to the
 * transaction in its place.
 */
export async function confirmHighFee({
  accountId,
  networkId,
  unsignedTxs,
  feeInfos,
  isWanted,
}: {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
  feeInfos: SendSelectedFeeInfo[]
  /** Whether whoever confirmed them still has them before them. */
  isWanted?: () => boolean
}): Promise<boolean> {
  const { serviceAccount, serviceNetwork, serviceSend } = backgroundApiProxy
  const [accountAddress, { highFee }] = await Promise.all([
    serviceAccount.getAccountAddressForApi({ accountId, networkId }),
    serviceNetwork.getVaultSettings({ networkId }),
  ])
  const doubts = await Promise.all(
    feeInfos.map(({ totalNative: feeAmount, feeInfo }, index) =>
      serviceSend.preCheckIsFeeInfoOverflow({
        networkId,
        accountAddress,
        feeAmount,
        feeTokenSymbol: feeInfo.common.nativeSymbol,
        encodedTx: unsignedTxs[index]?.encodedTx,
      }),
    ),
  )
  if (doubts.includes('high') || feeInfos.some((fee) => hasLeapt(fee, highFee))) {
    return showFeeInfoOverflowConfirm('high', isWanted)
  }
  return doubts.includes('unchecked') ? showFeeInfoOverflowConfirm('unchecked', isWanted) : true
}
