/*
 * Shows a Lightning invoice as a QR code and follows it until it is paid or expires. Two polls run
 * side by side: one decodes the invoice and compares its expiry with the clock, the other asks the
 * service whether it was paid. Their results decide together on the text, the picture and the
 * footer button: copy while it is open, done once paid, back once expired.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Icon, Page, SizableText, useClipboard, YStack } from '@components/index'
import { writeSats } from '@kit/components/SatsForm/checkSats'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { decodeInvoice, getInvoiceAmount, getInvoiceTag } from '@shared/lightning/decodeInvoice'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalReceiveRoutes, ModalReceiveParamList } from '@shared/routes'
import { AddressQRCode } from '../receiveToken/AddressQRCode'

const pollingInterval = getTimeDurationMs({ seconds: 2 })

/** Shows an invoice to whoever is to pay it, and says when it is paid. */
export default function ReceiveInvoice() {
  const { formatMessage, formatTime } = useIntl()
  const { copyText } = useClipboard()
  const navigation = useAppNavigation()
  const { params } = useAppRoute<ModalReceiveParamList, EModalReceiveRoutes.ReceiveInvoice>()
  // The payment request is only decoded, drawn and copied. The remaining params identify the
  // invoice to the service and also carry the network.
  const { paymentRequest, ...query } = params
  const network = useNetwork(query)
  // The invoice itself doesn't change, but the clock does: decoding it at each poll lets
  // hasExpired turn true while the page stays open.
  const { result } = usePromiseResult(
    async () => {
      const invoice = await decodeInvoice(paymentRequest)
      // The invoice counts in seconds and Date.now() in milliseconds, so 1700000000 becomes
      // 1700000000000.
      const expiresAt = invoice.timeExpireDate * 1000
      return { invoice, expiresAt, hasExpired: expiresAt <= Date.now() }
    },
    [paymentRequest],
    { pollingInterval },
  )
  // Undefined until the first decoding is done; the amount shows as 0 until then, as it does for
  // an invoice that names none.
  const { invoice } = result ?? {}
  // Counts as unpaid until the first answer arrives.
  const { result: isPaid = false } = usePromiseResult(
    async () => (await backgroundApiProxy.serviceLightning.fetchSpecialInvoice(query)).is_paid,
    [query.paymentHash],
    { pollingInterval },
  )
  // Payment outranks expiry: an invoice paid in time must not turn to expired when its time runs
  // out later. Before the first decoding it isn't expired either, so the QR code can be shown at
  // once.
  const isExpired = !isPaid && result?.hasExpired === true

  const renderState = () => {
    if (isPaid) return formatMessage({ id: ETranslations.lightning_invoice_paid })
    if (isExpired) return formatMessage({ id: ETranslations.send_the_invoice_has_expired })
    // The expiry isn't known yet, so the line stays empty.
    if (!result) return ''
    const time = formatTime(result.expiresAt)
    return formatMessage({ id: ETranslations.lightning_invoice_valid_until }, { time })
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_receive })} />
      <Page.Body>
        <YStack flexGrow={1} alignItems="center" justifyContent="center" gap="$5" px="$5" py="$4">
          <YStack alignItems="center" gap="$1">
            <SizableText size="$heading3xl">
              {writeSats((invoice && getInvoiceAmount(invoice)) ?? 0)}
            </SizableText>
            <SizableText color="$textSubdued" textAlign="center">
              {invoice && getInvoiceTag(invoice, 'description')}
            </SizableText>
          </YStack>
          {isPaid ? (
            <Icon name="CheckRadioSolid" size="$20" color="$iconSuccess" />
          ) : (
            // Capitals make a code with fewer and larger dots.
            !isExpired && <AddressQRCode address={paymentRequest.toUpperCase()} network={network} />
          )}
          <SizableText aria-live="polite" size="$bodyLgMedium" color={isExpired ? '$textCritical' : '$text'}>
            {renderState()}
          </SizableText>
        </YStack>
      </Page.Body>
      {isPaid || isExpired ? (
        <Page.Footer
          onConfirmText={formatMessage({
            id: isPaid ? ETranslations.global_done : ETranslations.global_back,
          })}
          onConfirm={() => (isPaid ? navigation.popStack() : navigation.pop())}
        />
      ) : (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.global_copy })}
          confirmButtonProps={{ icon: 'Copy3Outline' }}
          onConfirm={() => copyText(paymentRequest)}
        />
      )}
    </Page>
  )
}
