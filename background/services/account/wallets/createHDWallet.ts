/*
 * Turns an encoded phrase into a stored wallet. The password comes first, because the hashes of
 * older wallets, the encryption and the storing all use it. The phrase is then validated, its hash
 * and xfp are built, and its status is written under that xfp. Only the encrypted form goes on to
 * createHDWalletWithRs, which looks for a wallet with the same hash.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CreatedWallet } from '@background/dbs/local/wallets/CreatedWallet'
import { ensureSensitiveTextEncoded } from '@secret/index'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import { encryptMnemonic } from './encryptMnemonic'
import { validateMnemonic } from './validateMnemonic'

export type HDWalletOptions = {
  name?: string
  avatarInfo?: WalletAvatarInfo
  isWalletBackedUp?: boolean
}

export async function createHDWallet({
  backgroundApi: { serviceAccount, servicePassword, serviceWalletStatus },
  mnemonic: encodedMnemonic,
  isNewPhrase,
  ...options
}: HDWalletOptions & {
  backgroundApi: BackgroundApi
  /** Encoded. */
  mnemonic: string
  /** It was made here just now. */
  isNewPhrase?: boolean
}): Promise<CreatedWallet> {
  // Stops a phrase in plain text before the user is asked for a password.
  ensureSensitiveTextEncoded(encodedMnemonic)
  const reason = EReasonForNeedPassword.CreateOrRemoveWallet
  const { password } = await servicePassword.promptPasswordVerify({ reason })
  const { mnemonic, mnemonicType } = await validateMnemonic(encodedMnemonic)
  // encryptMnemonic could handle this type, so the refusal has to be here, before a status is
  // written.
  if (mnemonicType === EMnemonicType.TON) throw new KelvraLocalError('TON mnemonic is not supported')
  // A wallet without a hash would not be found to have the same phrase.
  await serviceAccount.generateAllHdAndQrWalletsHashAndXfp({ password })
  const { hdWalletHashAndXfpBuilder } = await import('../metadata/hdWalletHashAndXfpBuilder')
  const { hash, xfp } = await hdWalletHashAndXfpBuilder({ realMnemonic: mnemonic })
  // Also takes the mark from one that comes back from elsewhere.
  await serviceWalletStatus.updateWalletStatus({ walletXfp: xfp, status: { isNewPhrase } })
  const rs = await encryptMnemonic({ mnemonic, mnemonicType, password })
  return serviceAccount.createHDWalletWithRs({ ...options, rs, password, walletHash: hash, walletXfp: xfp })
}
