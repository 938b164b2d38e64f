import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraInternalError, NotImplemented } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'
import type { SignedTx } from '@shared/types/signedTx'
import type { CoreApiNetworkInfo, CoreChainApi } from '../core/types'
import type {
  HwAllNetworkAddressRequest,
  PrepareAccountsParams,
  PreparedAccount,
  PrepareHardwareAccountsParams,
  PrepareIndexedAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../types'
import type { VaultBase } from '../VaultBase'
import { VaultContext } from '../VaultContext'
import type { BuildAddressesInfo } from './AddressInfo'
import { EVaultKeyringTypes } from './EVaultKeyringTypes'

/**
 * Prepares accounts and signs for one kind of wallet, and knows where its keys are. What a kind doesn't offer throws
 * `NotImplemented`.
 */
export abstract class KeyringBase<Vault extends VaultBase = VaultBase> extends VaultContext {
  readonly vault: Vault
  abstract readonly keyringType: EVaultKeyringTypes
  /** The chain's key code, where the keyring needs it. */
  readonly coreApi: CoreChainApi | undefined = undefined

  constructor(vault: Vault) {
    super(vault)
    this.vault = vault
  }

  isKeyringHd(): boolean {
    return this.keyringType === EVaultKeyringTypes.hd
  }

  isKeyringImported(): boolean {
    return this.keyringType === EVaultKeyringTypes.imported
  }

  /** One account for each index; watching and imported wallets get one account. */
  async prepareAccounts(_params: PrepareAccountsParams): Promise<PreparedAccount[]> {
    throw new NotImplemented()
  }

  /** In the order of the indexes. Empty where the device doesn't show several addresses in one call. */
  async batchGetAddresses(
    _params: PrepareHardwareAccountsParams,
  ): Promise<{ path: string; address: string }[]> {
    return []
  }

  /** What to ask a device for that is asked for several chains at once. Nothing where it can't be. */
  async buildHwAllNetworkPrepareAccountsParams(_params: {
    template: string
    index: number
    addressEncoding?: EAddressEncodings
  }): Promise<HwAllNetworkAddressRequest | undefined> {
    return undefined
  }

  async signTransaction(_params: SignTransactionParams): Promise<SignedTx> {
    throw new NotImplemented()
  }

  /** One signature for each message. */
  async signMessage(_params: SignMessageParams): Promise<string[]> {
    throw new NotImplemented()
  }

  async getPrivateKeys(_params: { password: string; relPaths?: string[] }): Promise<Record<string, string>> {
    throw new NotImplemented()
  }

  async exportAccountSecretKeys(_params: {
    password: string
    keyType: ECoreApiExportedSecretKeyType
    relPaths?: string[]
  }): Promise<string> {
    throw new NotImplemented()
  }

  async getCoreApiNetworkInfo(): Promise<CoreApiNetworkInfo> {
    const [network, { addressPrefix, curve }, chainId] = await Promise.all([
      this.getNetwork(),
      this.getNetworkInfo(),
      // From the id that everybody goes by: a record of the server's may name another chain, and get signed for it.
      this.getNetworkChainId(),
    ])
    return {
      networkChainCode: network.code,
      chainId,
      networkId: this.networkId,
      networkImpl: network.impl,
      isTestnet: network.isTestnet,
      addressPrefix,
      curve,
    }
  }

  basePrepareHdNormalAccounts(
    params: PrepareIndexedAccountsParams,
    options: { buildAddressesInfo: BuildAddressesInfo },
  ): Promise<PreparedAccount[]> {
    return this.prepareIndexedAccounts({ ...params, ...options, isUtxo: false })
  }

  /** The ids of these accounts end with the account's own path, above its addresses. */
  basePrepareHdUtxoAccounts(
    params: PrepareIndexedAccountsParams,
    options: { buildAddressesInfo: BuildAddressesInfo },
  ): Promise<PreparedAccount[]> {
    return this.prepareIndexedAccounts({ ...params, ...options, isUtxo: true })
  }

  private async prepareIndexedAccounts({
    indexes,
    names = [],
    deriveInfo: { template, coinType, idSuffix, namePrefix = '' },
    buildAddressesInfo,
    isUtxo,
  }: PrepareIndexedAccountsParams & {
    buildAddressesInfo: BuildAddressesInfo
    isUtxo: boolean
  }): Promise<PreparedAccount[]> {
    const { networkId, walletId, vault } = this
    const usedIndexes = [...new Set(indexes)]
    const infos = usedIndexes.length > 0 ? await buildAddressesInfo({ usedIndexes }) : []
    if (infos.length !== usedIndexes.length) throw new KelvraInternalError('Unable to get address')
    const [{ impl, accountType }, networkInfo] = await Promise.all([
      this.getVaultSettings(),
      this.getNetworkInfo(),
    ])
    return Promise.all(
      infos.map(async ({ __hwExtraInfo__, publicKey, addresses = {}, ...info }, position) => {
        const index = usedIndexes[position] ?? 0
        const path = info.path ?? accountHelpers.buildPathFromTemplate({ template, index })
        const account: DBAccount = {
          ...info,
          id: accountHelpers.buildHDAccountId({ walletId, networkImpl: impl, path, idSuffix, isUtxo }),
          name: names[indexes.indexOf(index)] || `${namePrefix} #${index + 1}`.trim(),
          type: accountType,
          path,
          template,
          pathIndex: index,
          indexedAccountId: accountHelpers.buildIndexedAccountId({ walletId, index }),
          coinType,
          impl,
          pub: publicKey,
          addresses,
        }
        const addressDetail = await vault.buildAccountAddressDetail({ networkId, account, networkInfo })
        return { ...account, addressDetail, displayAddress: addressDetail.displayAddress, __hwExtraInfo__ }
      }),
    )
  }
}
