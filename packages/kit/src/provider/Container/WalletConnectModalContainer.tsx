/*
 * Opens and closes the dialog with the connection link as two events demand. The ref holds the
 * current dialog, and whether a closing dialog is still in it tells the two kinds of closing
 * apart: closeModal empties the ref first and stays silent, while any other closing is announced
 * on the event bus. That announcement is the very event that closeModal listens to, which then
 * finds the ref empty.
 */
import { lazy, Suspense, useRef } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, Stack, useClipboard, type DialogInstance } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

const WalletConnectCode = lazy(() => import('./WalletConnectCode'))

/** The link by which a wallet elsewhere connects with the app. Whoever waits for that wallet hears when it is closed. */
function useModal() {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const shown = useRef<DialogInstance>(undefined)
  const closeModal = async () => {
    const dialog = shown.current
    // Has to come before the close: onClose then no longer finds its own dialog here and announces
    // nothing.
    shown.current = undefined
    await dialog?.close()
  }
  const openModal = async ({ uri }: { uri: string }) => {
    // A new link replaces the old dialog without telling anyone that the modal was closed.
    await closeModal()
    const dialog = Dialog.show({
      title: formatMessage({ id: ETranslations.dapp_wc_other_wallet }),
      description: formatMessage({ id: ETranslations.dapp_wc_other_wallet_desc }),
      renderContent: (
        <Suspense fallback={<Stack h={280} />}>
          <WalletConnectCode uri={uri} />
        </Suspense>
      ),
      showCancelButton: false,
      onConfirmText: formatMessage({ id: ETranslations.global_copy }),
      onConfirm: ({ preventClose }) => {
        // Confirming only copies the link. The dialog stays, since its code may still be wanted.
        preventClose()
        copyText(uri)
      },
      onClose: () => {
        if (shown.current !== dialog) return
        // Emptied before the event goes out, so closeModal, which hears it too, has nothing left
        // to close.
        shown.current = undefined
        appEventBus.emit(EAppEventBusNames.WalletConnectCloseModal, undefined)
      },
    })
    shown.current = dialog
  }
  return { openModal, closeModal }
}

export function WalletConnectModalContainer() {
  const { openModal, closeModal } = useModal()
  useAppEvent(EAppEventBusNames.WalletConnectOpenModal, openModal)
  useAppEvent(EAppEventBusNames.WalletConnectCloseModal, closeModal)
  return null
}
