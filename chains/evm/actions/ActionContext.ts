import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { VaultBackground } from '../../base/types'
import type { EvmNativeTx } from '../decoder/parseToNativeTx'

/** What it takes to say in words what a transaction does. */
export type ActionContext = {
  tx: EvmNativeTx & { from: string; to: string }
  accountAddress: string
  network: ServerNetwork
  transferPayload?: TransferPayload
  /** Empty for the native coin. */
  getToken: (tokenIdOnNetwork: string) => Promise<TokenInfo | null>
  getNFT: (nft: {
    collectionAddress: string
    nftId: string
  }) => ReturnType<VaultBackground['serviceNFT']['getNFT']>
}
