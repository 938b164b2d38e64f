import { useIntl } from 'react-intl'
import { Form } from '@components/index'
import { NumberInput } from '@kit/components/AccountNumbers/NumberInput'
import { BATCH_CREATE_ACCONT_MAX_FROM } from '@shared/constants/batchCreateAccounts'
import { ETranslations } from '@shared/locale/ETranslations'

/** What stays of a typed text: a number that a range can begin with, or nothing. */
const readFrom = (text: string) => {
  const from = Math.min(Number(text.replace(/\D/g, '')), BATCH_CREATE_ACCONT_MAX_FROM)
  return from > 0 ? String(from) : ''
}

/** Where the accounts begin. Most users leave it as it is. */
export function AdvancedSettingsFormField() {
  const { formatMessage } = useIntl()
  return (
    <Form.Field
      name="from"
      label={formatMessage({ id: ETranslations.wallet_copy_addresses_first_number })}
      rules={{ required: true, deps: 'count' }}
    >
      <NumberInput read={readFrom} />
    </Form.Field>
  )
}
