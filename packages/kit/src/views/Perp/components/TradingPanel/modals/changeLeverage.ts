import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { withToast, type EActionType } from '@kit/views/Perp/withToast'

type LeverageChange = {
  actionType: EActionType.UPDATE_LEVERAGE | EActionType.UPDATE_MARGIN_MODE
  /** The account that the user saw. */
  accountAddress: string
  assetId: number
  isCross: boolean
  leverage: number
}

/** The exchange takes the leverage and the margin mode only together. Tells whether it took them. */
export async function changeLeverage({
  actionType,
  accountAddress,
  assetId,
  ...change
}: LeverageChange): Promise<boolean> {
  try {
    await withToast({
      actionType,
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
