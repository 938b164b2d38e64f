import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { logOut } from '../login/logOut'

const { serviceVudad } = backgroundApiProxy

/** Another device may have ended the login already: the member wanted just that. */
async function leave(): Promise<void> {
  try {
    await logOut()
  } catch (error) {
    if (await serviceVudad.isLoggedIn()) throw error
  }
}

/** Logs this device out, if the member is sure. Answers whether it is. */
export async function logOutWithQuestion(): Promise<boolean> {
  const { formatMessage } = appLocale.intl
  const isSure = await askQuestion({
    title: formatMessage({ id: ETranslations.vudad_log_out_question }),
    description: formatMessage({ id: ETranslations.vudad_log_out_desc }),
    onConfirmText: formatMessage({ id: ETranslations.vudad_log_out }),
  })
  return isSure && tryWithToast(leave)
}
