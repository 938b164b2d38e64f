import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { Form } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { AddressInput, type AddressInputProps } from './AddressInput'
import { AddressInputContext } from './AddressInputContext'
import type { AddressInputValue } from './AddressInputValue'

type AddressInputFieldProps = AddressInputProps & { name: string }

/** The recipient of a form, which is an `AddressInputValue` there. */
export function AddressInputField({ name, ...input }: AddressInputFieldProps) {
  const { networkId, accountId } = input
  const { formatMessage } = useIntl()
  const context = useMemo(() => ({ name, networkId, accountId }), [name, networkId, accountId])
  const validate = ({ pending, resolved, validateError }: AddressInputValue) =>
    pending ||
    Boolean(resolved) ||
    (validateError?.message ?? formatMessage({ id: ETranslations.send_address_invalid }))

  return (
    <AddressInputContext value={context}>
      <Form.Field
        name={name}
        label={formatMessage({ id: ETranslations.global_recipient })}
        rules={{ required: true, validate }}
      >
        <AddressInput {...input} />
      </Form.Field>
    </AddressInputContext>
  )
}
