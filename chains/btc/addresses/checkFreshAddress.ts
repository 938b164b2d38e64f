import { KelvraInternalError } from '@shared/errors'
import type { BtcFreshAddress } from '@shared/types/btcFreshAddress'
import { readAddressPath } from './readAddressPath'

type Kind = 'fresh' | 'change'

const kinds = { fresh: { branch: '0', title: 'Receive' }, change: { branch: '1', title: 'Change' } }

/**
 * The address of an entry that a server made. Coins that go to an address of somebody else are lost, so it counts only
 * if the account's own key leads there.
 */
export function checkFreshAddress({
  kind,
  item: { name, address, path },
  accountPath,
  derive,
}: {
  kind: Kind
  item: BtcFreshAddress
  accountPath: string
  derive: (relPath: string) => string
}): string {
  const { branch, title } = kinds[kind]
  const derived = derive(readAddressPath({ path, accountPath, branch }))
  if (address && address !== derived) {
    throw new KelvraInternalError(`${title} address mismatch, please contact support.`)
  }
  if (name !== derived) {
    throw new KelvraInternalError(`${title} address name mismatch, please contact support.`)
  }
  return derived
}
