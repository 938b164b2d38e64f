/*
 * Renders the optional form field for hex data, stored as txMessage. Whether the recipient is a
 * contract decides the texts, the help that opens and how the input is checked. It has to stand
 * inside the form that owns this field.
 */
import { useIntl } from 'react-intl'
import { Button, Form, TextArea } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { readHexData } from './readHexData'
import { showTxMessageFaq } from './showTxMessageFaq'

/** What goes along with native coins: a call of a contract, or a message. */
export function HexDataField({ isContract }: { isContract: boolean }) {
  const { formatMessage } = useIntl()
  // For a contract the field is called a call, otherwise data. Only the latter gets the extra
  // description below about being public.
  const texts = isContract
    ? {
        label: ETranslations.global_contract_call,
        placeholder: ETranslations.global_hex_data_default,
        faq: ETranslations.global_hex_data_default_faq,
      }
    : {
        label: ETranslations.global_hex_data,
        placeholder: ETranslations.global_hex_data_input_default,
        faq: ETranslations.global_hex_data_faq,
      }
  return (
    <Form.Field
      name="txMessage"
      optional
      label={formatMessage({ id: texts.label })}
      labelAddon={
        <Button
          size="small"
          variant="tertiary"
          onPress={() => showTxMessageFaq({ isContractTo: isContract })}
        >
          {formatMessage({ id: texts.faq })}
        </Button>
      }
      description={isContract ? undefined : formatMessage({ id: ETranslations.send_hex_data_public })}
      rules={{
        // True accepts the text; a string rejects it and is shown as the error. The kind of
        // recipient is passed along, as it is part of how the text is read.
        validate: (text: string) =>
          readHexData({ text, isContract }).isValid ||
          formatMessage({ id: ETranslations.send_hex_data_invalid }),
      }}
    >
      <TextArea size="large" numberOfLines={2} placeholder={formatMessage({ id: texts.placeholder })} />
    </Form.Field>
  )
}
