/*
 * Prepares accounts that can be watched but not signed for, from an extended public key or a plain
 * address. The vault's check of the input decides which: a valid extended key has its first
 * address derived locally, and other input goes to the simple preparation.
 */
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { KeyringWatchingBase } from '../../base/keyrings/KeyringWatchingBase'
import type { PreparedAccount, PrepareWatchingAccountsParams } from '../../base/types'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { getAddressFromXpub } from '../sdk/getAddressFromXpub'

export class KeyringWatching extends KeyringWatchingBase {
  /** An extended public key has no address of its own: the account is known by its first one. */
  override async prepareAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    // The address field may itself hold an extended key, so it is tested when no xpub is given.
    const xpub = params.xpub ?? params.address
    if (!(await this.vault.validateXpub(xpub)).isValid) return this.basePrepareSimpleWatchingAccounts(params)
    const relPath = buildUtxoAddressRelPath()
    const { addresses, publicKeys, xpubSegwit } = getAddressFromXpub({
      network: getBtcForkNetwork(await this.getNetworkImpl()),
      xpub,
      relativePaths: [relPath],
      addressEncoding: params.deriveInfo?.addressEncoding,
    })
    const pub = publicKeys[relPath]
    const accounts = await this.basePrepareUtxoWatchingAccounts({ ...params, xpub, addresses, pub })
    // Added after the base method has built the accounts, so these two values replace fields of
    // the same name.
    return accounts.map((account) => ({ ...account, relPath, xpubSegwit }))
  }
}
