import { EQRCodeHandlerType as Type } from '@shared/enums/qrCode'
import { ETranslations } from '@shared/locale/ETranslations'

const names: Partial<Record<Type, ETranslations>> = {
  [Type.URL]: ETranslations.scan_web_link,
  [Type.BITCOIN]: ETranslations.scan_payment,
  [Type.ETHEREUM]: ETranslations.scan_payment,
  [Type.SOLANA]: ETranslations.scan_payment,
  [Type.WALLET_CONNECT]: ETranslations.scan_walletconnect_code,
  [Type.ANIMATION_CODE]: ETranslations.scan_device_message,
  [Type.DEEPLINK]: ETranslations.scan_app_link,
  [Type.MIGRATE]: ETranslations.scan_app_link,
  [Type.MARKET_DETAIL]: ETranslations.scan_app_link,
  [Type.REWARD_CENTER]: ETranslations.scan_app_link,
}

/** What a code is, for those that lead to no page of the app. */
export const describeScanned = (type: Type): { title: ETranslations; description?: ETranslations } => {
  const title = names[type]
  if (!title) return { title: ETranslations.scan_text }
  return type === Type.URL ? { title } : { title, description: ETranslations.scan_not_supported }
}
