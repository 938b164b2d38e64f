/*
 * Picks the first known picture whose quoted name occurs in the old avatar; the quotes rule out
 * partial names.
 */
import { walletAvatars } from '@shared/constants/walletAvatars'
import type { V4DBWallet } from '@shared/types/v4Records'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'

/** Only pictures that this version has, too. */
export function readAvatar({ avatar }: V4DBWallet): WalletAvatarInfo | undefined {
  const img = walletAvatars.find((name) => avatar?.includes(`"${name}"`))
  return img && { img }
}
