/*
 * Shows a code's note as a button that opens a dialog to edit it, or offers to add one if the note
 * is missing or empty. The text goes from NoteForm to the background service, and then
 * onNoteUpdated is called. The cell keeps no copy of the note, so a change shows once the parent
 * passes new props.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Dialog, SizableText, useMedia } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { NoteForm } from '../NoteForm'

type NoteDialogContentProps = { code: string; initialNote?: string; onNoteUpdated: () => unknown }

export const NoteDialogContent = ({ code, initialNote, onNoteUpdated }: NoteDialogContentProps) => (
  <NoteForm
    initialNote={initialNote}
    submitText={useIntl().formatMessage({ id: ETranslations.global_save })}
    save={async (note) => {
      // A rejection skips the refresh and reaches NoteForm, which shows it and leaves the dialog
      // open.
      await backgroundApiProxy.serviceReferralCode.updateInviteCodeNote({ code, note })
      // Not awaited, so the dialog can close without waiting for the list to be loaded again.
      void onNoteUpdated()
    }}
  />
)

type NoteCellProps = { code: string; note?: string; onNoteUpdated: () => unknown }

export function NoteCell({ code, note, onNoteUpdated }: NoteCellProps) {
  const { formatMessage } = useIntl()
  const { md } = useMedia()
  const add = formatMessage({ id: ETranslations.referral_code_list_add_note })
  const edit = () =>
    Dialog.show({
      title: note ? formatMessage({ id: ETranslations.referral_code_list_edit_note }) : add,
      showFooter: false,
      renderContent: <NoteDialogContent code={code} initialNote={note} onNoteUpdated={onNoteUpdated} />,
    })
  return (
    <Button
      variant="tertiary"
      size="small"
      icon={note ? 'PencilOutline' : 'PlusSmallOutline'}
      ml={-12}
      childrenAsText={!note}
      onPress={edit}
    >
      {note ? (
        <SizableText size="$bodyMdMedium" numberOfLines={1} maxWidth={md ? 90 : 120}>
          {note}
        </SizableText>
      ) : (
        add
      )}
    </Button>
  )
}
