/*
 * Describes where change goes, with the key paths that belong to that address.
 */
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ChangeAddressAda } from '../transactions/encodedTx'
import { AddressType } from './writeAddress'

/** What is left returns to the account's first address. */
export function getChangeAddress({
  path: accountPath,
  address,
}: Pick<DBAccount, 'path' | 'address'>): ChangeAddressAda {
  const path = `${accountPath}/${buildUtxoAddressRelPath()}`
  // The slice drops the last three characters, so a path ending in `0/0` ends in `2/0` for
  // staking.
  return {
    address,
    addressParameters: { path, addressType: AddressType.Base, stakingPath: `${path.slice(0, -3)}2/0` },
  }
}
