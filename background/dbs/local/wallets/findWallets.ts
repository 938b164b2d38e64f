/*
 * Finds stored wallets by device or by seed. Both searches filter all wallet records and copy just
 * the matches.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBWallet } from '@shared/types/dbWallet'
import { copyRecord } from '../storage/copyRecord'
import type { LocalDbReader } from '../storage/LocalDatabase'

type Db = { db: LocalDbReader }

const findWallets = ({ db, isWanted }: Db & { isWanted: (wallet: DBWallet) => boolean }): DBWallet[] =>
  db.getAll({ store: 'Wallet' }).filter(isWanted).map(copyRecord)

export const getHwWalletsInSameDevice = ({
  db,
  associatedDevice,
  type = 'all',
  excludeMocked = false,
  excludeHwHidden = false,
}: Db & {
  associatedDevice: string
  type?: 'hw' | 'qr' | 'all'
  excludeMocked?: boolean
  excludeHwHidden?: boolean
}): DBWallet[] =>
  findWallets({
    db,
    // For 'all' the kind is judged by the wallet id, otherwise by the type field. The two
    // exclusions apply in either case.
    isWanted: (wallet) =>
      wallet.associatedDevice === associatedDevice &&
      !(excludeHwHidden && accountHelpers.isHwHiddenWallet({ wallet })) &&
      !(excludeMocked && wallet.isMocked) &&
      (type === 'all' ? accountHelpers.isHwOrQrWallet({ walletId: wallet.id }) : wallet.type === type),
  })

/** Wallets of one seed. Some of them may only know the short form of the fingerprint. */
export function getWalletsByXfp({ db, xfp }: Db & { xfp: string }): DBWallet[] {
  // Stops here because wallets without a fingerprint would otherwise match a missing one.
  if (!xfp) return []
  const isShort = (text: string) => !accountHelpers.isValidWalletXfp({ xfp: text })
  const shorten = (text: string) => accountHelpers.getShortXfp({ xfp: text })
  return findWallets({
    db,
    // Short forms are compared only if at least one side is short. Two full fingerprints must be
    // equal, even when they shorten to the same text.
    isWanted: ({ xfp: other = '' }) =>
      other === xfp || ((isShort(xfp) || isShort(other)) && shorten(other) === shorten(xfp)),
  })
}
