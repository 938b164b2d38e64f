/*
 * Tells whether a demanded version is met and, if not, offers the update in a dialog.
 * `isVersionCompatible` answers at once and leaves the dialog to a timer, while
 * `showFallbackUpdateDialog` can also be called directly, with or without a version to name.
 * Confirming leads to the update's preview page either way.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { Dialog } from '@components/index'
import { gtVersion } from '@shared/helpers/gtVersion'
import { ETranslations } from '@shared/locale/ETranslations'
import { useAppUpdateInfo } from './useAppUpdateInfo'

/** The page that asks has to be there first. */
const dialogDelayMs = 100

/** For what needs a newer version than the one that runs. */
export function useVersionCompatible() {
  const { formatMessage } = useIntl()
  const { toUpdatePreviewPage } = useAppUpdateInfo()
  return useMemo(() => {
    const showFallbackUpdateDialog = (version?: string | null) =>
      Dialog.show({
        icon: 'InfoCircleOutline',
        title: formatMessage({ id: ETranslations.global_update_to_continue_title }),
        description: version
          ? formatMessage({ id: ETranslations.global_update_to_continue_desc }, { version })
          : formatMessage({ id: ETranslations.global_update_to_continue_desc_fallback }),
        onConfirmText: formatMessage({ id: ETranslations.update_update_now }),
        onConfirm: toUpdatePreviewPage,
        onCancelText: formatMessage({ id: ETranslations.global_cancel }),
      })
    const isVersionCompatible = (version?: string | null): boolean => {
      // No version named means no demand, so null, undefined and an empty string pass.
      if (!version || !gtVersion(version, undefined)) return true
      // Each failing call sets a timer of its own, so call this from an event or an effect, not
      // while rendering.
      setTimeout(() => showFallbackUpdateDialog(version), dialogDelayMs)
      return false
    }
    return { isVersionCompatible, showFallbackUpdateDialog }
  }, [formatMessage, toUpdatePreviewPage])
}
