import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { signAndRecord } from '../signing/signAndRecord'

export type BatchSend = {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
  signOnly?: boolean
  /** The dapp that asked. */
  sourceInfo?: DappSourceInfo
  /** Each belongs to the transaction in its place. */
  feeInfos?: SendSelectedFeeInfo[]
  replaceTxInfo?: ReplaceTxInfo
  transferPayload?: TransferPayload
  /** By uuid. It grows with each transaction that went out, so that a second call goes on after them. */
  successfullySentTxs?: string[]
  tronResourceRentalInfo?: TronResourceRentalInfo
  /** When the user confirmed it. Missing: now. */
  begunAt?: number
  /** Whether whoever confirmed it still has it before them. */
  isWanted?: () => boolean
}

type Context = { backgroundApi: BackgroundApi }

/** The steps of one send, one after another. Of several, only a swap or an earn order is told of. */
export async function batchSignAndSendTransaction({
  unsignedTxs,
  feeInfos,
  successfullySentTxs,
  begunAt = Date.now(),
  ...send
}: BatchSend & Context): Promise<SendTxResult[]> {
  const results: SendTxResult[] = []
  // Without the swap, nobody wants its approval.
  const builtAt = unsignedTxs.find(({ swapInfo }) => swapInfo)?.swapInfo?.builtAt
  for (const [index, unsignedTx] of unsignedTxs.entries()) {
    const { uuid, swapInfo, stakingInfo } = unsignedTx
    if (uuid && successfullySentTxs?.includes(uuid)) continue
    const isBeforeAnswer = index < unsignedTxs.length - 1
    const step = { ...send, begunAt, builtAt, unsignedTx, feeInfo: feeInfos?.[index], isBeforeAnswer }
    const { isSent, ...result } = await signAndRecord(step)
    if (isSent && uuid) successfullySentTxs?.push(uuid)
    if (unsignedTxs.length === 1 || swapInfo || stakingInfo) results.push(result)
  }
  return results
}
