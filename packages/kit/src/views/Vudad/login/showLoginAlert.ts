import { Dialog } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const alerts = {
  loggedOut: {
    title: ETranslations.vudad_kelvraid_been_log_out,
    description: ETranslations.vudad_kelvraid_been_log_out_desc,
  },
  passwordChanged: {
    title: ETranslations.vudad_sync_password_invalid_title,
    description: ETranslations.vudad_sync_password_invalid_description,
  },
}
const open = new Set<keyof typeof alerts>()

/** Several services may notice the same, and the member reads it once. */
export function showLoginAlert(name: keyof typeof alerts): void {
  if (open.has(name)) return
  open.add(name)
  const { formatMessage } = appLocale.intl
  const { title, description } = alerts[name]
  Dialog.cancel({
    title: formatMessage({ id: title }),
    description: formatMessage({ id: description }),
    onCancelText: formatMessage({ id: ETranslations.global_got_it }),
    onClose: () => open.delete(name),
  })
}
