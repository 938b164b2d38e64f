import { useIntl } from 'react-intl'
import { Form, Input } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VaultSettings } from '@shared/types/vaultSettings'

type TextField = {
  name: 'memo' | 'paymentId' | 'note'
  label: ETranslations
  maxLength?: number
  isNumeric?: boolean
}

function listTextFields(settings: VaultSettings): TextField[] {
  const { withMemo, memoMaxLength, numericOnlyMemo, withPaymentId, withNote, noteMaxLength } = settings
  return [
    withMemo && {
      name: 'memo' as const,
      label: ETranslations.send_memo,
      maxLength: memoMaxLength,
      isNumeric: numericOnlyMemo,
    },
    withPaymentId && { name: 'paymentId' as const, label: ETranslations.send_payment_id },
    withNote && { name: 'note' as const, label: ETranslations.global_Note, maxLength: noteMaxLength },
  ].filter((field) => typeof field === 'object')
}

/** The texts that a transfer can carry on its network. */
export function SendTextFields({ vaultSettings }: { vaultSettings: VaultSettings }) {
  const { formatMessage } = useIntl()
  return listTextFields(vaultSettings).map(({ name, label, maxLength: max, isNumeric }) => (
    <Form.Field
      key={name}
      name={name}
      label={formatMessage({ id: label })}
      optional
      rules={{
        validate: (text: string) => {
          if (max !== undefined && text.length > max) {
            return formatMessage({ id: ETranslations.send_too_long }, { max })
          }
          return !isNumeric || /^\d*$/.test(text) || formatMessage({ id: ETranslations.send_only_digits })
        },
      }}
    >
      <Input size="large" inputMode={isNumeric ? 'numeric' : 'text'} autoComplete="off" />
    </Form.Field>
  ))
}
