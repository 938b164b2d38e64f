/*
 * Builds the optional text inputs that a network's vault settings switch on, each with its own
 * validation. listTextFields turns the flat settings into field descriptions, and the component
 * maps these to form fields. The rule that an order or a saved recipient sets comes before the
 * network's own limits on length and format. A validator returns true for a good text and a
 * translated message for a bad one.
 */
import { useIntl } from 'react-intl'
import { Form, Input } from '@components/index'
import { checkIsPaymentId } from '@shared/helpers/checkIsPaymentId'
import { countFitting } from '@shared/helpers/countFitting'
import { trimCopied } from '@shared/helpers/trimCopied'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The name is both the key of the form value and the key into requiredTexts, so it has to match
 * the form's default values. A limit left undefined isn't applied.
 */
type TextField = {
  name: 'memo' | 'paymentId' | 'note'
  label: ETranslations
  maxLength?: number
  maxBytes?: number
  isNumeric?: boolean
  maxNumber?: number
}

/**
 * A switched-off setting leaves a falsy value in the array, which the filter drops. The order here
 * is the order on screen.
 */
function listTextFields(settings: VaultSettings): TextField[] {
  const { withMemo, memoMaxLength, memoMaxBytes, numericOnlyMemo, memoMaxNumber, ...others } = settings
  const { withPaymentId, withNote, noteMaxLength, noteMaxBytes } = others
  return [
    withMemo && {
      name: 'memo' as const,
      label: ETranslations.send_memo,
      maxLength: memoMaxLength,
      maxBytes: memoMaxBytes,
      isNumeric: numericOnlyMemo,
      maxNumber: memoMaxNumber,
    },
    withPaymentId && { name: 'paymentId' as const, label: ETranslations.send_payment_id },
    withNote && {
      name: 'note' as const,
      label: ETranslations.global_Note,
      maxLength: noteMaxLength,
      maxBytes: noteMaxBytes,
    },
  ].filter((field) => typeof field === 'object')
}

type TransferTextFieldsProps = {
  vaultSettings: VaultSettings
  /** Nothing else may stand in these fields. What is missing here has to stay empty. */
  requiredTexts?: Partial<Record<TextField['name'], string>>
  /** What the recipient finds this one payment by. */
  orderedText?: string
}

/** The texts that a transfer can carry on its network. */
export function TransferTextFields({
  vaultSettings,
  requiredTexts,
  orderedText = '',
}: TransferTextFieldsProps) {
  const { formatMessage } = useIntl()
  // Trimmed like the typed text, so stray characters from copying can't make equal texts differ.
  // An empty result means that no order sets the text.
  const ordered = trimCopied(orderedText)
  return listTextFields(vaultSettings).map(
    ({ name, label, maxLength, maxBytes, isNumeric, maxNumber = Infinity }) => (
      <Form.Field
        key={name}
        name={name}
        label={formatMessage({ id: label })}
        optional
        description={formatMessage({ id: ETranslations.send_memo_desc })}
        rules={{
          // The checks run from the most specific to the most general, and the first that fails
          // gives the message. They judge the trimmed text, while the field keeps what was typed.
          validate: (typed: string) => {
            const text = trimCopied(typed)
            if (ordered && text !== ordered) {
              return formatMessage({ id: ETranslations.send_ordered_text_only }, { text: ordered })
            }
            const required = trimCopied(requiredTexts?.[name] ?? '')
            // From here on an ordered text equals the typed one. A mismatch then means that the
            // saved entry lacks the order's text, so the message is about adding it and not about
            // typing the saved one. Without requiredTexts the check is skipped.
            if (requiredTexts && text !== required) {
              return required && !ordered
                ? formatMessage({ id: ETranslations.send_saved_text_only }, { text: required })
                : formatMessage({ id: ETranslations.send_saved_without_text })
            }
            // The limit depends on the text itself: under the same byte limit, letters of two
            // bytes leave room for half as many as letters of one byte.
            const max = countFitting({ text, maxLength, maxBytes })
            if (text.length > max) {
              return formatMessage({ id: ETranslations.send_too_long }, { max })
            }
            if (name === 'paymentId' && text && !checkIsPaymentId(text)) {
              return formatMessage({ id: ETranslations.send_payment_id_invalid })
            }
            if (isNumeric && !/^\d*$/.test(text)) return formatMessage({ id: ETranslations.send_only_digits })
            // An empty text counts as 0. Without a maxNumber the bound is Infinity, and a text
            // with letters gives NaN, which is never greater, so ordinary memos pass. With a
            // maximum of 100, "101" is refused and "100" is not.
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
