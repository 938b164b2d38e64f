import { WALLET_TYPE_HD, WALLET_TYPE_HW, WALLET_TYPE_QR } from '@shared/constants/walletTypes'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { DBWallet } from '@shared/types/dbWallet'
import { isHwOrQrWallet } from './walletKinds'

// Stored ids: never change their form. No wallet id may contain "--".

export const buildDeviceDbId = (): string => generateUUID()

export const buildHdWalletId = ({ nextHD }: { nextHD: number }): string => `${WALLET_TYPE_HD}-${nextHD}`

/** The id of a hidden wallet begins with that of its device's standard wallet. */
const joinWalletId = (...parts: (string | undefined)[]) => parts.filter(Boolean).join('-')

type HwWalletArguments = { dbDeviceId: string; passphraseState?: string }

export const buildHwWalletId = ({ dbDeviceId, passphraseState }: HwWalletArguments): string =>
  joinWalletId(WALLET_TYPE_HW, dbDeviceId, passphraseState)

export const buildQrWalletId = ({ dbDeviceId, xfpHash }: { dbDeviceId: string; xfpHash: string }): string =>
  joinWalletId(WALLET_TYPE_QR, dbDeviceId, xfpHash)

type HidingWallet = Pick<DBWallet, 'id' | 'type' | 'associatedDevice' | 'passphraseState'>

/** A wallet that its device opens only with a passphrase. */
export function isHwHiddenWallet({ wallet }: { wallet?: HidingWallet }): boolean {
  if (!wallet || !isHwOrQrWallet({ walletId: wallet.id })) return false
  const { id, type, associatedDevice, passphraseState } = wallet
  return Boolean(passphraseState) || Boolean(associatedDevice && id !== joinWalletId(type, associatedDevice))
}

export const buildHiddenWalletName = ({
  parentWallet,
}: {
  parentWallet: Pick<DBWallet, 'nextIds'>
}): string => `Hidden ${parentWallet.nextIds.hiddenWalletNum ?? 1}`
