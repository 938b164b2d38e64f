import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encryptStringAsync } from '@secret/index'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { stableStringify } from '@shared/helpers/stableStringify'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TransferData } from '@shared/types/transferData'

/** The secrets stay under this phone's passcode: the other device asks for it before it can use any. */
async function sealSecrets({
  backgroundApi: { servicePassword, serviceVudadTransfer },
  data,
}: {
  backgroundApi: BackgroundApi
  data: TransferData
}): Promise<void> {
  if (data.isWatchingOnly) return
  const { password } = await servicePassword.promptPasswordVerify({
    reason: EReasonForNeedPassword.Security,
    // Somebody else may have begun this, and left the question to the owner.
    dialogProps: { description: appLocale.intl.formatMessage({ id: ETranslations.transfer_passcode_desc }) },
  })
  await serviceVudadTransfer.decryptTransferDataCredentials({ data, clearOriginalCredentials: false })
  const { decryptedCredentials, ...privateData } = data.privateData
  data.privateData = {
    ...privateData,
    decryptedCredentialsHex: await encryptStringAsync({
      data: stableStringify(decryptedCredentials),
      dataEncoding: 'utf8',
      password,
    }),
  }
}

/** From now on, the other device may use the same phrases on networks that this one doesn't look at. */
async function markAsShared({
  backgroundApi: { serviceWalletStatus },
  data: { publicData },
}: {
  backgroundApi: BackgroundApi
  data: TransferData
}): Promise<void> {
  const wallets = Object.values(publicData?.walletDetails ?? {})
  const status = { isNewPhrase: false }
  await Promise.all(
    wallets.map(({ walletXfp }) => serviceWalletStatus.updateWalletStatus({ walletXfp, status })),
  )
}

/** Ends once the other device shows what it got. */
export async function sendTransferData({
  backgroundApi,
  transferData,
}: {
  backgroundApi: BackgroundApi
  transferData: TransferData
}): Promise<void> {
  await backgroundApi.serviceVudadTransfer.channel.sendData(async () => {
    const data = structuredClone(transferData)
    await sealSecrets({ backgroundApi, data })
    await markAsShared({ backgroundApi, data })
    return stableStringify(data)
  })
}
