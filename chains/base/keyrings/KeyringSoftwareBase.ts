import { decryptImportedCredential } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EDBAccountType } from '@shared/enums/accountRecordType'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraLocalError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SignedTx } from '@shared/types/signedTx'
import type { CoreApiAddress, CoreApiCredentials, CoreChainApi } from '../core/types'
import type {
  PreparedAccount,
  PrepareHdAccountsParams,
  PrepareImportedAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../types'
import type { VaultBase } from '../VaultBase'
import { KeyringBase } from './KeyringBase'

type KeysParams = { password: string; relPaths?: string[] }
type ExportParams = KeysParams & { keyType: ECoreApiExportedSecretKeyType }

/**
 * Keys that the app stores. They stay encrypted here: the chain's key code gets the credential with the password.
 */
export abstract class KeyringSoftwareBase<Vault extends VaultBase = VaultBase> extends KeyringBase<Vault> {
  override signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    return this.baseSignTransaction(params)
  }

  override signMessage(params: SignMessageParams): Promise<string[]> {
    return this.baseSignMessage(params)
  }

  override getPrivateKeys(params: KeysParams): Promise<Record<string, string>> {
    return this.baseGetPrivateKeys(params)
  }

  override exportAccountSecretKeys(params: ExportParams): Promise<string> {
    return this.baseExportAccountSecretKeys(params)
  }

  /** An HD account's key is in its wallet's credential, an imported account has one of its own. */
  async baseGetCredentialsInfo(): Promise<CoreApiCredentials> {
    const { localDb } = this.backgroundApi
    if (this.isKeyringHd()) return { hd: (await localDb.getCredential(this.walletId)).credential }
    if (this.isKeyringImported())
      return { imported: (await localDb.getCredential(this.accountId)).credential }
    return {}
  }

  async baseSignTransaction({
    unsignedTx,
    password,
    addressEncoding,
  }: SignTransactionParams & { addressEncoding?: EAddressEncodings }): Promise<SignedTx> {
    const coreApi = this.requireCoreApi()
    const signer = await this.getSigner()
    return coreApi.signTransaction({ ...signer, password, unsignedTx, addressEncoding })
  }

  async baseSignTransactionBtc({ unsignedTx, password, signOnly }: SignTransactionParams): Promise<SignedTx> {
    const coreApi = this.requireCoreApi()
    const keys = await this.getKeys()
    const context = await this.vault.prepareBtcSignExtraInfo({ unsignedTx })
    return coreApi.signTransaction({ ...keys, ...context, password, unsignedTx, signOnly })
  }

  async baseSignMessage({ messages, password }: SignMessageParams): Promise<string[]> {
    const coreApi = this.requireCoreApi()
    const signer = await this.getSigner()
    return Promise.all(
      messages.map((unsignedMsg) => coreApi.signMessage({ ...signer, password, unsignedMsg })),
    )
  }

  async baseSignMessageBtc({ messages, password }: SignMessageParams): Promise<string[]> {
    const coreApi = this.requireCoreApi()
    const keys = await this.getKeys()
    return Promise.all(
      messages.map(async (unsignedMsg) => {
        const context = await this.vault.prepareBtcSignExtraInfo({ unsignedMessage: unsignedMsg })
        return coreApi.signMessage({ ...keys, ...context, password, unsignedMsg })
      }),
    )
  }

  async baseGetPrivateKeys(params: KeysParams): Promise<Record<string, string>> {
    const coreApi = this.requireCoreApi()
    return coreApi.getPrivateKeys({ ...(await this.getSigner()), ...params })
  }

  async baseExportAccountSecretKeys(params: ExportParams): Promise<string> {
    const coreApi = this.requireCoreApi()
    const [signer, addressEncoding] = await Promise.all([this.getSigner(), this.vault.getAddressEncoding()])
    return coreApi.getExportedSecretKey({ ...signer, ...params, addressEncoding })
  }

  async basePrepareAccountsHd(params: PrepareHdAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: ({ usedIndexes }) => this.getAddressesFromHd({ ...params, indexes: usedIndexes }),
    })
  }

  async basePrepareAccountsHdUtxo(params: PrepareHdAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareHdUtxoAccounts(params, {
      buildAddressesInfo: ({ usedIndexes }) => this.getAddressesFromHd({ ...params, indexes: usedIndexes }),
    })
  }

  /** With `onlyAvailableOnCertainNetworks` the key has another address, and is another account, on each network. */
  async basePrepareAccountsImported(
    params: PrepareImportedAccountsParams,
    options: {
      onlyAvailableOnCertainNetworks?: boolean
      accountType?: EDBAccountType
      impl?: string
      coinType?: string
    } = {},
  ): Promise<PreparedAccount[]> {
    const { name = '', networks, createAtNetwork, deriveInfo } = params
    const { address, addresses = {}, publicKey } = await this.getAddressFromImported(params)
    const settings = await this.getVaultSettings()
    const coinType = options.coinType ?? deriveInfo?.coinType ?? settings.coinTypeDefault
    const isBound = options.onlyAvailableOnCertainNetworks
    const networkAddress = isBound ? addresses[createAtNetwork] : undefined
    if (isBound && !networkAddress) {
      throw new KelvraLocalError(`imported account address is empty of network: ${createAtNetwork}`)
    }
    return [
      {
        id: accountHelpers.buildImportedAccountId({
          coinType,
          pub: publicKey,
          addressEncoding: deriveInfo?.addressEncoding,
          address: networkAddress,
        }),
        name,
        type: options.accountType ?? settings.accountType,
        path: '',
        coinType,
        impl: options.impl ?? settings.impl,
        networks: isBound ? networks : undefined,
        createAtNetwork,
        pub: publicKey,
        address,
        addresses,
      },
    ]
  }

  async basePrepareAccountsImportedUtxo(params: PrepareImportedAccountsParams): Promise<PreparedAccount[]> {
    const { name = '', createAtNetwork, deriveInfo } = params
    const info = await this.getAddressFromImported(params)
    const { address, addresses, publicKey, xpub, xpubSegwit, relPath, path = '' } = info
    if (xpub === undefined || !addresses) throw new KelvraLocalError('xpub or addresses is undefined')
    const { coinTypeDefault: coinType, accountType: type, impl } = await this.getVaultSettings()
    return [
      {
        id: accountHelpers.buildImportedAccountId({
          coinType,
          pub: publicKey,
          xpub,
          addressEncoding: deriveInfo?.addressEncoding,
        }),
        name,
        type,
        path,
        relPath,
        coinType,
        impl,
        createAtNetwork,
        pub: publicKey,
        xpub,
        xpubSegwit,
        address,
        addresses,
      },
    ]
  }

  /** All in one call, which derives the path above them once. */
  private async getAddressesFromHd({
    indexes,
    password,
    deriveInfo: { template, addressEncoding },
  }: PrepareHdAccountsParams): Promise<CoreApiAddress[]> {
    const { accountCreatePerf } = defaultLogger.account
    const coreApi = this.requireCoreApi()
    accountCreatePerf.getCredentialsInfo()
    const { credentials, networkInfo } = await this.getKeys()
    const hdCredential = checkIsDefined(credentials.hd)
    accountCreatePerf.getAddressesFromHd()
    const { addresses } = await coreApi.getAddressesFromHd({
      networkInfo,
      template,
      hdCredential,
      password,
      indexes,
      addressEncoding,
    })
    accountCreatePerf.getAddressesFromHdDone()
    return addresses
  }

  private async getAddressFromImported({
    importedCredential: credential,
    password,
    deriveInfo,
  }: PrepareImportedAccountsParams): Promise<CoreApiAddress> {
    const coreApi = this.requireCoreApi()
    const { privateKey } = await decryptImportedCredential({ credential, password })
    return coreApi.getAddressFromPrivate({
      networkInfo: await this.getCoreApiNetworkInfo(),
      privateKeyRaw: privateKey,
      addressEncoding: deriveInfo?.addressEncoding,
    })
  }

  private async getKeys() {
    const [credentials, networkInfo] = await Promise.all([
      this.baseGetCredentialsInfo(),
      this.getCoreApiNetworkInfo(),
    ])
    return { credentials, networkInfo }
  }

  private async getSigner() {
    const [account, keys] = await Promise.all([this.vault.getAccount(), this.getKeys()])
    return { ...keys, account }
  }

  private requireCoreApi(): CoreChainApi {
    if (!this.coreApi) throw new KelvraLocalError('coreApi is not defined')
    return this.coreApi
  }
}
