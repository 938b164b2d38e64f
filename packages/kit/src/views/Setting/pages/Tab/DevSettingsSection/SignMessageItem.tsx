/*
 * Asks for a text in a dialog, has the home account sign it through the signature confirmation,
 * then copies the signature and shows it in a second dialog.
 */
import { Dialog, TextArea, useClipboard } from '@components/index'
import { useHomeAccountIds } from '@kit/hooks/homeAccount/useHomeAccountIds'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { buildMessage } from './buildMessage'
import { SectionPressItem } from './SectionPressItem'

/** Signs with the account of the home page. */
export function SignMessageItem() {
  const { copyText } = useClipboard()
  // The same ids set up the confirmation and go into the request, and their network decides the
  // message type in `buildMessage`.
  const ids = useHomeAccountIds()
  const { navigationToMessageConfirmAsync } = useSignatureConfirm(ids)

  const sign = async (message: string) => {
    const signature = await navigationToMessageConfirmAsync({
      ...ids,
      unsignedMessage: buildMessage({ networkId: ids.networkId, message }),
      walletInternalSign: true,
      sameModal: false,
      skipBackupCheck: true,
    })
    // Reached only once there is a signature. A rejected confirmation leaves `sign` before this,
    // so nothing is copied or shown.
    void copyText(signature)
    Dialog.show({ title: 'Signed Message', description: signature })
  }
  const askForMessage = () => {
    Dialog.show({
      title: 'Sign Message',
      description: 'Sign Message',
      renderContent: (
        <Dialog.Form formProps={{ defaultValues: { message: '123' } }}>
          <Dialog.FormField
            name="message"
            rules={{ required: { value: true, message: 'message is required.' } }}
          >
            <TextArea aria-label="message" placeholder="message" />
          </Dialog.FormField>
        </Dialog.Form>
      ),
      onConfirm: async ({ close, getForm }) => {
        // Read before `close`, because the form belongs to the dialog that is about to go.
        const message = String(getForm()?.getValues('message') ?? '')
        // Awaited, so that the signature confirmation starts only after this dialog has closed.
        await close()
        // The confirmation has told a failure already.
        await sign(message).catch(() => undefined)
      },
    })
  }
  return <SectionPressItem icon="SignatureOutline" title="Sign Message" onPress={askForMessage} />
}
