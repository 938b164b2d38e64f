import { ETranslations } from '@shared/locale/ETranslations'

/** What a step's error says: an HTTP status, a code of the native updater, a sentence or a text id. */
type Failure = { message?: string }

const isHttpFailure = ({ message }: Failure) => [500, 404, 403].includes(Number(message))

/** The texts by which users learn why a step of an update failed. What isn't known is told as it came. */
export const updateFailureTexts = {
  downloadPackage: (failure: Failure): string => {
    const text = failure.message || ETranslations.update_network_exception_check_connection
    if (
      isHttpFailure(failure) ||
      text.includes('Server not responding') ||
      text.startsWith('Cannot download')
    )
      return ETranslations.update_server_not_responding_try_later
    return text.includes('Software caused connection abort')
      ? ETranslations.update_network_instability_check_connection
      : text
  },

  downloadASC: (failure: Failure): string =>
    isHttpFailure(failure)
      ? ETranslations.update_server_not_responding_try_later
      : ETranslations.update_network_instability_check_connection,

  verifyASC: ({ message }: Failure): string =>
    !message || message === 'UPDATE_SIGNATURE_VERIFICATION_FAILED_ALERT_TEXT'
      ? ETranslations.update_signature_verification_failed_alert_text
      : message,

  verifyPackage: ({ message }: Failure): string => {
    if (message === 'PACKAGE_NAME_MISMATCH') return ETranslations.update_package_name_mismatch
    return !message || message === 'UPDATE_INSTALLATION_NOT_SAFE_ALERT_TEXT'
      ? ETranslations.update_installation_not_safe_alert_text
      : message
  },
}
