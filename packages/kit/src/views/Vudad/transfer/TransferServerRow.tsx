/*
 * Shows the server in use and opens a dialog to change it. The confirm handler passes the trimmed
 * address to save, which answers whether it was stored. On true the caller is told through
 * onChange, on false the field gets an error and the dialog stays. The row keeps no copy of the
 * setting, so a new address shows up only once the caller passes it as server.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Input, useInPageDialog } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { EVudadTransferServerType } from '@shared/enums/vudadTransferServerType'
import { ETranslations } from '@shared/locale/ETranslations'
import { vudadTransferSaveCustomServer } from './vudadTransferSaveCustomServer'

type TransferServerRowProps = {
  /** Missing for the official one. */
  server?: string
  /**
   * Called only after a setting was stored. It carries no value, so the caller has to read the
   * server again.
   */
  onChange: () => void
}

/** Where the devices meet. Users may run a server of their own. */
export function TransferServerRow({ server, onChange }: TransferServerRowProps) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const title = formatMessage({ id: ETranslations.vudad_transfer_server })
  const standard = formatMessage({ id: ETranslations.vudad_transfer_server_official })

  // False means that the address didn’t pass the check. Errors from the service or from storing
  // aren’t caught here and reject the promise instead.
  const save = async (address: string): Promise<boolean> => {
    const { serviceVudadTransfer } = backgroundApiProxy
    const { OFFICIAL, CUSTOM } = EVudadTransferServerType
    // Clearing the field is the way back to the official server, so there is nothing to verify.
    if (!address) {
      await vudadTransferSaveCustomServer({ customServerUrl: '', serverType: OFFICIAL })
      return true
    }
    // What gets stored is the corrected address from this check, not the text that was typed.
    const { isValid, correctedUrl } = await serviceVudadTransfer.verifyWebSocketEndpoint(address)
    // A valid result without a corrected address is turned down too, as there would be nothing to
    // store.
    if (!isValid || !correctedUrl) return false
    await vudadTransferSaveCustomServer({ customServerUrl: correctedUrl, serverType: CUSTOM })
    return true
  }
  // The field starts with the current custom address, or empty when the official server is in use.
  const choose = () =>
    dialog.show({
      title,
      renderContent: (
        <Dialog.Form formProps={{ defaultValues: { address: server ?? '' } }}>
          <Dialog.FormField
            name="address"
            label={formatMessage({ id: ETranslations.vudad_transfer_server_address })}
          >
            <Input
              size="large"
              inputMode="url"
              autoCapitalize="none"
              autoCorrect={false}
              autoComplete="off"
              placeholder={standard}
              allowClear
            />
          </Dialog.FormField>
        </Dialog.Form>
      ),
      onConfirmText: formatMessage({ id: ETranslations.global_save }),
      onConfirm: async ({ getForm, preventClose }) => {
        const form = getForm()
        // Trimmed first, so a field with only spaces counts as empty and selects the official
        // server.
        if (await save(String(form?.getValues('address') ?? '').trim())) return onChange()
        const message = formatMessage({ id: ETranslations.vudad_transfer_server_invalid })
        form?.setError('address', { message })
        // Keeps the dialog open, so that the user sees the error next to the address and can
        // correct it.
        preventClose()
      },
    })
  return <ListItem mx={-12} mt="$3" title={title} subtitle={server ?? standard} drillIn onPress={choose} />
}
