import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapProvider } from '@shared/enums/swap'
import { EParseTxComponentRole, EParseTxComponentType } from '@shared/enums/txDisplay'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplay } from '@shared/types/txDisplay'
import { readTxDisplay } from './readTxDisplay'

const readJson = (text: string): unknown => {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** What the wallet server makes of a message that isn't signed yet. Null when it can't tell. */
export async function parseMessage({
  backgroundApi: { callServer, serviceAccount },
  accountId,
  networkId,
  message,
  swapInfo,
  accountAddress,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  message: string
  swapInfo?: SwapTxInfo
  accountAddress?: string
}): Promise<{ display?: TxDisplay } | null> {
  try {
    const address = accountAddress || (await serviceAccount.getAccountAddressForApi({ accountId, networkId }))
    const request = { networkId, accountAddress: address, data: readJson(message) }
    const parsed = await callServer('parseSignature', request, { accountId })
    const display = readTxDisplay(parsed?.display)
    return parsed && { ...parsed, display: display && nameSwapReceiver({ display, swapInfo }) }
  } catch {
    return null
  }
}

/** The message of this provider names a contract of its own in the place of who receives the tokens. */
function nameSwapReceiver({ display, swapInfo }: { display: TxDisplay; swapInfo?: SwapTxInfo }): TxDisplay {
  if (swapInfo?.swapBuildResData.result.info.provider !== ESwapProvider.Swap1inchFusion) return display
  return {
    ...display,
    components: display.components.map((component) =>
      component.type === EParseTxComponentType.Address &&
      component.role === EParseTxComponentRole.SwapReceiver
        ? { ...component, address: swapInfo.receivingAddress, tags: [] }
        : component,
    ),
  }
}
