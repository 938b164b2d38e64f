import { useIntl } from 'react-intl'
import { Form, Input } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VaultSettings } from '@shared/types/vaultSettings'

type TextField = {
  name: 'memo' | 'paymentId' | 'note'
  label: ETranslations
  maxLength?: number
  isNumeric?: boolean
  maxNumber?: number
}

function listTextFields(settings: VaultSettings): TextField[] {
  const { withMemo, memoMaxLength, numericOnlyMemo, memoMaxNumber, ...others } = settings
  const { withPaymentId, withNote, noteMaxLength } = others
  return [
    withMemo && {
      name: 'memo' as const,
      label: ETranslations.send_memo,
      maxLength: memoMaxLength,
      isNumeric: numericOnlyMemo,
      maxNumber: memoMaxNumber,
    },
    withPaymentId && { name: 'paymentId' as const, label: ETranslations.send_payment_id },
    withNote && { name: 'note' as const, label: ETranslations.global_Note, maxLength: noteMaxLength },
  ].filter((field) => typeof field === 'object')
}

/** The texts that a transfer can carry on its network. */
export function SendTextFields({ vaultSettings }: { vaultSettings: VaultSettings }) {
  const { formatMessage } = useIntl()
  return listTextFields(vaultSettings).map(
    ({ name, label, maxLength: max, isNumeric, maxNumber = Infinity }) => (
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
            if (isNumeric && !/^\d*$/.test(text)) return formatMessage({ id: ETranslations.send_only_digits })
            const isTooHigh = Number(text) > maxNumber
            return !isTooHigh || formatMessage({ id: ETranslations.send_tag_invalid }, { max: maxNumber })
          },
        }}
      >
        <Input size="large" inputMode={isNumeric ? 'numeric' : 'text'} autoComplete="off" />
      </Form.Field>
    ),
  )
}
