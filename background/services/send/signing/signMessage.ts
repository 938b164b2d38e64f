import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SignMessageParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

/** Gives the signature. Dapps and screens may hand over anything. */
export async function signMessage({
  backgroundApi: { serviceDApp, serviceHardwareUI, servicePassword },
  accountId,
  networkId,
  unsignedMessage,
  chainExtraParams,
  reason = EReasonForNeedPassword.CreateTransaction,
  sourceInfo,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedMessage?: UnsignedMessage
  chainExtraParams?: SignMessageParams['chainExtraParams']
  reason?: EReasonForNeedPassword
  /** The dapp that asked. */
  sourceInfo?: DappSourceInfo
}): Promise<string> {
  if (!unsignedMessage?.type || typeof unsignedMessage.message !== 'string') {
    throw new KelvraLocalError('Invalid unsigned message')
  }
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const { password, deviceParams } = await servicePassword.promptPasswordVerifyByAccount({
    accountId,
    reason,
  })
  if (sourceInfo) serviceDApp.checkIsAwaited(sourceInfo)
  const [signature] = await serviceHardwareUI.withHardwareProcessing(
    () =>
      vault.keyring.signMessage({ messages: [unsignedMessage], password, deviceParams, chainExtraParams }),
    { deviceParams, debugMethodName: 'serviceSend.signMessage' },
  )
  if (!signature) throw new KelvraLocalError('The message was not signed')
  return signature
}
