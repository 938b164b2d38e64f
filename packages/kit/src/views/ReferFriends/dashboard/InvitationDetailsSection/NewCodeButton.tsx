/*
 * Opens a dialog that asks for a note and creates an invite code with it. NoteForm calls create,
 * closes the dialog when that resolves and shows the error when it rejects.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Dialog } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { NoteForm } from './NoteForm'

export function NewCodeButton({ onCreated }: { onCreated: () => unknown }) {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.referral_new_code })
  const create = async (note: string) => {
    // The note may be empty, since the form doesn't ask for any text.
    await backgroundApiProxy.serviceReferralCode.createInviteCode({ note })
    // Reached only once the code exists; the dialog doesn't wait for the reload.
    void onCreated()
  }
  const ask = () =>
    Dialog.show({
      title,
      description: formatMessage({ id: ETranslations.referral_codes_desc }),
      showFooter: false,
      renderContent: <NoteForm submitText={title} save={create} />,
    })
  return (
    <Button size="small" icon="PlusSmallOutline" onPress={ask}>
      {title}
    </Button>
  )
}
