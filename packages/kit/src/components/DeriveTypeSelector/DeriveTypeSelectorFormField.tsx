/*
 * Puts the address type input into a labelled form field, and hides label and input together when
 * the network has fewer than two types. The input loads the types and reports them before the
 * screen is painted; their number sets the visibility kept by the controller around the field. The
 * input stays mounted while hidden, so it can report again for the next network.
 */
import { useIntl } from 'react-intl'
import { Form, useMedia } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import { DeriveTypeSelectorFormInput } from './DeriveTypeSelectorFormInput'
import { DeriveTypeVisibleController } from './DeriveTypeVisibleController'

type DeriveTypeSelectorFormFieldProps = {
  networkId?: string
  /** All of the network's, when missing. */
  enabledItems?: AccountDeriveInfo[]
  /**
   * Links the input to the form's value: no value or onChange is passed to it here.
   */
  fieldName: string
}

/** Not there at all on networks that leave no choice. */
export function DeriveTypeSelectorFormField({
  networkId = '',
  enabledItems,
  fieldName,
}: DeriveTypeSelectorFormFieldProps) {
  const intl = useIntl()
  const { gtMd } = useMedia()
  return (
    <DeriveTypeVisibleController networkId={networkId}>
      {({ setVisible }) => (
        <Form.Field label={intl.formatMessage({ id: ETranslations.global_derivation_path })} name={fieldName}>
          <DeriveTypeSelectorFormInput
            networkId={networkId}
            enabledItems={enabledItems}
            hideIfItemsLTEOne
            onItemsChange={(items) => setVisible(items.length > 1)}
            defaultTriggerInputProps={{ size: gtMd ? 'medium' : 'large' }}
          />
        </Form.Field>
      )}
    </DeriveTypeVisibleController>
  )
}
