import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EActionType, withToast } from '@kit/views/Perp/withToast'

type LeverageChange = {
  /** The account that the user saw. */
  accountAddress: string
  assetId: number
  isCross: boolean
  leverage: number
}

/** The exchange takes the leverage and the margin mode only together. Tells whether it took them. */
export async function changeLeverage({
  accountAddress,
  assetId,
  ...change
}: LeverageChange): Promise<boolean> {
  try {
    await withToast({
      actionType: EActionType.UPDATE_LEVERAGE,
      asyncFn: () =>
        backgroundApiProxy.serviceHyperliquidExchange.updateLeverage(
          { asset: assetId, ...change },
          { accountAddress },
        ),
    })
    return true
  } catch {
    return false
  }
}
