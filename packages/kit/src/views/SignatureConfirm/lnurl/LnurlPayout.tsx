import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, Page, Toast, useForm } from '@components/index'
import { toSats } from '@kit/components/SatsForm/lightningUnits'
import { SatsField } from '@kit/components/SatsForm/SatsField'
import { emptySatsForm, type SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LnurlWithdrawParams } from '@shared/routes'
import { getSatsBounds } from './getSatsBounds'
import { LnurlHost } from './LnurlHost'

/** Invoices have no room for more than 639 bytes. */
const maxDescription = 200

/** Asks how much a service is to pay out. */
export function LnurlPayout({ request }: { request: LnurlWithdrawParams }) {
  const { accountId, networkId, lnurlDetails } = request
  const {
    minWithdrawable,
    maxWithdrawable,
    defaultDescription: description,
    url,
    callback,
    k1,
  } = lnurlDetails
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const bounds = getSatsBounds({ min: minWithdrawable, max: maxWithdrawable })
  const form = useForm<SatsFormValues>({
    mode: 'onChange',
    defaultValues: { ...emptySatsForm, amount: String(bounds.max ?? '') },
  })

  const withdraw = async ({ amount: typed, unit }: SatsFormValues) => {
    const { serviceLightning } = backgroundApiProxy
    const isDone = await tryWithToast(async () => {
      const invoice = {
        accountId,
        networkId,
        amount: toSats(typed, unit),
        description: description?.slice(0, maxDescription),
      }
      const { payment_request: pr } = await serviceLightning.createInvoice(invoice)
      await serviceLightning.fetchLnurlWithdrawRequestResult({ callback, k1, pr })
    })
    if (!isDone) return
    Toast.success({ title: formatMessage({ id: ETranslations.lnurl_withdraw_successful }) })
    navigation.popStack()
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_withdraw })} />
      <Page.Body px="$5" py="$4">
        <LnurlHost url={url} text={description} />
        <Form form={form}>
          <SatsField form={form} bounds={bounds} />
        </Form>
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_withdraw })}
        confirmButtonProps={{ disabled: !form.formState.isValid }}
        onConfirm={() => form.handleSubmit(withdraw)()}
      />
    </Page>
  )
}
