/*
 * Asks for an amount in sats and a description, has an invoice written from them, and moves on to
 * the page that shows it. The route's params name the account and travel through every step: into
 * the invoice call and on to the next route.
 */
import { useIntl } from 'react-intl'
import { Form, Input, Page, useForm } from '@components/index'
import { ResetDeviceAlert } from '@kit/components/AddressAlerts/ResetDeviceAlert'
import { SatsField } from '@kit/components/SatsForm/SatsField'
import { emptySatsForm, type SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { writeInvoice } from '@kit/components/SatsForm/writeInvoice'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalReceiveRoutes, type ModalReceiveParamList } from '@shared/routes'

/**
 * One sat is the least that can be asked for; no upper limit is given here.
 */
const bounds = { min: 1 }

/** Over Lightning, who wants to be paid says how much. */
export default function CreateInvoice() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalReceiveParamList>()
  const { params: account } = useAppRoute<ModalReceiveParamList, EModalReceiveRoutes.CreateInvoice>()
  // Validates on each change, because the confirm button follows isValid and would otherwise lag
  // behind the input.
  const form = useForm<SatsFormValues>({ mode: 'onChange', defaultValues: emptySatsForm })

  // The push stands inside tryWithToast, after the await. If the invoice can't be written, the
  // error skips it, and the user stays on the form with the values still there.
  const create = async (values: SatsFormValues) => {
    await tryWithToast(async () => {
      const invoice = await writeInvoice({ ...account, values })
      navigation.push(EModalReceiveRoutes.ReceiveInvoice, { ...account, ...invoice })
    })
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_receive })} />
      <Page.Body px="$5" pb="$5">
        <Form form={form}>
          <ResetDeviceAlert walletId={accountHelpers.getWalletIdFromAccountId(account)} />
          <SatsField form={form} bounds={bounds} />
          <Form.Field name="text" label={formatMessage({ id: ETranslations.global_description })}>
            <Input size="large" maxLength={200} />
          </Form.Field>
        </Form>
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.lightning_create_invoice })}
        confirmButtonProps={{ disabled: !form.formState.isValid }}
        onConfirm={() => form.handleSubmit(create)()}
      />
    </Page>
  )
}
