import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { showFeeInfoOverflowConfirm } from './showFeeInfoOverflowConfirm'

/** No network's fee rises that far while somebody reads. A node that names false ones calls them usual, too. */
const hasLeapt = ({ totalNative, firstShown = '0' }: SendSelectedFeeInfo): boolean =>
  toDecimal(firstShown).gt(0) && toDecimal(totalNative).gt(toDecimal(firstShown).times(100))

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
  const { serviceAccount, serviceSend } = backgroundApiProxy
  const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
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
  if (doubts.includes('high') || feeInfos.some(hasLeapt)) return showFeeInfoOverflowConfirm('high', isWanted)
  return doubts.includes('unchecked') ? showFeeInfoOverflowConfirm('unchecked', isWanted) : true
}
