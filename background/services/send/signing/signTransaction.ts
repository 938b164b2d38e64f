/*
 * Gets a password or device parameters from the user and has the account's vault sign with them.
 * Asking is a step of its own so that `signAndPay` can do it early, prepare the transaction
 * afterwards and hand the signer over.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'

export type Signer = { password: string; deviceParams?: DeviceParams }

/** Asks for the password or for the device, which may take the user any time. */
export const askForSigner = ({
  backgroundApi: { servicePassword },
  accountId,
  mayPayAnybody = false,
  isWanted,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  mayPayAnybody?: boolean
  isWanted?: () => boolean
}): Promise<Signer> =>
  servicePassword.promptPasswordVerifyByAccount({
    accountId,
    isWanted,
    reason: mayPayAnybody ? EReasonForNeedPassword.PayAnybody : EReasonForNeedPassword.CreateTransaction,
  })

/** An account in an outside wallet has that one sign and send. */
export async function signTransaction({
  backgroundApi,
  accountId,
  networkId,
  unsignedTx,
  signOnly,
  signer,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
  signOnly?: boolean
  /** Missing: the user is asked first. */
  signer?: Signer
}): Promise<SignedTx> {
  const { serviceHardwareUI } = backgroundApi
  const vault = await vaultFactory.getVault({ accountId, networkId })
  // Asked from here, the prompt gets no `isWanted`, and its reason is `CreateTransaction`, since
  // `mayPayAnybody` falls back to false.
  const { password, deviceParams } = signer ?? (await askForSigner({ backgroundApi, accountId }))
  const signedTx = await serviceHardwareUI.withHardwareProcessing(
    () => vault.signTransaction({ unsignedTx, password, deviceParams, signOnly }),
    { deviceParams, debugMethodName: 'serviceSend.signTransaction' },
  )
  const { swapInfo, stakingInfo, disableMev, uuid } = unsignedTx
  // These four come after the spread, so the values of the unsigned transaction win over fields of
  // the same name in the vault's result, even where they are undefined.
  return { ...signedTx, swapInfo, stakingInfo, disableMev, uuid }
}
