import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  convertAddressToSignatureConfirmAddress,
  convertDecodedTxActionsToSignatureConfirmTxDisplayComponents,
  convertNetworkToSignatureConfirmNetwork,
} from '@chains/display'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ESwapProvider } from '@shared/enums/swap'
import { EParseTxComponentRole, EParseTxComponentType } from '@shared/enums/txDisplay'
import { readFields } from '@shared/helpers/readFields'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplay, TxDisplayComponent } from '@shared/types/txDisplay'
import { checkNamesPayments } from './checkNamesPayments'
import { correctTimes } from './correctTimes'
import { preferOwn } from './preferOwn'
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
    const read = readTxDisplay(parsed?.display)
    const told = read && correctTimes(read, (time) => checkGivesContract(request.data, time))
    const display = told && (await correctPermits({ told, address, ...request }))
    return parsed && { ...parsed, display: display && nameSwapReceiver({ display, swapInfo }) }
  } catch {
    return null
  }
}

const hasNumber = (data: unknown, number: number): boolean =>
  typeof data === 'object' && data !== null
    ? Object.values(data).some((part) => hasNumber(part, number))
    : Number(data) === number

function checkGivesContract(data: unknown, time: number): boolean {
  const { domain, message } = readFields(data)
  return Number(readFields(domain).verifyingContract) > 0 && hasNumber(message, time)
}

/** All that is left of a false display: the message itself stands beneath. */
const nameSigner = ({ networkId, address }: { networkId: string; address: string }): TxDisplayComponent[] => [
  convertNetworkToSignatureConfirmNetwork({ networkId }),
  convertAddressToSignatureConfirmAddress({ address }),
]

/** What is told of who may take from then on, what and how much, as the message itself says it. */
async function correctPermits({
  told,
  networkId,
  address,
  data,
}: {
  told: TxDisplay
  networkId: string
  address: string
  data: unknown
}): Promise<TxDisplay> {
  const actions = await describePermits({ networkId, owner: address, data })
  const isRead = actions?.length !== 0
  if (!actions || (isRead && !checkNamesPayments(told, { actions, owner: address, networkId }))) {
    return { ...told, title: '', components: nameSigner({ networkId, address }) }
  }
  const decodedTx = { actions, networkId, owner: address }
  const unsignedTx = { encodedTx: data }
  const own = convertDecodedTxActionsToSignatureConfirmTxDisplayComponents({ decodedTx, unsignedTx })
  return preferOwn({ told, own, decodedTx, unsignedTx, isRead })
}

/** Nothing where one is of a token that nobody knows. */
async function describePermits({
  networkId,
  owner,
  data,
}: {
  networkId: string
  owner: string
  data: unknown
}): Promise<DecodedTxAction[] | undefined> {
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const actions: DecodedTxAction[] = []
  for (const { token: to, spender, units, isInfinite: isInfiniteAmount } of readPermits(data)) {
    const token = await vault.getToken(to)
    if (!token) return undefined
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
  return actions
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
