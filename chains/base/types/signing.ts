import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'

/** Software wallets sign with the password, hardware wallets with their device. */
type Signer = { password: string; deviceParams?: DeviceParams }

export type SignTransactionParams = Signer & {
  unsignedTx: UnsignedTx
  /** Nothing will be sent. */
  signOnly?: boolean
}

export type SignMessageParams = Signer & {
  messages: UnsignedMessage[]
  chainExtraParams?: Record<string, unknown>
}

export type BroadcastTransactionParams = {
  accountId: string
  networkId: string
  accountAddress: string
  signedTx: SignedTx
  signature?: string
  rawTxType?: string
  tronResourceRentalInfo?: TronResourceRentalInfo
}

/** To the node that the user gave. */
export type SendToNodeParams = { rpc: string; signedTx: SignedTx }

export type VerifyMessageParams = { message: string; address: string; signature: string; format?: string }
