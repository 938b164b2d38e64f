/*
 * Asks the user to create a Lightning invoice for a site and answers the site with it.
 * readInvoiceTerms turns the site's wishes into bounds and starting values, the form holds what
 * the user types, and confirming passes the checked values to create. That writes the invoice and
 * resolves the request.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, Input, SizableText, useForm, type ClosePage } from '@components/index'
import { whenBackedUp } from '@kit/components/AccountSelector/activeAccount/whenBackedUp'
import {
  DAppRequestFooter,
  DAppRequestLayout,
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { writeSats } from '@kit/components/SatsForm/checkSats'
import { SatsField } from '@kit/components/SatsForm/SatsField'
import type { SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { writeInvoice } from '@kit/components/SatsForm/writeInvoice'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { readInvoiceTerms, type AskedInvoice } from '../invoice/readInvoiceTerms'

type Asked = AskedInvoice & { accountId: string; networkId: string }

/** A site wants to pay the user, and asks for an invoice. */
export default withDappRequest<Asked>(function MakeInvoice({ request }) {
  const { accountId, networkId, $sourceInfo: sourceInfo } = request
  const { formatMessage } = useIntl()
  const dappApprove = useDappApproveAction(sourceInfo)
  const risk = useRiskDetection(sourceInfo)
  // An asked amount of 500 makes both bounds 500, so the page shows it as plain text without a
  // field. A minimum of 10 with a maximum of 5 keeps just the minimum, and the user gets a field.
  const { bounds, values } = readInvoiceTerms(request)
  const form = useForm<SatsFormValues>({ mode: 'onChange', defaultValues: values })
  // Loaded for the name in the subtitle alone. Until it is there the name is empty, and create
  // doesn't wait for it, as it works with the ids.
  const { result: account } = usePromiseResult(
    () => backgroundApiProxy.serviceAccount.getAccount({ accountId, networkId }),
    [accountId, networkId],
  )

  const create = (typed: SatsFormValues, close: ClosePage) =>
    tryWithToast(async () => {
      const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
      const wallet = await backgroundApiProxy.serviceAccount.getWalletSafe({ walletId })
      // Writing the invoice and answering the site both happen inside the callback, so neither is
      // done unless whenBackedUp runs it.
      await whenBackedUp({ wallet }, async () => {
        // A fixed amount has no field, yet it is among the typed values, because readInvoiceTerms
        // put it into the form's default values.
        const result = await writeInvoice({ accountId, networkId, values: typed })
        await dappApprove.resolve({ result, close })
      })
    })
  // The form's validity gates the confirm button, and handleSubmit checks once more before it
  // calls create. It returns a function, which is why the result is called at once.
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      <DAppRequestLayout
        title={formatMessage({ id: ETranslations.lightning_create_invoice })}
        subtitle={formatMessage({ id: ETranslations.dapp_invoice_desc }, { account: account?.name ?? '' })}
        origin={sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        <Form form={form}>
          {bounds.min === bounds.max ? (
            <SizableText size="$heading3xl">{writeSats(bounds.min)}</SizableText>
          ) : (
            <SatsField form={form} bounds={bounds} />
          )}
          <Form.Field name="text" label={formatMessage({ id: ETranslations.global_description })}>
            <Input size="large" maxLength={200} />
          </Form.Field>
        </Form>
      </DAppRequestLayout>
      <DAppRequestFooter
        {...risk.footer}
        confirmText={formatMessage({ id: ETranslations.lightning_create_invoice })}
        confirmButtonProps={{ disabled: !form.formState.isValid }}
        onConfirm={(close) => form.handleSubmit((typed) => create(typed, close))()}
      />
    </DappOpenModalPage>
  )
})
