import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getWalletSafe } from './getWallet'

/** A device's standard wallet, of the kind that signs through QR codes or the other. */
export const buildParentWalletId = ({ dbDeviceId, isQr }: { dbDeviceId: string; isQr?: boolean }): string =>
  isQr
    ? accountHelpers.buildQrWalletId({ dbDeviceId, xfpHash: '' })
    : accountHelpers.buildHwWalletId({ dbDeviceId })

export const getParentWalletOfHiddenWallet = ({
  db,
  ...parent
}: {
  db: LocalDbReader
  dbDeviceId: string
  isQr?: boolean
}): RefilledWallet | undefined => getWalletSafe({ db, walletId: buildParentWalletId(parent) })

/** The name for the next hidden wallet under the same parent. */
export function fixHiddenWalletName({
  db,
  dbDeviceId,
  dbWalletId,
}: {
  db: LocalDbReader
  dbDeviceId: string
  dbWalletId: string
}): { parentWalletId?: string; hiddenWalletName?: string } {
  const isQr = accountHelpers.isQrWallet({ walletId: dbWalletId })
  const parentWallet = getParentWalletOfHiddenWallet({ db, dbDeviceId, isQr })
  if (!parentWallet) return {}
  return {
    parentWalletId: parentWallet.id,
    hiddenWalletName: accountHelpers.buildHiddenWalletName({ parentWallet }),
  }
}
