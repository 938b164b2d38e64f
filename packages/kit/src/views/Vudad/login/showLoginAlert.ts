/*
 * Shows one of a fixed set of alerts about the login or the sync password, and none of them twice
 * at a time. `open` is shared by the whole module: a name goes in before its dialog is shown and
 * comes out when that closes. A call in between returns at once, while alerts of different names
 * may be up together.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type Alert = {
  title: ETranslations
  description: ETranslations
  /**
   * Adds a confirm button next to the one that just closes the alert.
   */
  action?: { name: ETranslations; run: () => unknown }
}

/**
 * Passes no promise id, unlike the reset in the password dialog, as no password question is
 * waiting here.
 */
const reset = () => tryWithToast(() => backgroundApiProxy.serviceMasterPassword.startForgetPassword())

/**
 * `satisfies` checks the entries but keeps their keys as literal types, so showLoginAlert takes no
 * other name.
 */
const alerts = {
  loggedOut: {
    title: ETranslations.vudad_kelvraid_been_log_out,
    description: ETranslations.vudad_kelvraid_been_log_out_desc,
  },
  passwordChanged: {
    title: ETranslations.vudad_sync_password_invalid_title,
    description: ETranslations.vudad_sync_password_invalid_description,
  },
  lockReplaced: {
    title: ETranslations.vudad_lock_changed_title,
    description: ETranslations.vudad_lock_changed_desc,
    action: { name: ETranslations.vudad_reset_backup_password, run: reset },
  },
} satisfies Record<string, Alert>
const open = new Set<keyof typeof alerts>()

/** Several services may notice the same, and the member reads it once. */
export function showLoginAlert(name: keyof typeof alerts): void {
  if (open.has(name)) return
  open.add(name)
  const { formatMessage } = appLocale.intl
  // Widened to Alert, because only lockReplaced has an action and the others' own types don't know
  // the property.
  const { title, description, action }: Alert = alerts[name]
  Dialog.cancel({
    title: formatMessage({ id: title }),
    description: formatMessage({ id: description }),
    onCancelText: formatMessage({ id: ETranslations.global_got_it }),
    ...(action && {
      showConfirmButton: true,
      onConfirmText: formatMessage({ id: action.name }),
      onConfirm: () => void action.run(),
    }),
    onClose: () => open.delete(name),
  })
}
