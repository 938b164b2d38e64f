/*
 * Prepares a watched account from a single address, with no key involved. The address is
 * validated, then looked up on the chain for its stake address, and both go to the base class
 * keyed by relative path, as describeAccount does for accounts with keys.
 */
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { InvalidAccount, InvalidAddress } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { ETranslations } from '@shared/locale/ETranslations'
import { KeyringWatchingBase } from '../../base/keyrings/KeyringWatchingBase'
import type { PreparedAccount, PrepareWatchingAccountsParams } from '../../base/types'
import { askCardano } from '../client/askCardano'
import { STAKE_PATH } from '../core/describeAccount'

export class KeyringWatching extends KeyringWatchingBase {
  /** Only what the chain has seen can be watched. */
  override async prepareAccounts(params: PrepareWatchingAccountsParams): Promise<PreparedAccount[]> {
    const { address } = params
    // Has to come before the request, because the address is put into its URL.
    if (!(await this.vault.validateAddress(address)).isValid) throw new InvalidAddress()
    const { backgroundApi, networkId } = this
    // A rejected request ends the preparation with InvalidAccount, so no account is made from an
    // address that couldn't be looked up.
    const [found] = await askCardano({ backgroundApi, networkId, urls: [`/addresses/${address}`] }).catch(
      () => {
        throw new InvalidAccount({ key: ETranslations.feedback_address_not_activated_message })
      },
    )
    const stakeAddress = isPlainObject(found) ? found.stake_address : undefined
    return this.basePrepareUtxoWatchingAccounts({
      ...params,
      addresses: {
        [buildUtxoAddressRelPath()]: address,
        // The first addresses, and some others, have none.
        ...(typeof stakeAddress === 'string' && { [STAKE_PATH]: stakeAddress }),
      },
    })
  }
}
