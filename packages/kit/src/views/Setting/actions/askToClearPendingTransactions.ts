/*
 * Asks before it clears the pending transactions, and keeps the dialog open if that fails. The
 * event and the success message come after the service is done, so a failure there skips both.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Returns true so that the dialog can tell success from a failure, which leaves it without a
 * truthy result.
 */
async function clear(): Promise<true> {
  await backgroundApiProxy.serviceSetting.clearPendingTransaction()
  appEventBus.emit(EAppEventBusNames.ClearLocalHistoryPendingTxs, undefined)
  Toast.success({ title: appLocale.intl.formatMessage({ id: ETranslations.global_success }) })
  return true
}

export function askToClearPendingTransactions(): void {
  const { formatMessage } = appLocale.intl
  Dialog.show({
    title: formatMessage({ id: ETranslations.settings_clear_pending_transactions }),
    description: formatMessage({ id: ETranslations.settings_clear_pending_transactions_desc }),
    tone: 'destructive',
    onConfirmText: formatMessage({ id: ETranslations.global_clear }),
    onConfirm: async ({ preventClose }) => {
      // Without this, the dialog would close although nothing was cleared.
      if (!(await tryWithToast(clear))) preventClose()
    },
  })
}
