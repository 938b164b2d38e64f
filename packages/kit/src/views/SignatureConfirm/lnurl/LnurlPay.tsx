import { useIntl } from 'react-intl'
import { Form, Input, Page, useForm } from '@components/index'
import { toSats } from '@kit/components/SatsForm/lightningUnits'
import { SatsField } from '@kit/components/SatsForm/SatsField'
import { emptySatsForm, type SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LnurlPayParams } from '@shared/routes'
import { getSatsBounds } from './getSatsBounds'
import { LnurlHost } from './LnurlHost'
import { orderInvoice } from './orderInvoice'
import { readPayText } from './readPayText'

/** Asks how much a service or a Lightning address is to be paid. */
export function LnurlPay({ request }: { request: LnurlPayParams }) {
  const { accountId, networkId, lnurlDetails, transfersInfo, onSuccess, onFail, onCancel } = request
  const { minSendable, maxSendable, commentAllowed = 0, metadata, url } = lnurlDetails
  const { formatMessage } = useIntl()
  const { normalizeTxConfirm } = useSignatureConfirm({ accountId, networkId })
  const bounds = getSatsBounds({ min: minSendable, max: maxSendable })
  const amount = bounds.min === bounds.max ? String(bounds.min) : ''
  const form = useForm<SatsFormValues>({ mode: 'onChange', defaultValues: { ...emptySatsForm, amount } })

  const pay = async ({ amount: typed, unit, text: comment }: SatsFormValues) => {
    const [transferInfo] = transfersInfo
    if (!transferInfo) return
    await tryWithToast(async () => {
      const sats = toSats(typed, unit)
      const order = { accountId, networkId, lnurlDetails, transferInfo, sats, comment }
      await normalizeTxConfirm({
        transfersInfo: [await orderInvoice(order)],
        sameModal: true,
        isInternalTransfer: true,
        onSuccess,
        onFail,
        onCancel,
      })
    })
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_send })} />
      <Page.Body px="$5" py="$4">
        <LnurlHost url={url} text={readPayText(metadata)} />
        <Form form={form}>
          <SatsField form={form} bounds={bounds} />
          {commentAllowed > 0 && (
            <Form.Field name="text" label={formatMessage({ id: ETranslations.lightning_comment })}>
              <Input size="large" maxLength={commentAllowed} />
            </Form.Field>
          )}
        </Form>
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_next })}
        confirmButtonProps={{ disabled: !form.formState.isValid }}
        onConfirm={() => form.handleSubmit(pay)()}
      />
    </Page>
  )
}
