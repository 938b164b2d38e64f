import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, QRCode, Stack, useClipboard, type DialogInstance } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

/** White in both themes, as cameras want it. */
const LinkCode = ({ uri }: { uri: string }) => (
  <Stack alignSelf="center" p="$4" borderRadius="$5" bg="$bgAppLight">
    <QRCode value={uri} size={248} padding={0} />
  </Stack>
)

/** The link by which a wallet elsewhere connects with the app. Whoever waits for that wallet hears when it is closed. */
function useModal() {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const shown = useRef<DialogInstance>(undefined)
  const closeModal = async () => {
    const dialog = shown.current
    shown.current = undefined
    await dialog?.close()
  }
  const openModal = async ({ uri }: { uri: string }) => {
    await closeModal()
    const dialog = Dialog.show({
      title: formatMessage({ id: ETranslations.dapp_wc_other_wallet }),
      description: formatMessage({ id: ETranslations.dapp_wc_other_wallet_desc }),
      renderContent: <LinkCode uri={uri} />,
      showCancelButton: false,
      onConfirmText: formatMessage({ id: ETranslations.global_copy }),
      onConfirm: ({ preventClose }) => {
        preventClose()
        copyText(uri)
      },
      onClose: () => {
        if (shown.current !== dialog) return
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
