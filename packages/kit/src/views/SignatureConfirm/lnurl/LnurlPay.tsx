/*
 * Takes an amount, and a comment where the service allows one, and turns them into an invoice that
 * goes on to the ordinary confirmation of a transfer. The limits of the service, given in
 * millisatoshis, become bounds in satoshis for the form. Submitting runs `payOrRefuse`, which
 * wraps `pay`: the invoice is ordered and checked first, and the confirmation follows in the same
 * modal. If that throws, a waiting site may be refused, and the error still reaches the toast.
 */
import { useIntl } from 'react-intl'
import { Form, Input, useForm } from '@components/index'
import { useDappApproveAction } from '@kit/components/DappRequest/useDappApproveAction'
import { toSats } from '@kit/components/SatsForm/lightningUnits'
import { SatsField } from '@kit/components/SatsForm/SatsField'
import { emptySatsForm, type SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { InvalidLightningPaymentRequest } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LnurlPayParams } from '@shared/routes'
import type { LnurlRequest } from './LnurlRequest'
import { LightningPage } from './LightningPage'
import { describeFailure } from './describeFailure'
import { getSatsBounds } from './getSatsBounds'
import { LnurlHost } from './LnurlHost'
import { orderInvoice } from './orderInvoice'
import { readPayText } from './readPayText'

/** Asks how much a service or a Lightning address is to be paid. */
export function LnurlPay({ request }: { request: LnurlRequest<LnurlPayParams> }) {
  const { accountId, networkId, lnurlDetails, transfersInfo, $sourceInfo: sourceInfo } = request
  const { onSuccess, onFail, onCancel } = request
  const { minSendable, maxSendable, commentAllowed = 0, metadata, url } = lnurlDetails
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const dappApprove = useDappApproveAction({ id: sourceInfo?.id })
  const { normalizeTxConfirm } = useSignatureConfirm({ accountId, networkId })
  const bounds = getSatsBounds({ min: minSendable, max: maxSendable })
  // Where one amount alone is possible, it is filled in. A range of 1500 to 2500 millisatoshis
  // gives the bounds 2 and 2, so the field starts with "2"; 1000 to 5000 gives 1 and 5, and it
  // starts empty.
  const amount = bounds.min === bounds.max ? String(bounds.min) : ''
  const form = useForm<SatsFormValues>({ mode: 'onChange', defaultValues: { ...emptySatsForm, amount } })

  const pay = async ({ amount: typed, unit, text: comment }: SatsFormValues) => {
    // One transfer is paid, the first. With an empty list the submit ends before any invoice is
    // ordered.
    const [transferInfo] = transfersInfo
    if (!transferInfo) return
    const sats = toSats(typed, unit)
    const order = { accountId, networkId, lnurlDetails, transferInfo, sats, comment }
    // The invoice is awaited while the arguments are put together, so one that is refused throws
    // before the confirmation opens. From here on, the callbacks of the request belong to the
    // confirmation.
    await normalizeTxConfirm({
      transfersInfo: [await orderInvoice(order)],
      sameModal: true,
      isInternalTransfer: !sourceInfo,
      sourceInfo,
      onSuccess,
      onFail,
      onCancel,
    })
  }
  const refuseSite = async (error: unknown) => {
    // Of a wrong invoice, the service may write another one.
    if (!sourceInfo || error instanceof InvalidLightningPaymentRequest) return
    // The site gets the reason before the page goes. Within the wallet this isn't reached, and the
    // form stays open for another try.
    await dappApprove.reject(describeFailure(error))
    navigation.popStack()
  }
  const payOrRefuse = (values: SatsFormValues) =>
    tryWithToast(async () => {
      try {
        await pay(values)
      } catch (error) {
        await refuseSite(error)
        // Thrown on so that `tryWithToast`, which wraps all this, still learns of the failure;
        // swallowed here, it would look like a payment that went through.
        throw error
      }
    })
  return (
    <LightningPage
      title={formatMessage({ id: ETranslations.global_send })}
      sourceInfo={sourceInfo}
      dappApprove={dappApprove}
      confirmText={formatMessage({ id: ETranslations.global_next })}
      isReady={form.formState.isValid}
      onConfirm={() => form.handleSubmit(payOrRefuse)()}
    >
      <LnurlHost url={url} description={readPayText(metadata)} />
      {/* What is on its way to the confirmation can't be changed here any more. */}
      <Form form={form} inert={form.formState.isSubmitting}>
        <SatsField form={form} bounds={bounds} />
        {commentAllowed > 0 && (
          <Form.Field name="text" label={formatMessage({ id: ETranslations.lightning_comment })}>
            <Input size="large" maxLength={commentAllowed} />
          </Form.Field>
        )}
      </Form>
    </LightningPage>
  )
}
