import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  convertAddressToSignatureConfirmAddress,
  convertNetworkToSignatureConfirmNetwork,
} from '@chains/display'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ESwapProvider } from '@shared/enums/swap'
import { EParseTxComponentRole, EParseTxComponentType } from '@shared/enums/txDisplay'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplay, TxDisplayComponent } from '@shared/types/txDisplay'
import { checkNamesPayments } from './checkNamesPayments'
import { readPermits } from './readPermits'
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
    const told = readTxDisplay(parsed?.display)
    const isTrue = !told || (await checkNamesPermits({ display: told, owner: address, ...request }))
    const display = isTrue ? told : { ...told, title: '', components: nameSigner({ networkId, address }) }
    return parsed && { ...parsed, display: display && nameSwapReceiver({ display, swapInfo }) }
  } catch {
    return null
  }
}

/** All that is left of a false display: the message itself stands beneath. */
const nameSigner = ({ networkId, address }: { networkId: string; address: string }): TxDisplayComponent[] => [
  convertNetworkToSignatureConfirmNetwork({ networkId }),
  convertAddressToSignatureConfirmAddress({ address }),
]

/** Whether a display tells of what is signed who may take from then on, what and how much. */
async function checkNamesPermits({
  display,
  networkId,
  owner,
  data,
}: {
  display: TxDisplay
  networkId: string
  owner: string
  data: unknown
}): Promise<boolean> {
  const permits = readPermits(data)
  if (permits.length === 0) return true
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const actions: DecodedTxAction[] = []
  for (const { token: to, spender, units, isInfinite: isInfiniteAmount } of permits) {
    const token = await vault.getToken(to)
    if (!token) return false
    const { name, symbol, decimals } = token
    const amount = writeAmount({ units, decimals })
    const tokenApprove = {
      from: owner,
      to,
      spender,
      amount,
      isInfiniteAmount,
      name,
      symbol,
      decimals,
      icon: '',
    }
    const type = EDecodedTxActionType.TOKEN_APPROVE
    actions.push({ type, tokenApprove: { ...tokenApprove, tokenIdOnNetwork: to } })
  }
  return checkNamesPayments(display, { actions, owner })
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
