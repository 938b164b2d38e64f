import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** Asks for the password or for the device. An account in an outside wallet has that one sign and send. */
export async function signTransaction({
  backgroundApi: { serviceHardwareUI, servicePassword },
  accountId,
  networkId,
  unsignedTx,
  signOnly,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
  signOnly?: boolean
}): Promise<SignedTx> {
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const { password, deviceParams } = await servicePassword.promptPasswordVerifyByAccount({
    accountId,
    reason: EReasonForNeedPassword.CreateTransaction,
  })
  const signedTx = await serviceHardwareUI.withHardwareProcessing(
    () => vault.signTransaction({ unsignedTx, password, deviceParams, signOnly }),
    { deviceParams, debugMethodName: 'serviceSend.signTransaction' },
  )
  const { swapInfo, stakingInfo, disableMev, uuid } = unsignedTx
  return { ...signedTx, swapInfo, stakingInfo, disableMev, uuid }
}
