import { accountHelpers } from '@shared/accounts/accountHelpers'
import { InvalidAddress } from '@shared/errors'
import type { PreparedAccount, PrepareWatchingAccountsParams } from '../types'
import type { VaultBase } from '../VaultBase'
import { EVaultKeyringTypes } from './EVaultKeyringTypes'
import { KeyringBase } from './KeyringBase'

/** Accounts without keys: there is only an address to look at, or an extended public key. */
export class KeyringWatchingBase<Vault extends VaultBase = VaultBase> extends KeyringBase<Vault> {
  override readonly keyringType = EVaultKeyringTypes.watching

  override prepareAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareSimpleWatchingAccounts(params)
  }

  async basePrepareSimpleWatchingAccounts(
    params: PrepareWatchingAccountsParams,
    { onlyAvailableOnCertainNetworks }: { onlyAvailableOnCertainNetworks?: boolean } = {},
  ): Promise<PreparedAccount[]> {
    const { isValid, normalizedAddress: address } = await this.vault.validateAddress(params.address)
    if (!isValid || !address) throw new InvalidAddress()
    return this.buildAccount({
      ...params,
      address,
      networks: onlyAvailableOnCertainNetworks ? params.networks : undefined,
    })
  }

  /** With an extended public key, `addresses` holds the first address under "0/0". */
  async basePrepareUtxoWatchingAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    const isXpub = !params.xpub && (await this.vault.validateXpub(params.address)).isValid
    const xpub = isXpub ? params.address : params.xpub
    const address =
      params.addresses?.[accountHelpers.buildUtxoAddressRelPath()] ?? (isXpub ? '' : params.address)
    return this.buildAccount({ ...params, xpub, address, networks: undefined })
  }

  private async buildAccount({
    address,
    addresses = {},
    pub = '',
    xpub,
    name = '',
    networks,
    createAtNetwork,
    deriveInfo,
    isUrlAccount,
  }: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    const { accountType: type, impl, coinTypeDefault } = await this.getVaultSettings()
    const coinType = deriveInfo?.coinType ?? coinTypeDefault
    const addressEncoding = deriveInfo?.addressEncoding
    return [
      {
        id: accountHelpers.buildWatchingAccountId({ coinType, address, xpub, addressEncoding, isUrlAccount }),
        name,
        type,
        path: '',
        coinType,
        impl,
        networks,
        createAtNetwork,
        pub,
        xpub,
        address,
        addresses,
      },
    ]
  }
}
