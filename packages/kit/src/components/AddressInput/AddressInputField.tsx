/*
 * Puts an address input into a form under `name` and shows beneath it why a recipient was refused.
 * Each value goes through `validate`, whose answer, the id of a text or a finished message,
 * becomes the field's error and is drawn with its links. Two refs join the parts without another
 * render: `refused` carries the rejected text to the links, and `chooser` goes down in the context
 * and is read when a link is pressed.
 */
import { useMemo, useRef } from 'react'
import { useIntl } from 'react-intl'
import { Form } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { AddressInput, type AddressInputProps } from './AddressInput'
import { AddressInputHyperlinkText } from './AddressInputHyperlinkText'
import { AddressInputContext, type RecipientChooser } from './AddressInputContext'
import type { AddressInputValue } from './AddressInputValue'

type AddressInputFieldProps = AddressInputProps & { name: string }

/** The recipient of a form, which is an `AddressInputValue` there. */
export function AddressInputField({ name, ...input }: AddressInputFieldProps) {
  const { networkId, accountId } = input
  const { formatMessage } = useIntl()
  const chooser = useRef<RecipientChooser>(null)
  const context = useMemo(() => ({ name, networkId, accountId, chooser }), [name, networkId, accountId])
  const refused = useRef('')
  const validate = ({ raw, pending, resolved, validateError }: AddressInputValue) => {
    // A running check is no error, so passing here doesn't mean that `resolved` is set.
    if (pending || resolved) return true
    refused.current = raw.trim()
    // Blank text is refused with an empty message, for which `renderErrorMessage` draws nothing.
    if (!refused.current) return ''
    const { translationId, message } = validateError ?? {}
    // The id goes before the message, in which `buildAddressInputValue` has already flattened the
    // links to plain text.
    return translationId ?? message ?? formatMessage({ id: ETranslations.send_address_invalid })
  }

  return (
    <AddressInputContext value={context}>
      <Form.Field
        name={name}
        label={formatMessage({ id: ETranslations.global_recipient })}
        rules={{ required: true, validate }}
        renderErrorMessage={({ error }) =>
          error.message && (
            <AddressInputHyperlinkText
              text={error.message}
              refused={refused}
              networkId={networkId}
              chooser={chooser}
            />
          )
        }
      >
        <AddressInput {...input} />
      </Form.Field>
    </AddressInputContext>
  )
}
