import type { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import type { SignedTx } from '@shared/types/signedTx'
import type {
  HwAllNetworkAddressRequest,
  PrepareAccountsParams,
  PreparedAccount,
  PrepareHardwareAccountsParams,
} from './prepareAccounts'
import type { SignMessageParams, SignTransactionParams } from './signing'

/** Signs and prepares accounts for one kind of wallet. What a kind doesn't offer throws `NotImplemented`. */
export interface ChainKeyring {
  /** One account for each index; watching and imported wallets get one account. */
  prepareAccounts(params: PrepareAccountsParams): Promise<PreparedAccount[]>
  /** In the order of the indexes. Empty where the device doesn't show several addresses in one call. */
  batchGetAddresses(params: PrepareHardwareAccountsParams): Promise<{ path: string; address: string }[]>
  /** What to ask a device for that is asked for several chains at once. Nothing where it can't be. */
  buildHwAllNetworkPrepareAccountsParams(params: {
    template: string
    index: number
  }): Promise<HwAllNetworkAddressRequest | undefined>
  signTransaction(params: SignTransactionParams): Promise<SignedTx>
  /** One signature for each message. */
  signMessage(params: SignMessageParams): Promise<string[]>
  getPrivateKeys(params: { password: string; relPaths?: string[] }): Promise<Record<string, string>>
  exportAccountSecretKeys(params: {
    password: string
    keyType: ECoreApiExportedSecretKeyType
    relPaths?: string[]
  }): Promise<string>
}
