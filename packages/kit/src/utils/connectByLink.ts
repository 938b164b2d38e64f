import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { tryWithToast } from './tryWithToast'

/** Meets the site that made the link. Its proposal opens a page of its own. */
export async function connectByLink(uri: string): Promise<void> {
  const title = appLocale.intl.formatMessage({ id: ETranslations.dapp_wc_connecting })
  const searching = Toast.loading({ title, duration: Infinity })
  await tryWithToast(() => backgroundApiProxy.walletConnect.connectToDapp(uri))
  searching?.close()
}
