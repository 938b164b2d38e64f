import { KelvraInternalError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import type { BtcFreshAddress, BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'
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

/**
 * All that may be handed out later. The account is read together with its next address: a false one that was kept would
 * take the whole account away.
 */
export async function checkFreshAddresses({
  record,
  ...account
}: Pick<Parameters<typeof checkFreshAddress>[0], 'accountPath' | 'derive'> & {
  record: BtcFreshAddressRecord
}): Promise<void> {
  for (const kind of ['fresh', 'change'] as const) {
    for (const [index, item] of record[kind].unused.entries()) {
      checkFreshAddress({ kind, item, ...account })
      // Each takes some milliseconds, in which the screens stand still.
      if (index % 8 === 7) await wait(0)
    }
  }
}
