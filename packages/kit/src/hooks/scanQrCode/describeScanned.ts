/*
 * Gives the dialog its title and, where there is more to say, a description for a code that
 * nothing else has handled. Types with a fixed name are looked up in a table. The rest are
 * searched for a secret before they are called plain text.
 */
import { secretTitles } from '@kit/utils/browser/secretTitles'
import { EQRCodeHandlerType as Type } from '@shared/enums/qrCode'
import { ETranslations } from '@shared/locale/ETranslations'
import type { QRCodeResult } from '@shared/types/qrCode'

/**
 * A type left out of this table has its raw text searched for a secret, so adding one here also
 * turns that search off for it.
 */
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
export async function describeScanned({
  type,
  raw,
}: QRCodeResult): Promise<{ title: ETranslations; description?: ETranslations }> {
  const title = names[type]
  if (!title) {
    const { findSecret } = await import('@shared/helpers/findSecret')
    const secret = findSecret(raw)
    return secret
      ? { title: secretTitles[secret], description: ETranslations.explore_phrase_not_sent_desc }
      : { title: ETranslations.scan_text }
  }
  // A web link can be opened, so it isn't called unsupported.
  return type === Type.URL ? { title } : { title, description: ETranslations.scan_not_supported }
}
