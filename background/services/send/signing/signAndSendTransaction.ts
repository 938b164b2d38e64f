import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { signAndRecord } from './signAndRecord'

/** One transaction by itself, as the steps of a swap are sent. */
export async function signAndSendTransaction(step: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
  signOnly?: boolean
  rawTxType?: string
  tronResourceRentalInfo?: TronResourceRentalInfo
  /** Whether whoever confirmed it still has it before them. */
  isWanted?: () => boolean
}): Promise<SignedTx> {
  return (await signAndRecord({ ...step, builtAt: step.unsignedTx.swapInfo?.builtAt })).signedTx
}
