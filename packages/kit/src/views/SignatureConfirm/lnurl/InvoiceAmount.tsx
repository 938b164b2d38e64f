/*
 * Asks for the amount of an invoice that names none, and hands it on in satoshis. The form checks
 * the input, the page around it shows the site and the buttons, and closing without a choice
 * refuses the site's request.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { Form, useForm } from '@components/index'
import { useDappApproveAction } from '@kit/components/DappRequest/useDappApproveAction'
import { toSats } from '@kit/components/SatsForm/lightningUnits'
import { SatsField } from '@kit/components/SatsForm/SatsField'
import { emptySatsForm, type SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import { LightningPage } from './LightningPage'

/**
 * Kept outside the component, so the field gets the same object on every render.
 */
const bounds = { min: 1 }

/** For an invoice of a site that leaves the amount to whoever pays it. */
export function InvoiceAmount({
  sourceInfo,
  onChoose,
}: {
  sourceInfo: DappSourceInfo
  /** In satoshis. */
  onChoose: (amount: string) => void
}) {
  const { formatMessage } = useIntl()
  const { reject } = useDappApproveAction(sourceInfo)
  // Checking on each change keeps isValid up to date while the user types, and the confirm button
  // depends on it.
  const form = useForm<SatsFormValues>({ mode: 'onChange', defaultValues: emptySatsForm })
  // Then the confirmation takes the place of this page.
  const isChosen = useRef(false)
  // The mark is set before the amount is handed on, because that may close this page at once, and
  // closing would then refuse a request that goes on. A ref shows the new value without waiting
  // for a render.
  const choose = ({ amount, unit }: SatsFormValues) => {
    isChosen.current = true
    onChoose(toSats(amount, unit))
  }
  // The submit handler checks the form once more and calls choose only with valid values.
  return (
    <LightningPage
      title={formatMessage({ id: ETranslations.global_send })}
      sourceInfo={sourceInfo}
      dappApprove={{ reject: async () => (isChosen.current ? undefined : reject()) }}
      confirmText={formatMessage({ id: ETranslations.global_next })}
      isReady={form.formState.isValid}
      onConfirm={() => form.handleSubmit(choose)()}
    >
      <Form form={form}>
        <SatsField form={form} bounds={bounds} />
      </Form>
    </LightningPage>
  )
}
