import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { SignMessageParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { ExplainedReason } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import { appResetState } from '@shared/storage/appResetState'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { rememberPermits } from '../../approval/rememberPermits'
import { refuseUnanswered } from '../../network/customNetworks/refuseUnanswered'

const typedDataTypes: readonly string[] = [EMessageTypesEth.TYPED_DATA_V3, EMessageTypesEth.TYPED_DATA_V4]

/** Gives the signature. Dapps and screens may hand over anything. */
export async function signMessage({
  backgroundApi,
  accountId,
  networkId,
  unsignedMessage,
  chainExtraParams,
  sourceInfo,
  reason,
  isWanted,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedMessage?: UnsignedMessage
  chainExtraParams?: SignMessageParams['chainExtraParams']
  reason?: ExplainedReason
  /** Whether whoever confirmed it still has it before them. */
  isWanted?: () => boolean
  /** The dapp that asked. */
  sourceInfo?: DappSourceInfo
}): Promise<string> {
  if (!unsignedMessage?.type || typeof unsignedMessage.message !== 'string') {
    throw new KelvraLocalError('Invalid unsigned message')
  }
  const isTypedData = typedDataTypes.includes(unsignedMessage.type)
  // It may spend tokens on a network on which nobody could see it.
  if (sourceInfo && isTypedData) await refuseUnanswered({ backgroundApi, networkId })
  const { serviceDApp, serviceHardwareUI, servicePassword } = backgroundApi
  const vault = await vaultFactory.getVault({ accountId, networkId })
  // Typed data may be an order, and whoever fills one at a bad price gets what it pays.
  const mayPayAnybody = Boolean(sourceInfo) || isTypedData
  const { CreateTransaction, PayAnybody } = EReasonForNeedPassword
  const { password, deviceParams } = await servicePassword.promptPasswordVerifyByAccount({
    accountId,
    reason: reason ?? (mayPayAnybody ? PayAnybody : CreateTransaction),
    isWanted,
  })
  if (sourceInfo) serviceDApp.checkIsAwaited(sourceInfo)
  const [signature] = await serviceHardwareUI.withHardwareProcessing(
    () =>
      vault.keyring.signMessage({ messages: [unsignedMessage], password, deviceParams, chainExtraParams }),
    { deviceParams, debugMethodName: 'serviceSend.signMessage' },
  )
  if (!signature) throw new KelvraLocalError('The message was not signed')
  // Another tab may have taken the wallets while a device asked: there the same would be signed once more.
  appResetState.checkNotInResetting()
  if (sourceInfo) {
    await noteForSite({ backgroundApi, accountId, networkId, unsignedMessage, sourceInfo })
  }
  return signature
}

/** In the user's record, and for the server, which looks for sites that have harmful data signed. */
async function noteForSite({
  backgroundApi,
  unsignedMessage: { type, message },
  sourceInfo,
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedMessage: UnsignedMessage
  sourceInfo: DappSourceInfo
}): Promise<void> {
  const { serviceDiscovery, serviceSignature } = backgroundApi
  // A mere text that is written alike lets nobody move anything.
  if (typedDataTypes.includes(type)) {
    const { origin } = sourceInfo
    void serviceDiscovery.postSignTypedDataMessage({ ...account, origin, typedData: message })
    await runAndLogFailure('Permits could not be remembered', () =>
      rememberPermits({ ...account, backgroundApi, message }),
    )
  }
  await runAndLogFailure('A signature could not be recorded', () =>
    serviceSignature.addSignMessageFromDapp({ ...account, sourceInfo, message }),
  )
}
