/*
 * Edits a note within a dialog and hands the trimmed text to the caller's save. While that runs,
 * the button shows that it is loading and the Enter key does nothing. Success closes the dialog; a
 * failure puts its text below the input, keeps what was typed and allows another try.
 */
import { useId, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Input, Label, SizableText, useDialogInstance, YStack } from '@components/index'
import { INVITE_NOTE_LENGTH } from '@shared/endpoints/INVITE_NOTE_LENGTH'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

type NoteFormProps = {
  initialNote?: string
  submitText: string
  /**
   * Has to reject on failure, because the dialog closes whenever it resolves.
   */
  save: (note: string) => Promise<unknown>
}

/** For a dialog, which it closes once the note is saved. */
export function NoteForm({ initialNote = '', submitText, save }: NoteFormProps) {
  const { formatMessage } = useIntl()
  const dialog = useDialogInstance()
  // Keeps the label and problem ids of this form apart from those of others on the page.
  const id = useId()
  // Read at the first render only, so a later initialNote doesn't overwrite what is being typed.
  const [note, setNote] = useState(initialNote)
  const [isSaving, setIsSaving] = useState(false)
  const [problem, setProblem] = useState<string>()
  const submit = async () => {
    setIsSaving(true)
    setProblem(undefined)
    try {
      // '  Team A ' is saved as 'Team A', and a note of blanks as an empty one, which clears an
      // earlier note.
      await save(note.trim())
      await dialog.close()
    } catch (error) {
      setProblem(getErrorText(error))
      // Reset only on failure: after a success the button stays busy until the dialog is gone, so
      // it can't save twice.
      setIsSaving(false)
    }
  }
  return (
    <YStack gap="$4">
      <YStack gap="$1.5">
        <Label id={`${id}-label`}>{formatMessage({ id: ETranslations.referral_note })}</Label>
        <Input
          size="large"
          autoFocus
          allowClear
          maxLength={INVITE_NOTE_LENGTH}
          value={note}
          onChangeText={setNote}
          onSubmitEditing={isSaving ? undefined : submit}
          error={problem !== undefined}
          aria-labelledby={`${id}-label`}
          aria-describedby={`${id}-problem`}
          placeholder={formatMessage({ id: ETranslations.referral_note_example })}
        />
        <SizableText id={`${id}-problem`} role="status" size="$bodyMd" color="$textCritical">
          {problem}
        </SizableText>
      </YStack>
      <Button variant="primary" size="large" loading={isSaving} onPress={submit}>
        {submitText}
      </Button>
    </YStack>
  )
}
